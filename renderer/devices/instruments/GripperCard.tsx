/*
 * Shows the gripper's mount as one InstrumentCard, with a menu that starts the gripper wizard and
 * a slideout with the gripper's facts. The polled instrument comes in as a prop and is sorted into
 * three cases: firmware trouble, an attached gripper that is ready, or an empty mount. The wizard
 * is opened by a call to showGripperWizard, whereas the slideout depends on isAboutShown, the one
 * piece of state kept here.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import type { PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import { formatText, upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { GripperFlow } from '#renderer/wizards/gripper/gripper-steps.ts';
import { showGripperWizard } from '#renderer/wizards/gripper/show-gripper-wizard.tsx';
import { Fact } from './AboutPipetteSlideout.tsx';
import { InstrumentCard } from './InstrumentCard.tsx';
import { useIsFirmwareUpdating } from './useIsFirmwareUpdating.ts';

const NOTICE_WIDTH = '12.625rem';

export interface GripperCardProps {
  robotName: string;
  /**
   * Null means an empty mount. While the instruments aren't known yet, the parent must not draw
   * this card, or it would offer to attach a gripper.
   */
  attachedGripper: Instrument | null;
  isRunActive: boolean;
  /**
   * Disables the card's menu button and takes the link out of the calibration notice.
   */
  isEstopNotDisengaged: boolean;
}

/** The gripper's mount of the newer robot. */
export function GripperCard({
  robotName,
  attachedGripper,
  isRunActive,
  isEstopNotDisengaged,
}: GripperCardProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const [isAboutShown, setIsAboutShown] = useState(false);
  const isUpdating = useIsFirmwareUpdating(attachedGripper);
  // Null for an empty mount and also for a gripper that isn't ok; getCard tells the two apart by
  // attachedGripper.
  const gripper = attachedGripper?.ok ? attachedGripper : null;
  // The loose comparison covers undefined too: no gripper, no offset and an offset without a date
  // all give false. An empty mount is therefore uncalibrated as well, and the notice below has to
  // ask for gripper first.
  const isCalibrated = gripper?.data.calibratedOffset?.last_modified != null;

  const openWizard = (flowType: GripperFlow) => showGripperWizard({ robotName, flowType });

  function getCard(): ReactElement {
    // Has to come first: a gripper with ok false is null in gripper and would pass for an empty
    // mount below. A running update outranks the failed state, so ok false together with
    // isUpdating shows the alert and not the error. No menu entries are passed, so no wizard can
    // be started from this card.
    if (isUpdating || attachedGripper?.ok === false) {
      return (
        <InstrumentCard
          label={upperCaseFirst(t('mount', { side: 'extension' }))}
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
    // Shared by the entries that start a wizard, so that all of them are disabled during a run.
    // The entry for the slideout does without it, since it just shows facts.
    const open = (flow: GripperFlow) => ({ isDisabled: isRunActive, onClick: () => openWizard(flow) });
    // The first entry changes its wording with isCalibrated but opens the RECALIBRATE flow either
    // way, as does the link in the notice.
    const menuEntries: PopupMenuEntry[] = gripper
      ? [
          { text: t(isCalibrated ? 'recalibrate_gripper' : 'calibrate_gripper'), ...open('RECALIBRATE') },
          { text: t('detach_gripper'), ...open('DETACH') },
          { text: t('about_gripper'), onClick: () => setIsAboutShown(true) },
        ]
      : [{ text: t('attach_gripper'), ...open('ATTACH') }];
    return (
      <InstrumentCard
        label={t('extension_mount')}
        description={
          gripper
            ? getGripperDisplayName(gripper.instrumentModel)
            : formatText(t('shared:empty'), 'capitalize')
        }
        isGripperAttached={gripper !== null}
        banner={
          gripper &&
          !isCalibrated && (
            <InlineNotification
              type="error"
              message={t('calibration_needed_without_link')}
              minWidth={NOTICE_WIDTH}
              linkText={isEstopNotDisengaged || isRunActive ? undefined : t('calibrate_now')}
              onLinkClick={() => openWizard('RECALIBRATE')}
            />
          )
        }
        menuEntries={menuEntries}
        isEstopNotDisengaged={isEstopNotDisengaged}
      />
    );
  }

  // The slideout stands beside the card because it needs a gripper that is ok, while the card is
  // drawn in every case.
  return (
    <>
      {getCard()}
      {gripper && (
        <AboutGripperSlideout
          serialNumber={gripper.serialNumber}
          firmwareVersion={gripper.firmwareVersion}
          isExpanded={isAboutShown}
          onCloseClick={() => setIsAboutShown(false)}
        />
      )}
    </>
  );
}

interface AboutGripperSlideoutProps {
  serialNumber: string;
  firmwareVersion?: string;
  isExpanded: boolean;
  onCloseClick: () => void;
}

/**
 * Takes out the two facts and spreads the rest onto Slideout, so a prop added to the interface
 * would be passed on there too.
 */
function AboutGripperSlideout({
  serialNumber,
  firmwareVersion,
  ...slideout
}: AboutGripperSlideoutProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared', 'branded']);
  return (
    <Slideout
      {...slideout}
      title={t('branded:about_zevo_gripper')}
      footer={
        <PrimaryButton type="button" width="100%" onClick={slideout.onCloseClick}>
          {formatText(t('shared:close'), 'capitalize')}
        </PrimaryButton>
      }
    >
      {firmwareVersion && <Fact title={t('current_version')} value={firmwareVersion} />}
      <Fact title={t('serial_number')} value={serialNumber} />
    </Slideout>
  );
}
