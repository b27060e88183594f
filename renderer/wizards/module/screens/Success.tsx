/*
 * Confirms that the module is set up and lets the user finish or, where allowed, go on to another
 * module. Both buttons are disabled while the robot moves, since each of them ends or restarts the
 * run.
 */
import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { useModulesNeedingCalibration } from '#core/upkeep/modules-needing-setup.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody } from '../../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { useModuleWizard } from '../useModuleWizardState.ts';

/** `isForOneModule`: the wizard was opened for this one, and offers no other. */
export function Success({ isForOneModule }: { isForOneModule: boolean }): ReactElement {
  const { t } = useTranslation(['module_wizard_flows', 'shared']);
  const { module, run, setUpAnother } = useModuleWizard();
  // The module just set up may still be in the list, so it is left out by serial number. If the
  // list holds only this module the result is false; with a second one it is true and the extra
  // button can appear.
  const hasOthers = useModulesNeedingCalibration().some(
    ({ serialNumber }) => serialNumber !== module.serialNumber,
  );
  return (
    <SimpleWizardBody
      isSuccess
      iconColor={COLORS.green50}
      header={t('successfully_setup', { module: getModuleDisplayName(module.moduleModel) })}
      subHeader={t('shared:gantry_moves_next')}
    >
      {!isForOneModule && hasOthers && (
        <WizardButton
          look="secondary"
          text={t('setup_another_module')}
          disabled={run.isRobotMoving}
          onClick={setUpAnother}
        />
      )}
      <WizardButton text={t('finish')} disabled={run.isRobotMoving} onClick={() => run.close()} />
    </SimpleWizardBody>
  );
}
