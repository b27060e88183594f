/*
 * Shows the labware as a map of wells and keeps the user's picks in local state until they
 * continue. The caller supplies the stored wells and decides through onContinue whether the picks
 * are accepted; if they are, the time spent here is reported and the wizard moves on. Callers that
 * judge the picks while they change use onEdit and isRefused for that.
 */
import { type ReactElement, useState } from 'react';
import { WellSelection } from '#components/wells/WellSelection.tsx';
import { wellsToSelection } from '#components/wells/well-sets.ts';
import { ANALYTICS_QUICK_TRANSFER_WELL_SELECTION_DURATION } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getWellMapDefinition } from '../model/labware-choices.ts';
import type { WizardScreenProps } from '../types.ts';
import { WizardScreen } from './WizardScreen.tsx';
import styles from './wizard.module.css';

interface WellsScreenProps extends Pick<WizardScreenProps, 'state' | 'onBack' | 'onNext'> {
  title: string;
  labware: LabwareDefinition | undefined;
  storedWells: string[] | undefined;
  /** The wells can't be taken as they are. */
  isRefused?: boolean;
  /** Called whenever other wells are picked. */
  onEdit?: () => void;
  /** Takes the wells, or refuses them with `false`. */
  onContinue: (wells: string[]) => boolean;
}

/** Lets the user pick wells in a picture of the labware. */
export function WellsScreen({
  title,
  labware,
  storedWells = [],
  isRefused = false,
  onEdit,
  onContinue,
  state,
  onBack,
  onNext,
}: WellsScreenProps): ReactElement {
  const { t } = useTranslation('shared');
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  // The initializer runs once, so the start time survives later renders and the duration covers
  // the whole stay.
  const [startTime] = useState(() => Date.now());
  // The stored wells are just the starting point: a later change of the prop doesn't reach this
  // state, and leaving by the back button drops the edits.
  const [wells, setWells] = useState(storedWells);
  const is384WellPlate = labware?.parameters.format === '384Standard';

  function finish(): void {
    // On a refusal the screen stays as it is, and no duration is reported.
    if (!onContinue(wells)) return;
    trackEventWithRobotSerial({
      name: ANALYTICS_QUICK_TRANSFER_WELL_SELECTION_DURATION,
      properties: { is384WellPlate, duration: `${(Date.now() - startTime) / 1000} seconds` },
    });
    onNext();
  }

  return (
    <WizardScreen
      title={title}
      onBack={onBack}
      onContinue={finish}
      isContinueDisabled={wells.length === 0 || isRefused}
      secondaryButtonProps={{
        buttonType: 'tertiaryLowLight',
        buttonText: t('reset'),
        onClick: event => {
          // Takes the focus off the button, which would otherwise keep it after the tap.
          event.currentTarget.blur();
          setWells([]);
          onEdit?.();
        },
      }}
    >
      {labware && (
        <div className={is384WellPlate ? styles.wide_well_map : styles.well_map}>
          <WellSelection
            definition={getWellMapDefinition(labware)}
            channels={state.pipette?.channels ?? 1}
            selectedPrimaryWells={wellsToSelection(wells)}
            selectWells={picked => {
              // The set drops wells picked twice and keeps the order of picking: A1, B1 followed
              // by B1, C1 gives A1, B1, C1. An empty pick changes no well and so doesn't count as
              // an edit.
              setWells(before => [...new Set([...before, ...Object.keys(picked)])]);
              if (Object.keys(picked).length > 0) onEdit?.();
            }}
            deselectWells={removed => {
              // The updater form works on the latest wells, also when several changes arrive
              // before the next render.
              setWells(before => before.filter(well => !removed.includes(well)));
              onEdit?.();
            }}
          />
        </div>
      )}
    </WizardScreen>
  );
}
