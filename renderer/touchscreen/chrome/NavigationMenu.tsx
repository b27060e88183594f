/*
 * Shows the overflow menu in the top portal, with rows for homing the gantry, restarting, turning
 * off, opening the deck configuration and switching the lights. Restart and turn-off don't act at
 * once: they set the confirmation state, which mounts the matching dialog next to the menu list,
 * and the dialog sends the request. Homing starts directly and closes the menu when it ends,
 * whether well or badly. The owner holds the visibility, and this component changes it through the
 * callbacks it is given.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { MenuItem, type MenuItemProps } from '#components/pointer/MenuItem.tsx';
import { MenuList } from '#components/pointer/MenuList.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useHomeGantry } from '#core/runs/useMaintenanceCommandExecutor.ts';
import { useLightsToggle } from '#renderer/devices/robot-power.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './NavigationMenu.module.css';
import { RestartRobotConfirmationModal } from './RestartRobotConfirmationModal.tsx';
import { ShutdownRobotConfirmationModal } from './ShutdownRobotConfirmationModal.tsx';

export interface NavigationMenuProps {
  robotName: string;
  /** Called for a tap beside the menu. */
  onClick: () => void;
  /**
   * Called with false once homing has ended. The other rows don't call it.
   */
  setShowNavMenu: (isShown: boolean) => void;
}

/** What the user can do with the robot from any of the top-level pages. */
export function NavigationMenu({ robotName, onClick, setShowNavMenu }: NavigationMenuProps): ReactNode {
  const { t } = useTranslation(['devices_landing', 'robot_controls']);
  const navigate = useNavigate();
  const { makeSnackbar } = useToaster();
  // Decides whether there is a row for turning the robot off. Restart is offered regardless.
  const isZevo = useIsZevo(robotName);
  const { lightsOn, toggleLights } = useLightsToggle();
  // One value for both dialogs, so they can't be open together. Null means that neither is.
  const [confirmation, setConfirmation] = useState<'restart' | 'shutdown' | null>(null);
  const showFailure = useFailureToast();
  const { homeGantry, isHoming } = useHomeGantry({
    onSuccess: () => setShowNavMenu(false),
    // An open door is something the user can put right, so it gets a short hint of its own. Other
    // errors go to the general failure toast. The menu closes in both cases.
    onError(error) {
      if (isDoorOpenConflictError(error)) makeSnackbar(t('close_door_to_home'));
      else showFailure(error);
      setShowNavMenu(false);
    },
  });

  // The dialogs are siblings of the list, not children, so they are laid out apart from its rows.
  // Their setters ignore the argument and go back to null, which leaves the menu itself open.
  return createPortal(
    <>
      <MenuList isOnDevice onClick={onClick}>
        <Row
          icon={isHoming ? 'qm-spinner' : 'reset-position'}
          text={t('home_gantry')}
          disabled={isHoming}
          onClick={() => void homeGantry()}
        />
        <Row icon="restart" text={t('restart_label')} onClick={() => setConfirmation('restart')} />
        {isZevo && (
          <Row icon="power-off" text={t('turn_off_label')} onClick={() => setConfirmation('shutdown')} />
        )}
        <Row icon="deck-map" text={t('deck_configuration')} onClick={() => navigate('/deck-configuration')} />
        <Row
          icon="light"
          text={formatText(t(lightsOn ? 'lights_off' : 'lights_on'), 'capitalize')}
          onClick={toggleLights}
        />
      </MenuList>
      {confirmation === 'restart' && (
        <RestartRobotConfirmationModal
          robotName={robotName}
          setShowRestartRobotConfirmationModal={() => setConfirmation(null)}
        />
      )}
      {confirmation === 'shutdown' && (
        <ShutdownRobotConfirmationModal
          robotName={robotName}
          setShowShutdownRobotConfirmationModal={() => setConfirmation(null)}
        />
      )}
    </>,
    getTopPortalEl(),
  );
}

/**
 * Passes the remaining props, such as disabled and onClick, on to MenuItem. The class name comes
 * after the spread, so one given by a caller would be overridden. The spinner icon is the one that
 * turns.
 */
function Row({ icon, text, ...props }: MenuItemProps & { icon: IconName; text: string }): ReactElement {
  return (
    <MenuItem {...props} className={styles.row}>
      <Icon name={icon} spin={icon === 'qm-spinner'} size="2.5rem" />
      <StyledText as="span" oddStyle="level4HeaderSemiBold">
        {text}
      </StyledText>
    </MenuItem>
  );
}
