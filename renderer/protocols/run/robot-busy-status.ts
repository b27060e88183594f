/** Robot name → whether it has a run that hasn't ended. Missing until the robot has told. */
export type RobotBusyStatus = Readonly<Partial<Record<string, boolean>>>;

export interface RobotBusyStatusAction {
  type: 'robotIsBusy' | 'robotIsIdle';
  robotName: string;
}

export function robotBusyStatusReducer(
  busyStatus: RobotBusyStatus,
  { type, robotName }: RobotBusyStatusAction,
): RobotBusyStatus {
  return { ...busyStatus, [robotName]: type === 'robotIsBusy' };
}
