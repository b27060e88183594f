/*
 * Draws a secondary button that scrolls the page smoothly back to the element held in the ref it
 * is given. A click first reports a usage event with the button's place and the robot's serial
 * number, then scrolls.
 */
import type { ReactElement, RefObject } from 'react';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { ANALYTICS_PROCEED_TO_RUN } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { getRobotSerialNumber } from '#core/robots/robot-software.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface BackToTopButtonProps {
  protocolRunHeaderRef: RefObject<HTMLElement | null>;
  robotName: string;
  /** Where the button stands, for reports of use. */
  sourceLocation: string;
}

/** Leads from the end of the set-up to the start button. */
export function BackToTopButton({
  protocolRunHeaderRef,
  robotName,
  sourceLocation,
}: BackToTopButtonProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const trackEvent = useTrackEvent();
  const robot = useDiscoveredRobot(robotName);
  return (
    <SecondaryButton
      onClick={() => {
        trackEvent({
          name: ANALYTICS_PROCEED_TO_RUN,
          properties: { sourceLocation, robotSerialNumber: getRobotSerialNumber(robot) },
        });
        // The ref is read at the click, not while drawing, so it finds whatever element is mounted
        // by then. While it is null, the click is still reported but nothing scrolls.
        protocolRunHeaderRef.current?.scrollIntoView({ behavior: 'smooth' });
      }}
    >
      {t('back_to_top')}
    </SecondaryButton>
  );
}
