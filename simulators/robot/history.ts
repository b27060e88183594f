import { setImmediate as nextTurn } from 'node:timers/promises';
import type { ProtocolFile } from '#simulators/analysis/protocol-outcome.ts';
import type { Robot } from './robot.ts';

export interface PastRun {
  protocol: ProtocolFile;
  date: Date;
  /** Stopped where it first waited for its user. */
  isStopped?: boolean;
}

/** Lets the robot live through some earlier runs, from wait to wait. */
export async function liveThrough(
  { clock, protocols, runs }: Robot,
  past: readonly PastRun[],
): Promise<void> {
  const speed = clock.speed();
  clock.setSpeed(0);
  for (const { protocol: file, date, isStopped } of past) {
    clock.setDate(date);
    const known = protocols.list().find(({ files }) => files.includes(file));
    const protocol = known ?? (await protocols.add({ files: [file], key: file.name }));
    const outcome = protocols.read(protocol, {});
    const run = runs.create({ protocolId: protocol.resource.id, outcome, labwareOffsets: [] });
    await outcome;
    run.act('play');
    while (!run.isOver()) {
      if (run.describe().status === 'paused') run.act(isStopped ? 'stop' : 'play');
      await nextTurn();
      clock.skip();
    }
    runs.update(run, { current: false });
  }
  clock.setDate(null);
  clock.setSpeed(speed);
}
