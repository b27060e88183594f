/*
 * Builds a warning with two ways on: proceed leaves the wizard and goBack returns to it. It keeps
 * no state, so the caller decides what both callbacks do. With isUnskippable the texts change, but
 * both buttons remain.
 */
import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody } from '../../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import type { PipetteFlow } from '../pipette-steps.ts';

/**
 * Translation keys, not finished words: the translated one is inserted as `flow` into the header
 * and subheader. There must be an entry for each PipetteFlow, because flowType indexes this table
 * directly.
 */
const FLOW_TEXTS = { CALIBRATE: 'pipette_calibration', ATTACH: 'attach', DETACH: 'detach' } as const;

export interface ExitModalProps {
  flowType: PipetteFlow;
  /** The robot can't be left as it stands now: other pipettes wouldn't work. */
  isUnskippable?: boolean;
  goBack: () => void;
  proceed: () => void;
}

/** Asks whether the wizard shall really be left. */
export function ExitModal({
  flowType,
  isUnskippable = false,
  goBack,
  proceed,
}: ExitModalProps): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const isOnDevice = useAppSelector(getIsOnDevice);
  const flow = t(FLOW_TEXTS[flowType]);
  const exit = <WizardButton key="exit" look="warning" text={t('shared:exit')} onClick={proceed} />;
  const back = (
    <WizardButton
      key="back"
      look={isOnDevice ? 'primary' : 'secondary'}
      text={t('shared:go_back')}
      onClick={goBack}
    />
  );
  // The order of the buttons depends on the device, with exit first on the robot's own display and
  // last elsewhere. The keys are needed because the buttons are passed as an array.
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={isUnskippable ? t('critical_unskippable_step') : t('progress_will_be_lost', { flow })}
      subHeader={isUnskippable ? t('must_detach_mounting_plate') : t('are_you_sure_exit', { flow })}
      justifyContentForOddButton={isUnskippable ? undefined : 'flex-end'}
    >
      {isOnDevice ? [exit, back] : [back, exit]}
    </SimpleWizardBody>
  );
}
