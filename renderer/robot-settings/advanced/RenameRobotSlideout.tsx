/*
 * Asks for a new robot name, checks it on every keystroke and sends it once it passes. The check
 * looks at the robots in the store and at the allowed characters, and its result drives both the
 * message and the button. After a successful rename the callback starts discovery again and leaves
 * for the device list, because this page's address still carries the former name.
 */
import { type FormEvent, type ReactElement, useId, useState } from 'react';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { ANALYTICS_RENAME_ROBOT } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { getConnectableRobots, getReachableRobots } from '#core/robots/discovered-robots.ts';
import { useIsZevo, useRobotType } from '#core/robots/hooks.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRenameRobot } from '../useRenameRobot.ts';

/**
 * Letters and digits only, 17 at most: "Lab2" passes, while "Lab 2" and a name of 18 letters fail.
 * Empty text passes too, so no error greets the user before they type; canRename rules it out
 * separately.
 */
const ROBOT_NAME_REGEX = /^([a-zA-Z0-9]{0,17})$/;

export interface RenameRobotSlideoutProps {
  robotName: string;
  onCloseClick: () => void;
}

/** Gives the page's robot a name that no other robot in sight has. */
export function RenameRobotSlideout({ robotName, onCloseClick }: RenameRobotSlideoutProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const trackEvent = useTrackEvent();
  // Ties the button in the footer to the form, which it stands outside of, and also gives the
  // error message an id of its own for the input to refer to.
  const formId = useId();
  const isZevo = useIsZevo(robotName);
  const robotType = useRobotType(robotName);
  const connectableRobots = useAppSelector(getConnectableRobots);
  const reachableRobots = useAppSelector(getReachableRobots);
  const [newName, setNewName] = useState('');
  const isOnShow = useIsOnShow();
  // The callback can run after the user has gone elsewhere. Discovery is started in any case, but
  // the navigation is skipped then, so that it doesn't pull them away from another page.
  const { renameRobot, isRenaming, isReady } = useRenameRobot(robotName, () => {
    dispatch(startDiscovery());
    if (isOnShow()) navigate('/devices');
  });

  // Gives the text of the first rule broken, or null. A name in use is reported ahead of one with
  // a wrong form, so an existing name that breaks the pattern still reads as taken.
  function getError(): string | null {
    // Compared exactly, so names that differ in case count as different. The robot's own present
    // name is refused as well while the robot is in either list.
    const isTaken = [...connectableRobots, ...reachableRobots].some(({ name }) => name === newName);
    if (isTaken) return t('name_rule_error_exist');
    return ROBOT_NAME_REGEX.test(newName) ? null : t('name_rule_error_name_length');
  }
  const error = getError();
  // The empty name needs its own test, because getError finds nothing wrong with it.
  const canRename = newName !== '' && error === null && isReady;

  function rename(event: FormEvent): void {
    // Keeps the browser from submitting the form itself, which would reload the page.
    event.preventDefault();
    // Checked again here so that the rule doesn't rest on the disabled button alone.
    if (!canRename) return;
    // Reported when the rename is asked for, before its outcome is known, so the event also counts
    // attempts that fail.
    trackEvent({
      name: ANALYTICS_RENAME_ROBOT,
      properties: { previousRobotName: robotName, newRobotName: newName, robotType },
    });
    renameRobot(newName);
  }

  return (
    <Slideout
      isExpanded
      title={t('rename_robot_title')}
      // What is under way can't be called back. It soon ends, also without an answer.
      onCloseClick={isRenaming ? () => {} : onCloseClick}
      footer={
        <PrimaryButton
          type="submit"
          form={formId}
          width="100%"
          display="flex"
          alignItems="center"
          justifyContent="center"
          gap="0.5rem"
          disabled={!canRename}
        >
          {t('rename_robot')}
          {isRenaming && <Icon name="qm-spinner" spin size="1rem" />}
        </PrimaryButton>
      }
    >
      <form id={formId} onSubmit={rename}>
        <LayoutBox flexDirection="column" gap="1rem">
          {!isZevo && <Banner type="informing">{t('rename_robot_prefer_usb_connection')}</Banner>}
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('rename_robot_input_limitation_detail')}
          </StyledText>
          <InputField
            name="newRobotName"
            title={t('robot_name')}
            autoComplete="off"
            spellCheck={false}
            value={newName}
            // The message has more room below.
            error={error === null ? null : ''}
            aria-describedby={`${formId}_error`}
            onChange={event => setNewName(event.target.value)}
          />
          <div>
            <StyledText as="p" desktopStyle="captionRegular" color={COLORS.grey60}>
              {t('characters_max')}
            </StyledText>
            {error && (
              <StyledText
                as="p"
                id={`${formId}_error`}
                role="alert"
                desktopStyle="captionRegular"
                color={COLORS.red50}
              >
                {error}
              </StyledText>
            )}
          </div>
        </LayoutBox>
      </form>
    </Slideout>
  );
}
