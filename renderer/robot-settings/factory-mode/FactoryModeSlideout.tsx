/*
 * Guides the user through two slideouts: one that asks for an access code, then one that sets OEM
 * mode and its splash image. The code is checked against one worked out for the robot's serial
 * number. The last button starts a chain in which each step waits for the one before: write the
 * setting, upload the image if the mode is on, then restart the robot and close. A failure in the
 * first two steps shows a toast and leaves the slideout open, with no restart.
 */
import { type FormEvent, type ReactElement, useId, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useRobotSettingsQuery } from '#core/data/system-queries.ts';
import { useCreateSplashMutation, useUpdateRobotSettingMutation } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getAccessCode } from '#core/helpers/access-code.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotRestart } from '../../devices/robot-power.ts';
import { UploadInput } from '../../protocols/import/UploadInput.tsx';
import { checkSplashImage, type SplashImageError } from './splash-image.ts';

export interface FactoryModeSlideoutProps {
  robotName: string;
  /**
   * The expected access code depends on it.
   */
  serialNumber: string;
  /**
   * Blocks only the final button; the code can still be entered meanwhile.
   */
  isRobotBusy: boolean;
  /**
   * Called when the user closes either step, and also once the restart has been requested.
   */
  onCloseClick: () => void;
}

/** Takes the maker's name off the page's robot, behind a code. */
export function FactoryModeSlideout(props: FactoryModeSlideoutProps): ReactElement {
  // Goes one way: nothing sets it back to false, so the code is asked for again only after a fresh
  // mount.
  const [isUnlocked, setIsUnlocked] = useState(false);
  return isUnlocked ? (
    <OemSettings {...props} />
  ) : (
    <AccessCodeStep {...props} onUnlock={() => setIsUnlocked(true)} />
  );
}

/**
 * Compares the typed code with the expected one and calls onUnlock on a match. The parent then
 * swaps this step for the settings.
 */
function AccessCodeStep({
  serialNumber,
  onCloseClick,
  onUnlock,
}: FactoryModeSlideoutProps & { onUnlock: () => void }): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // The button sits in the slideout's footer, outside the form. This id ties them together, so
  // that a click submits the form as Enter does.
  const formId = useId();
  const [code, setCode] = useState('');
  const [isWrong, setIsWrong] = useState(false);

  async function check(event: FormEvent): Promise<void> {
    // Has to come before the await: by the time the code arrives the browser would already have
    // submitted the form itself.
    event.preventDefault();
    // An exact comparison, in which case and blanks count.
    const isRight = code === (await getAccessCode('factory-mode', serialNumber));
    if (isRight) onUnlock();
    else setIsWrong(true);
  }

  return (
    <Slideout
      isExpanded
      title={t('enter_password')}
      multiSlideoutSpecs={{ currentStep: 1, maxSteps: 2 }}
      onCloseClick={onCloseClick}
      footer={
        <PrimaryButton type="submit" form={formId} width="100%" disabled={isWrong}>
          {t('shared:next')}
        </PrimaryButton>
      }
    >
      <form id={formId} onSubmit={check}>
        <InputField
          name="factoryModeInput"
          type="text"
          autoComplete="off"
          title={t('enter_factory_password')}
          value={code}
          error={isWrong ? t('invalid_password') : null}
          onChange={event => {
            // Editing also clears the error, and with it the button's disabled state. Without that
            // a wrong code could never be corrected.
            setCode(event.target.value);
            setIsWrong(false);
          }}
        />
      </form>
    </Slideout>
  );
}

/**
 * Holds the chosen mode and image until the user confirms; nothing is written to the robot before
 * that. With the mode on, the button needs an image that passed the check. With it off, no image
 * is needed.
 */
