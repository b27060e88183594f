/*
 * Shows the shared software update screen as one step of a robot's first start. The checking state
 * it hands down ends after a fixed ten seconds, whatever has been found by then. Leaving navigates
 * straight to the emergency stop page, while a successful update stores that same page in the
 * config before it's committed, so that the first start can go on there after the restart.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SoftwareUpdate } from './SoftwareUpdate.tsx';

const CHECK_MS = 10_000;
const NEXT_PAGE = '/emergency-stop';
/** Where the first start begins. */
const FIRST_PAGES = ['/choose-language', '/welcome'];

/** The update within a robot's first start, which goes on at its next page after the robot's restart. */
export function UpdateRobotDuringOnboarding(): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { unfinishedUnboxingFlowRoute: route } = useAppSelector(getOnDeviceDisplaySettings);
  const [isChecking, setIsChecking] = useState(true);

  useEffect(() => {
    const timer = setTimeout(() => setIsChecking(false), CHECK_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <SoftwareUpdate
      isChecking={isChecking}
      leaveText={t('proceed_without_updating')}
      onLeave={() => void navigate(NEXT_PAGE)}
      beforeCommittingSuccessfulUpdate={() => {
        // A stored '/welcome' becomes '/emergency-stop', but a route beyond the first pages stays
        // as it is. Null means that no first start is unfinished, and writing a route then would
        // begin one.
        if (route === null || !FIRST_PAGES.includes(route)) return;
        dispatch(updateConfigValue('onDeviceDisplaySettings.unfinishedUnboxingFlowRoute', NEXT_PAGE));
      }}
    />
  );
}
