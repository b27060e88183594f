/*
 * Asks which attached pipette to use and stores its specs together with its mount. The user's pick
 * is kept as a mount, and the pipette is looked up under it on every render from what the robot
 * reports. If that pipette disappears from the report, continuing is disabled again.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { usePipetteSpecsV2 } from '#core/robots/instrument-names.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

type Mount = PipetteData['mount'];

export function SelectPipette({
  state,
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const pipettes: Record<Mount, PipetteV2Specs | null> = {
    left: useAttachedPipette('left'),
    right: useAttachedPipette('right'),
  };
  // A 96-channel pipette is looked for on the left mount only, and is stored with that mount.
  const takesBothMounts = pipettes.left?.channels === 96;
  const [chosenMount, setChosenMount] = useState(state.mount);
  // With such a pipette there is nothing to decide, so it is selected from the start. Otherwise
  // this is the mount stored on an earlier visit, until the user picks another.
  const mount = takesBothMounts ? 'left' : chosenMount;
  // Undefined before a pick and null for a mount without a usable pipette; either keeps the
  // continue button disabled.
  const pipette = mount && pipettes[mount];
  const labels = {
    left: t(takesBothMounts ? 'both_mounts' : 'left_mount'),
    right: t('right_mount'),
  };
  return (
    <ChoiceScreen
      title={t('select_attached_pipette')}
      choices={(['left', 'right'] as const).flatMap(value => {
        // Without a name there is no pipette to offer, and the empty array makes flatMap leave the
        // mount out.
        const subLabel = pipettes[value]?.displayName;
        return subLabel === undefined
          ? []
          : [{ value, label: labels[value], subLabel, isSelected: value === mount }];
      })}
      onChoose={setChosenMount}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        pipette
          ? () => {
              dispatch({ type: 'SELECT_PIPETTE', pipette, mount });
              onNext();
            }
          : undefined
      }
    >
      <StyledText oddStyle="level4HeaderRegular">{t('pipette_currently_attached')}</StyledText>
    </ChoiceScreen>
  );
}

/**
 * Finds the specs of the pipette on one mount. An instrument that isn't ok is passed over as if
 * the mount were empty. The specs hook is called with null then, not skipped, since hooks must run
 * on every render.
 */
function useAttachedPipette(mount: Mount): PipetteV2Specs | null {
  const { data } = useInstrumentsQuery();
  const instrument = data?.data.find(attached => attached.ok && attached.mount === mount);
  return usePipetteSpecsV2(instrument?.ok ? instrument.instrumentModel : null);
}