function OemSettings({ robotName, isRobotBusy, onCloseClick }: FactoryModeSlideoutProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared', 'branded']);
  const titleId = useId();
  const showFailure = useFailureToast();
  const settings = useRobotSettingsQuery().data?.settings ?? [];
  // Null until the user presses the toggle. Till then the switch follows the robot's own setting,
  // even if that arrives late.
  const [chosenMode, setChosenMode] = useState<boolean | null>(null);
  // Only null falls through to the robot's value: a chosen false wins over a stored true. A
  // setting that is absent or not yet loaded counts as off.
  const isOn = chosenMode ?? settings.find(({ id }) => id === 'enableOEMMode')?.value === true;
  const [image, setImage] = useState<File | null>(null);
  const [imageError, setImageError] = useState<SplashImageError | null>(null);

  const documentationState = useDocumentationState();
  const { restart } = useRobotRestart(documentationState, robotName, { onError: showFailure });
  const splash = useCreateSplashMutation({ onSuccess: finish, onError: showFailure });
  // The image is sent only after the setting was accepted. An image chosen before the mode was
  // switched off again stays unsent, and the chain goes straight to finish.
  const setting = useUpdateRobotSettingMutation(documentationState, {
    onSuccess() {
      if (isOn && image) splash.createSplash({ file: image });
      else finish();
    },
    onError: showFailure,
  });
  // Spans both requests. It disables the button, so the chain can't be started twice, and makes
  // the close button do nothing.
  const isSubmitting = setting.isLoading || splash.isLoading;

  // Both branches end here, so switching the mode off restarts the robot as well.
  function finish(): void {
    restart();
    onCloseClick();
  }

  // Stores the file only once its verdict is there, so it never shows up unchecked. A rejected
  // file is kept too: its name appears with the reason, and the error blocks the button.
  async function choose(file: File): Promise<void> {
    const error = await checkSplashImage(file);
    setImage(file);
    setImageError(error);
  }

  // With no image left the upload field comes back, and the button waits for another file while
  // the mode is on.
  function removeImage(): void {
    setImage(null);
    setImageError(null);
  }

  return (
    <Slideout
      isExpanded
      title={t('manage_oem_settings')}
      multiSlideoutSpecs={{ currentStep: 2, maxSteps: 2 }}
      // What is under way ends in a restart and can't be called back. It soon ends, also without an answer.
      onCloseClick={isSubmitting ? () => {} : onCloseClick}
      footer={
        <PrimaryButton
          width="100%"
          disabled={
            (isOn && (image === null || imageError !== null)) ||
            isSubmitting ||
            isRobotBusy ||
            documentationState.isLoading
          }
          onClick={() => setting.updateRobotSetting({ id: 'enableOEMMode', value: isOn })}
        >
          {isSubmitting ? (
            <Icon name="qm-spinner" size="1rem" spin aria-label="submitting" />
          ) : (
            t('complete_and_restart_robot')
          )}
        </PrimaryButton>
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <StyledText as="h3" id={titleId} desktopStyle="bodyDefaultSemiBold">
          {t('oem_mode')}
        </StyledText>
        <LayoutBox alignItems="center" gap="0.5rem">
          <ToggleButton
            label="oem_mode_toggle"
            aria-labelledby={titleId}
            toggledOn={isOn}
            onClick={() => setChosenMode(!isOn)}
          />
          <StyledText desktopStyle="bodyDefaultRegular">{isOn ? t('on') : t('off')}</StyledText>
        </LayoutBox>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:oem_mode_description')}
        </StyledText>
        {isOn && (
          <>
            <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
              {t('upload_custom_logo')}
            </StyledText>
            <StyledText as="p" desktopStyle="bodyDefaultRegular">
              {t('upload_custom_logo_description')}
            </StyledText>
            <StyledText as="p" desktopStyle="bodyDefaultRegular">
              {t('upload_custom_logo_dimensions')}
            </StyledText>
            {image ? (
              <ChosenFile name={image.name} error={imageError} onRemove={removeImage} />
            ) : (
              <UploadInput
                uploadButtonText={t('choose_file')}
                dragAndDropText={t.rich('shared:drag_and_drop', {
                  a: <span className={linkTextClass('link')} />,
                })}
                onUpload={choose}
              />
            )}
          </>
        )}
      </LayoutBox>
    </Slideout>
  );
}

/**
 * The whole row is the remove button. Its tooltip carries the full name, since the visible text
 * may be shortened.
 */
function ChosenFile({
  name,
  error,
  onRemove,
}: {
  name: string;
  /**
   * Shown as it is, below the row; null means the file passed the check.
   */
  error: string | null;
  onRemove: () => void;
}): ReactElement {
  return (
    <div>
      <Btn
        type="button"
        aria-label="remove_file"
        title={name}
        onClick={onRemove}
        width="100%"
        padding="0.5rem"
        borderRadius="4px"
        backgroundColor={error === null ? COLORS.grey20 : COLORS.red20}
      >
        <LayoutBox justifyContent="space-between" alignItems="center">
          <StyledText desktopStyle="bodyDefaultRegular">{truncateString(name, 34, 19)}</StyledText>
          <Icon name="close" size="1rem" />
        </LayoutBox>
      </Btn>
      {error && (
        <StyledText as="p" role="alert" desktopStyle="captionRegular" color={COLORS.red50}>
          {error}
        </StyledText>
      )}
    </div>
  );
}
