/*
 * Lists on the desktop the attached modules that don't work with the robot and asks for their
 * removal. It only draws: IncompatibleModuleTakeover finds the modules, polls for changes and puts
 * this body into the modal portal.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionModalMolecule } from '#renderer/runs/interventions/kit/InterventionModalMolecule.tsx';
import styles from './takeovers.module.css';

export interface IncompatibleModuleDesktopModalBodyProps {
  /**
   * Expected not to be empty: the takeover renders nothing without modules, while this body would
   * still show its heading and its request.
   */
  modules: readonly AttachedModule[];
  /**
   * Serves twice, as the name in the heading and as the key by which the type of the robot is
   * looked up.
   */
  robotName: string;
}

/**
 * Has no close button of its own; it goes away when the takeover's polling finds no such module
 * any more.
 */
export function IncompatibleModuleDesktopModalBody({
  modules,
  robotName,
}: IncompatibleModuleDesktopModalBodyProps): ReactElement {
  const { t } = useTranslation('incompatible_modules');
  // There are just two outcomes, so a robot that useIsZevo doesn't confirm is called a VA-2 in
  // each line of the list.
  const robotType = useIsZevo(robotName) ? 'Zevo' : 'VA-2';
  return (
    <InterventionModalMolecule
      type="error"
      iconHeading={
        <StyledText as="h1" desktopStyle="bodyLargeSemiBold">
          {t.rich('needs_your_assistance', {}, { robot_name: robotName })}
        </StyledText>
      }
    >
      <div className={styles.desktop_modules}>
        <ul className={styles.modules}>
          {modules.map(({ id, moduleModel }) => (
            <li key={id} className={styles.module}>
              <Icon name="qm-alert" size="1.25rem" className={styles.alert} />
              <StyledText desktopStyle="bodyDefaultSemiBold">
                {t.rich(
                  'is_not_compatible',
                  {},
                  { module_name: getModuleDisplayName(moduleModel), robot_type: robotType },
                )}
              </StyledText>
            </li>
          ))}
        </ul>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t.rich('remove_before_using', {})}
        </StyledText>
      </div>
    </InterventionModalMolecule>
  );
}
