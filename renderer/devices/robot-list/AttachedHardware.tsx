/*
 * Shows a robot's instruments, modules and camera as three groups side by side. Each group fetches
 * its own data and returns null when it has nothing to offer, with one exception: on a newer robot
 * the instruments keep their title even without any instrument. The robot's name serves only to
 * tell which generation it is; the queries themselves take no name and depend on the surrounding
 * context for their robot.
 */
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule, Instrument } from '#contract/robot-api/hardware.ts';
import { useAttachedModules, useCameraQuery, useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { getPipetteSpecsByModel } from '#definitions/pipettes/names.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InstrumentContainer } from '../InstrumentContainer.tsx';
import styles from './AttachedHardware.module.css';

/**
 * The camera can be switched on or off while the card is in view, so its state is asked for again
 * at this interval, in milliseconds.
 */
const CAMERA_POLL_MS = 5000;

/** What a robot carries, in one line of its card. */
export function AttachedHardware({ robotName }: { robotName: string }): ReactElement {
  return (
    <div className={styles.hardware}>
      <AttachedInstruments robotName={robotName} />
      <AttachedModules />
      <AttachedDevices />
    </div>
  );
}

/** The older robot's pipettes aren't shown. */
export function AttachedInstruments({ robotName }: { robotName: string }): ReactElement | null {
  const { t } = useTranslation('shared');
  const isZevo = useIsZevo(robotName);
  // Hooks must run in the same order on each render, so the query is called before the early
  // return and is merely disabled for an older robot.
  const instruments = useInstrumentsQuery({ enabled: isZevo }).data?.data ?? [];
  if (!isZevo) return null;
  // The list of mounts fixes the order, whatever order the robot answers in. An empty mount yields
  // an empty array, which flatMap drops: with only a gripper and a right pipette the names are
  // those of right, then extension.
  const names = (['left', 'right', 'extension'] as const).flatMap(mount => {
    // An instrument that isn't ok is passed over, so its mount looks empty here.
    const instrument = instruments.find(candidate => candidate.ok && candidate.mount === mount);
    return instrument ? [{ mount, name: getInstrumentName(instrument) }] : [];
  });
  return (
    <Group title={formatText(t('instruments'), 'capitalize')} className={styles.instruments}>
      {names.map(({ mount, name }) => (
        <InstrumentContainer key={mount} displayName={name} />
      ))}
    </Group>
  );
}

function getInstrumentName(instrument: Instrument): string {
  // The caller has already dropped such instruments; the check is needed for the type, as it
  // narrows the instrument to one that is ok.
  if (!instrument.ok) return '';
  const { instrumentModel } = instrument;
  // A pipette model without specs gives an empty name instead of an error, and its container is
  // still drawn.
  return instrument.instrumentType === 'gripper'
    ? getGripperDisplayName(instrumentModel)
    : (getPipetteSpecsByModel(instrumentModel)?.displayName ?? '');
}

export function AttachedModules(): ReactElement | null {
  const { t } = useTranslation('devices_landing');
  const modules = useAttachedModules();
  // No title is shown above an empty row; this also covers the time before any modules are known.
  if (modules.length === 0) return null;
  return (
    <Group title={t('modules')}>
      {modules.map(module => (
        <AttachedModuleIcon key={module.id} module={module} />
      ))}
    </Group>
  );
}

function AttachedModuleIcon({ module }: { module: AttachedModule }): ReactElement {
  const { t } = useTranslation('devices_landing');
  // The first set of props belongs on the element that is hovered, the second on the tooltip. Both
  // must come from the same call, which is why each icon is a component with its own hook.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' });
  const moduleName = getModuleDisplayName(module.moduleModel);
  return (
    <>
      <span className={styles.icon} {...targetProps}>
        <ModuleIcon moduleType={module.moduleType} size="1.25rem" role="img" aria-label={moduleName} />
      </span>
      <Tooltip tooltipProps={tooltipProps}>
        {t('this_robot_has_connected_and_power_on_module', { moduleName })}
      </Tooltip>
    </>
  );
}

export function AttachedDevices(): ReactElement | null {
  const { t } = useTranslation('device_details');
  const camera = useCameraQuery({ enabled: true, refetchInterval: CAMERA_POLL_MS }).data;
  // Undefined, as before the first answer, hides the group just as a disabled camera does.
  if (camera?.cameraEnabled !== true) return null;
  return (
    <Group title={t('peripherals')}>
      <Icon name="camera" size="1.25rem" className={styles.icon} role="img" aria-label={t('camera')} />
    </Group>
  );
}

interface GroupProps {
  title: string;
  className?: string;
  children: ReactNode;
}

/**
 * The title is a heading above the items; without a className the outer box simply has no style of
 * its own.
 */
function Group({ title, className, children }: GroupProps): ReactElement {
  return (
    <div className={className}>
      <StyledText as="h3" desktopStyle="captionRegular" className={styles.title}>
        {title}
      </StyledText>
      <div className={styles.items}>{children}</div>
    </div>
  );
}
