/*
 * Builds the advanced tab as one list of rows, choosing them by the type of robot and locking them
 * by its state. Rows that don't apply become false in the list and are left out when it is drawn.
 * The rows get the robot's name or a disabled flag from here and do the rest themselves.
 */
import type { ReactElement } from 'react';
import { useIsZevo } from '#core/robots/hooks.ts';
import settingStyles from '#core/settings/settings.module.css';
import { useIsEstopEngaged } from '#core/upkeep/useIsEstopEngaged.ts';
import { EnableTallyguardSoftware } from '../../access/tallyguard/setup/EnableTallyguardSoftware.tsx';
import {
  DeviceReset,
  DisableStackerSensors,
  DisableVacuumModuleWasteDetection,
  DisplayRobotName,
  EnableErrorRecoveryMode,
  EnableStatusLight,
  EnterRobotEncryptionKey,
  FactoryMode,
  GantryHoming,
  LegacySettings,
  ShortTrashBin,
  UsageSettings,
  UseOlderAspirateBehavior,
} from './setting-rows.tsx';
import { RobotInformation, RobotServerVersion, UpdateRobotSoftware } from './software-rows.tsx';
import { OpenJupyterControl, Troubleshooting } from './support-rows.tsx';

export interface RobotSettingsAdvancedProps {
  robotName: string;
  isRobotBusy: boolean;
}

export function RobotSettingsAdvanced({ robotName, isRobotBusy }: RobotSettingsAdvancedProps): ReactElement {
  const isZevo = useIsZevo(robotName);
  const isStopped = useIsEstopEngaged(robotName);
  // The usual lock, for a robot that is busy or has its emergency stop engaged. Some rows take
  // just one half of it: the status light and Jupyter are locked by the stop but stay usable
  // during a run, while error recovery is locked by a busy robot but not by the stop.
  const disabled = isRobotBusy || isStopped;
  // Dialogs stand beside their rows, which must not count as rows of their own.
  const rows = [
    <DisplayRobotName key="name" robotName={robotName} disabled={disabled} />,
    <RobotServerVersion key="version" robotName={robotName} />,
    <RobotInformation key="information" robotName={robotName} />,
    <EnableTallyguardSoftware key="tallyguard" robotName={robotName} isRobotBusy={isRobotBusy} />,
    <EnterRobotEncryptionKey key="encryption" />,
    !isZevo && <UsageSettings key="usage" disabled={disabled} />,
    <GantryHoming key="homing" disabled={disabled} />,
    isZevo && <EnableStatusLight key="light" disabled={isStopped} />,
    isZevo && <EnableErrorRecoveryMode key="recovery" disabled={isRobotBusy} />,
    isZevo && <DisableStackerSensors key="stacker" disabled={disabled} />,
    isZevo && <DisableVacuumModuleWasteDetection key="vacuum" disabled={disabled} />,
    <OpenJupyterControl key="jupyter" robotName={robotName} disabled={isStopped} />,
    <UpdateRobotSoftware key="update" robotName={robotName} />,
    isZevo && <FactoryMode key="factory" robotName={robotName} disabled={disabled} />,
    <Troubleshooting key="troubleshooting" robotName={robotName} />,
    <DeviceReset key="reset" robotName={robotName} disabled={disabled} />,
    !isZevo && <LegacySettings key="legacy" disabled={disabled} />,
    !isZevo && <ShortTrashBin key="trash" disabled={disabled} />,
    !isZevo && <UseOlderAspirateBehavior key="aspirate" disabled={disabled} />,
  ];
  // React draws nothing for false, so a row that doesn't apply leaves no empty box: a Zevo gets 15
  // of the 19 entries, another robot 14. The key is repeated on the wrapping div because that is
  // the element React compares within the list; the key on the row alone wouldn't serve.
  return (
    <div className={settingStyles.sections}>{rows.map(row => row && <div key={row.key}>{row}</div>)}</div>
  );
}
