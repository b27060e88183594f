/*
 * Collects ticks for the kinds of data to erase and turns them into a reset request, which it
 * hands to the caller; nothing is sent to the robot from here. All boxes share one `choices`
 * state, and the box for everything is derived from it, so the two can't disagree. What the robot
 * offers is queried separately and is used only to enable the button and to build the request. Two
 * groups also carry a download link, whose work and messages live in `useResetDownloads`, apart
 * from the ticks.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { CheckboxField } from '#components/choices/CheckboxField.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';

import { saveFileFromBuffer } from '#core/bridge/requests.ts';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useResetConfigOptionsQuery } from '#core/data/system-queries.ts';
import type { ResetRequest } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { LinkButton } from '#core/settings/Setting.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDownloadCalibrationData } from '../../devices/robot-downloads.ts';
import {
  areAllResetOptionsSelected,
  buildResetRequest,
  EMPTY_RESET_CHOICES,
  FULL_RESET_CHOICES,
  isAnyResetOptionSelected,
  type ResetOptionChoices,
} from './reset-choices.ts';

export interface DeviceResetSlideoutProps {
  robotName: string;
  onCloseClick: () => void;
  onReset: (request: ResetRequest) => void;
}

/** Picks what the page's robot shall forget, and offers to save that first. */
export function DeviceResetSlideout({
  robotName,
  onCloseClick,
  onReset,
}: DeviceResetSlideoutProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // The starting value is an object shared by the whole module. Each change must therefore build
  // new objects, as `choice` does, and never write into `choices`.
  const [choices, setChoices] = useState(EMPTY_RESET_CHOICES);
  const { data, isError } = useResetConfigOptionsQuery();
  // A failed query counts as offering nothing, even if older data is still at hand. While the
  // first answer is awaited the list is empty too, and both cases keep the button disabled.
  const offered = (!isError && data?.options) || [];
  const areAllChosen = areAllResetOptionsSelected(choices);
  const isAnyChosen = isAnyResetOptionSelected(choices);
  const downloads = useResetDownloads(robotName);

  // Builds one box bound to a single flag. The type of `field` depends on `group`, so a pair such
  // as 'common' with 'labwareOffsets' is refused by the type checker.
  function choice<Group extends keyof ResetOptionChoices>(
    label: string,
    group: Group,
    field: keyof ResetOptionChoices[Group],
  ): ReactElement {
    // The cast is needed because the type checker can't work out that a field looked up through
    // two generic keys is a boolean. It holds as long as every field of `ResetOptionChoices` is
    // one.
    const isChosen = choices[group][field] as boolean;
    return (
      <CheckboxField
        label={label}
        value={isChosen}
        onChange={() => setChoices({ ...choices, [group]: { ...choices[group], [field]: !isChosen } })}
      />
    );
  }

  return (
    <Slideout
      isExpanded
      title={t('device_reset')}
      onCloseClick={onCloseClick}
      footer={
        <PrimaryButton
          width="100%"
          disabled={!isAnyChosen || offered.length === 0}
          onClick={() => {
            // The request is built at the moment of the click, from the ticks and the offers of
            // the current render. It goes out before the slideout closes, so the caller has it in
            // hand when `onCloseClick` runs.
            onReset(buildResetRequest(choices, offered));
            onCloseClick();
          }}
        >
          {t('clear_data_and_restart_robot')}
        </PrimaryButton>
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <Banner type="warning">{t('resets_cannot_be_undone')}</Banner>
        <Heading title={t('clear_all_data')}>{t('clear_all_stored_data_description')}</Heading>
        <CheckboxField
          label={t('select_all_settings')}
          value={areAllChosen}
          isIndeterminate={isAnyChosen && !areAllChosen}
          onChange={() => setChoices(areAllChosen ? EMPTY_RESET_CHOICES : FULL_RESET_CHOICES)}
        />
        <Divider marginY="0" />
        <Heading title={t('clear_individual_data')}>{t('device_reset_slideout_description')}</Heading>
        <Group title={t('robot_calibration_data')} onDownload={downloads.saveCalibration}>
          {choice(t('clear_option_pipette_calibrations'), 'common', 'pipetteOffsetCalibrations')}
          {choice(t('clear_option_gripper_offset_calibrations'), 'zevoOnly', 'gripperCalibrations')}
          {choice(t('clear_option_module_calibration'), 'zevoOnly', 'moduleCalibrations')}
        </Group>
        <Group title={t('protocol_run_data')} onDownload={downloads.saveRunHistory}>
          {choice(t('clear_option_runs_history'), 'common', 'runsHistory')}
          {choice(t('clear_option_labware_offsets'), 'zevoOnly', 'labwareOffsets')}
        </Group>
        <Group title={t('boot_scripts')}>
          {choice(t('clear_option_boot_scripts'), 'common', 'bootScripts')}
        </Group>
        <Group title={t('ssh_public_keys')}>
          {choice(t('clear_option_authorized_keys'), 'common', 'authorizedKeys')}
        </Group>
      </LayoutBox>
    </Slideout>
  );
}

/**
 * `children` is typed as a plain string because it is put inside a paragraph element, where block
 * content would not be valid.
 */
function Heading({ title, children }: { title: string; children: string }): ReactElement {
  return (
    <div>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {title}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {children}
      </StyledText>
    </div>
  );
}

interface GroupProps {
  title: string;
  /**
   * A group without this handler, such as the one for boot scripts, gets no download link.
   */
  onDownload?: () => void;
  children: ReactNode;
}

function Group({ title, onDownload, children }: GroupProps): ReactElement {
  // The title goes into the label of the link as well, since several links on the page read just
  // "download" and a screen reader couldn't tell them apart.
  const { t } = useTranslation('device_settings');
  return (
    <LayoutBox flexDirection="column" gap="0.5rem">
      <LayoutBox justifyContent="space-between">
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
          {title}
        </StyledText>
        {onDownload && (
          <LinkButton onClick={onDownload} aria-label={`${t('download')}: ${title}`}>
            {t('download')}
          </LinkButton>
        )}
      </LayoutBox>
      {children}
    </LayoutBox>
  );
}

/** Tells whether it is saved, before the data is gone for good. A user who closes the folder dialog hears nothing. */
function useResetDownloads(robotName: string): { saveCalibration: () => void; saveRunHistory: () => void } {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showFailure = useFailureToast();
  const { downloadCalibration } = useDownloadCalibrationData(robotName);
  const { refetch } = useNotifyAllRunsQuery();

  // Both downloads report through here, so they share one set of messages. It catches whatever the
  // promise rejects with, which is why the callers below can drop its own promise.
  async function tell(saving: Promise<unknown>): Promise<void> {
    try {
      await saving;
      makeToast(t('files_successfully_downloaded'), 'success');
    } catch (error) {
      // Closing the folder dialog arrives as a rejection too. It is sorted out here, or a user who
      // changed their mind would be shown a failure.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  }

  async function saveRuns(): Promise<void> {
    // With `throwOnError` a failed fetch rejects and reaches the catch in `tell`. Without it the
    // call would resolve all the same, and an old or empty list would be saved and announced as a
    // success.
    const { data } = await refetch({ throwOnError: true });
    // The bridge takes bytes, so the list is encoded as UTF-8 JSON. If the answer carries no list,
    // the file holds `[]` and is still valid JSON.
    const buffer = new TextEncoder().encode(JSON.stringify(data?.data ?? []));
    await saveFileFromBuffer({ name: `quillmark-${robotName}-runsHistory.json`, buffer });
  }

  return {
    // The `void` marks the promise as dropped on purpose: a click handler has no use for it, and
    // `tell` has already dealt with its failure.
    saveCalibration: () => void tell(downloadCalibration()),
    saveRunHistory: () => void tell(saveRuns()),
  };
}
