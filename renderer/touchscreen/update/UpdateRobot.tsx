/*
 * Wires SoftwareUpdate to the router: leaving goes one step back in the history. As isChecking
 * isn't passed, a missing offer shows at once as no update.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SoftwareUpdate } from './SoftwareUpdate.tsx';

/** The update that the robot's settings lead to. */
export function UpdateRobot(): ReactElement {
  const { t } = useTranslation('device_settings');
  const navigate = useNavigate();
  return <SoftwareUpdate leaveText={t('cancel_software_update')} onLeave={() => void navigate(-1)} />;
}
