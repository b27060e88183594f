/*
 * Lets the user settle on one module, blinks its light, and passes it to `begin` once the start
 * button is pressed. A sole candidate is selected by an effect and shown with a plain
 * confirmation, while several become a list of buttons. Both ways lead through `select`, which
 * keeps the lights and the parent's `onSelect` in step with the `selected` state. The start button
 * stays disabled until something is selected, and without candidates nothing is rendered.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import {
  useModulesNeedingCalibration,
  useModulesRequiringSetup,
} from '#core/upkeep/modules-needing-setup.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ModalContentOneColSimpleButtons } from '#renderer/runs/interventions/kit/ModalContentOneColSimpleButtons.tsx';
import { SimpleWizardBody, SimpleWizardBodyContainer } from '../../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import type { ModuleWizardState } from '../useModuleWizardState.ts';
import styles from './SelectModule.module.css';

export interface SelectModuleProps {
  /** The one for which the wizard was opened. */
  givenModule: AttachedModule | null;
  identify: ModuleWizardState['identify'];
  /** Told of the module whose light blinks. */
  onSelect: (module: AttachedModule) => void;
  begin: (module: AttachedModule) => void;
}

/** Which module is to be set up; the chosen one blinks. */
export function SelectModule({
  givenModule,
  identify,
  onSelect,
  begin,
}: SelectModuleProps): ReactElement | null {
  const { t } = useTranslation('module_wizard_flows');
  const { parseModuleUSBPort } = useModuleUSBPort();
  const { left, right } = useAttachedPipettes();
  const available = useModulesNeedingCalibration();
  // With 3 modules requiring setup and 2 available, 3 > 2 holds and the list gets its hint about
  // the one left out.
  const hasHidden = useModulesRequiringSetup().length > available.length;
  const candidates = givenModule ? [givenModule] : available;
  // A given module wins outright. Otherwise a single available module is taken by itself only if
  // none is hidden: with 1 available out of 2 the list is shown, because only the list carries the
  // hint.
  const only = givenModule ?? (available.length === 1 && !hasHidden ? available[0]! : null);
  const [selected, setSelected] = useState<AttachedModule | null>(null);

  function select(module: AttachedModule): void {
    // The former light is stopped first, or two modules would blink at once.
    if (selected) identify(selected, false);
    identify(module, true);
    setSelected(module);
    onSelect(module);
  }
  // Reads `only` and `select` as they are at the latest render, so the effect below needn't depend
  // on them.
  const selectOnly = useEffectEvent(() => only && select(only));
  const onlySerialNumber = only?.serialNumber;
  // Depends on the serial number and not on the object: a new object for the same module doesn't
  // restart the blinking.
  useEffect(() => {
    if (onlySerialNumber !== undefined) selectOnly();
  }, [onlySerialNumber]);

  if (candidates.length === 0) return null;
  const startButton = (
    <WizardButton
      text={t('module_start_setup')}
      disabled={selected === null}
      onClick={() => selected && begin(selected)}
    />
  );
  const describe = (module: AttachedModule) => ({
    module: getModuleDisplayName(module.moduleModel),
    port: parseModuleUSBPort(module),
  });
  if (only) {
    return (
      <SimpleWizardBody
        isSuccess
        iconColor={COLORS.green50}
        header={t('module_attached_to_port', describe(only))}
      >
        {startButton}
      </SimpleWizardBody>
    );
  }
  const hint = t(
    left || right ? 'calibrate_a_pipette_to_set_up_more_modules' : 'connect_a_pipette_to_set_up_more_modules',
  );
  // Buttons carry serial numbers, and `select` needs the module itself. The lookup finds one
  // because the values come from the same `candidates`.
  return (
    <SimpleWizardBodyContainer className={styles.choices}>
      <ModalContentOneColSimpleButtons
        headline={t('module_attached_multiple')}
        buttons={candidates.map(module => ({
          label: t('module_attached_select', describe(module)),
          value: module.serialNumber,
        }))}
        onSelect={event => select(candidates.find(each => each.serialNumber === event.target.value)!)}
        subText={hasHidden ? hint : undefined}
        scroll
      />
      <div className={styles.start}>{startButton}</div>
    </SimpleWizardBodyContainer>
  );
}
