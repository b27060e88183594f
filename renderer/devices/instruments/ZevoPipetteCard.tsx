/*
 * Draws one pipette mount as an instrument card whose menu leads to attaching, calibrating,
 * detaching, describing the pipette or dropping tips. The state of the attached instrument decides
 * between a bare card with a firmware notice and the full card with its menu and calibration
 * notice. Attaching goes through ChoosePipette first: the kind picked there is held in this
 * component's state, and openWizard passes it on together with the mount and robot. The link in
 * the calibration notice opens the same wizard as the menu entry does.
 */
import { type ReactElement, useState } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import type { PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import type { BadInstrument, PipetteData } from '#contract/robot-api/hardware.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { NINETY_SIX_CHANNEL, QM3_ROBOT_TYPE, SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import { formatText, upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showDropTipWizard } from '#renderer/wizards/drop-tip/show-drop-tip-wizard.tsx';
import { ChoosePipette } from '#renderer/wizards/pipette/ChoosePipette.tsx';
import type { PipetteFlow, PipetteKind } from '#renderer/wizards/pipette/pipette-steps.ts';
import { showPipetteWizard } from '#renderer/wizards/pipette/show-pipette-wizard.tsx';
import { AboutPipetteSlideout } from './AboutPipetteSlideout.tsx';
import { InstrumentCard } from './InstrumentCard.tsx';
import { useIsFirmwareUpdating } from './useIsFirmwareUpdating.ts';

const NOTICE_WIDTH = '12.625rem';

interface ZevoPipetteCardProps {
  /**
   * Null is an empty mount, `ok: false` an instrument that can't be used until it gets firmware,
   * and `ok: true` a working pipette.
   */
  attachedPipette: PipetteData | BadInstrument | null;
  mount: 'left' | 'right';
  robotName: string;
  isRunActive: boolean;
  isEstopNotDisengaged: boolean;
}

/** A pipette mount of the newer robot. */
export function ZevoPipetteCard({
  attachedPipette,
  mount,
  robotName,
  isRunActive,
  isEstopNotDisengaged,
}: ZevoPipetteCardProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const [isAboutShown, setIsAboutShown] = useState(false);
  const [isChoiceShown, setIsChoiceShown] = useState(false);
  // Held here and not in the chooser, because openWizard still needs the kind after the chooser
  // has been unmounted.
  const [chosenKind, setChosenKind] = useState<PipetteKind>(SINGLE_AND_8_CHANNEL_MOUNT);
  const isUpdating = useIsFirmwareUpdating(attachedPipette);

  const pipette = attachedPipette?.ok ? attachedPipette : null;
  // Null for an empty mount, and the code below also allows for a model without specs: the name
  // then falls back and dropping tips is disabled.
  const specs = pipette && getPipetteSpecsByModel(pipette.instrumentModel);
  const isOnBothMounts = pipette?.data.channels === 96;
  // The loose comparison covers both null and undefined, so a pipette without any offset and one
  // whose offset has no date both count as uncalibrated.
  const isCalibrated = pipette?.data.calibratedOffset?.last_modified != null;

  // `isUpdating` can stay true for a while after the instrument reports `ok: true`, so it is
  // tested as well. No menu entries are passed here, which keeps the wizards out of reach during
  // an update.
  if (isUpdating || attachedPipette?.ok === false) {
    return (
      <InstrumentCard
        label={t('mount', { side: upperCaseFirst(t(mount)) })}
        description={t('instrument_attached')}
        banner={
          <InlineNotification
            type={isUpdating ? 'alert' : 'error'}
            message={t(isUpdating ? 'firmware_update_occurring' : 'firmware_update_needed')}
            minWidth={NOTICE_WIDTH}
          />
        }
        isEstopNotDisengaged={isEstopNotDisengaged}
      />
    );
  }

  // An attached 96-channel pipette overrides the chosen kind, which matters for calibrating and
  // detaching. While attaching, the mount is empty, `isOnBothMounts` is false and `chosenKind` is
  // what counts.
  function openWizard(flowType: PipetteFlow, initialDocstate?: DocumentationState): void {
    showPipetteWizard({
      flowType,
      mount,
      selectedPipette: isOnBothMounts ? NINETY_SIX_CHANNEL : chosenKind,
      robotName,
      initialDocstate,
      // Without this reset the next attachment would start with the kind picked for the last one.
      closeFlow: () => setChosenKind(SINGLE_AND_8_CHANNEL_MOUNT),
    });
  }

  // The about entry has no `isDisabled`, since it changes nothing on the robot and may be read
  // during a run.
  const menuEntries: PopupMenuEntry[] =
    pipette === null
      ? [{ text: t('attach_pipette'), isDisabled: isRunActive, onClick: () => setIsChoiceShown(true) }]
      : [
          {
            text: t(isCalibrated ? 'recalibrate_pipette' : 'calibrate_pipette'),
            isDisabled: isRunActive,
            onClick: () => openWizard('CALIBRATE'),
          },
          { text: t('detach_pipette'), isDisabled: isRunActive, onClick: () => openWizard('DETACH') },
          { text: t('about_pipette'), onClick: () => setIsAboutShown(true) },
          {
            text: t('drop_tips'),
            isDisabled: isRunActive || specs === null,
            // The entry is disabled without specs, but TypeScript can't tell that from
            // `isDisabled`, so the check is repeated to narrow the type.
            onClick: () =>
              specs &&
              showDropTipWizard({ robotName, robotType: QM3_ROBOT_TYPE, mount, pipetteSpecs: specs }),
          },
        ];

  return (
    <>
      <InstrumentCard
        label={t(isOnBothMounts ? 'both_mounts' : `${mount}_mount`)}
        description={specs?.displayName ?? formatText(t('shared:empty'), 'capitalize')}
        instrumentDiagramProps={{ pipetteSpecs: specs, mount }}
        banner={
          pipette !== null &&
          !isCalibrated && (
            <InlineNotification
              type="error"
              message={t('calibration_needed_without_link')}
              minWidth={NOTICE_WIDTH}
              linkText={isEstopNotDisengaged || isRunActive ? undefined : t('calibrate_now')}
              onLinkClick={() => openWizard('CALIBRATE')}
            />
          )
        }
        menuEntries={menuEntries}
        isEstopNotDisengaged={isEstopNotDisengaged}
      />
      {isChoiceShown && (
        <ChoosePipette
          mount={mount}
          selectedPipette={chosenKind}
          setSelectedPipette={setChosenKind}
          exit={() => setIsChoiceShown(false)}
          proceed={documentationState => {
            setIsChoiceShown(false);
            // The pick made in the chooser has already caused a render, so this openWizard closes
            // over the current `chosenKind`.
            openWizard('ATTACH', documentationState);
          }}
        />
      )}
      {pipette !== null && (
        <AboutPipetteSlideout
          pipetteId={pipette.serialNumber}
          pipetteName={specs?.displayName ?? pipette.instrumentName}
          firmwareVersion={pipette.firmwareVersion}
          isExpanded={isAboutShown}
          onCloseClick={() => setIsAboutShown(false)}
        />
      )}
    </>
  );
}
