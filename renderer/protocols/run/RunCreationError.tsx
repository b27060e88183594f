/*
 * Turns the error fields of a run creation into one alert paragraph, with a sentence of its own
 * for a robot that is busy.
 */
import type { ReactElement } from 'react';
import { Link } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ChooseRobotSlideout.module.css';
import type { RunCreation } from './useCreateRunFromProtocolSource.ts';

/**
 * The HTTP status Conflict. For this code the robot's own message is replaced by a translated
 * sentence that links to the robot's page.
 */
const CONFLICT = 409;

interface RunCreationErrorProps extends Pick<RunCreation, 'runCreationError' | 'runCreationErrorCode'> {
  robotName: string;
}

/** Why a robot has made no run. Draws nothing when there is nothing to tell. */
export function RunCreationError({
  runCreationError,
  runCreationErrorCode,
  robotName,
}: RunCreationErrorProps): ReactElement | null {
  const { t } = useTranslation('shared');
  // Null alone means that there is no error; an empty string would still draw the paragraph.
  if (runCreationError === null) return null;
  return (
    <StyledText as="p" role="alert" desktopStyle="bodyDefaultRegular" className={styles.error}>
      {runCreationErrorCode === CONFLICT
        ? t.rich('robot_is_busy_no_protocol_run_allowed', {
            robotLink: <Link to={getRobotPath(robotName)} className={styles.error_link} />,
          })
        : runCreationError}
    </StyledText>
  );
}
