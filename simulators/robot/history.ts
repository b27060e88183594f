import { setImmediate as nextTurn } from 'node:timers/promises';
import { ANY_LOCATION } from '#contract/robot-api/runs.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import type { ProtocolFile } from '#simulators/analysis/protocol-outcome.ts';
import type { Robot } from './robot.ts';

export interface PastRun {
  protocol: ProtocolFile;
  date: Date;
  /** Stopped where it first waited for its user. */
  isStopped?: boolean;
}

/** Lets the robot live through some earlier runs, from wait to wait. Their labware has been measured before. */
export async function liveThrough(robot: Robot, past: readonly PastRun[]): Promise<void> {
  const { clock, protocols, runs } = robot;
  const speed = clock.speed();
  clock.setSpeed(0);
  for (const { protocol: file, date, isStopped } of past) {
    clock.setDate(date);
    const known = protocols.list().find(({ files }) => files.includes(file));
    const protocol = known ?? (await protocols.add({ files: [file], key: file.name }));
    const outcome = protocols.read(protocol, {});
    const run = runs.create({ protocolId: protocol.resource.id, outcome, labwareOffsets: [] });
    measureLabware(robot, await outcome);
    run.act('play');
    while (!run.isOver()) {
      const { status } = run.describe();
      if (status === 'paused') run.act(isStopped ? 'stop' : 'play');
      // Nobody is there to recover it.
      if (status === 'awaiting-recovery') run.act('stop');
      await nextTurn();
      clock.skip();
    }
    runs.update(run, { current: false });
  }
  clock.setDate(null);
  clock.setSpeed(speed);
}

/** Without an offset for each labware, the newer robot's runs don't start. */
export function measureLabware(
  { identity, labwareOffsets }: Robot,
  { labware }: Pick<ProtocolAnalysisOutput, 'labware'>,
): void {
  if (identity.robotType !== QM3_ROBOT_TYPE) return;
  const known = labwareOffsets.list().map(({ definitionUri }) => definitionUri);
  const uris = new Set(labware.map(({ definitionUri }) => definitionUri).filter(uri => !known.includes(uri)));
  labwareOffsets.add(
    [...uris].map(definitionUri => ({
      definitionUri,
      locationSequence: ANY_LOCATION,
      vector: { x: 0.1, y: -0.2, z: 0.3 },
    })),
  );
}
