import type { RunTimeCommand } from '#definitions/protocol/types.ts';

/** What takes a command's work away again. Tips that are dropped take along what was done with them. */
const UNDONE_BY: readonly [commandType: RegExp, undoneBy: RegExp][] = [
  [/^pickUpTip$/, /dropTip/],
  [/^(aspirate|airGap|prepareToAspirate)/, /dropTip|blowOut/],
];

/**
 * Whether the work of a failed command is done after all, by a retry or by hand. Doing it once more would aspirate or
 * dispense twice. `commands` are those of the run as the robot recorded them: it also knows of a retry whose answer got
 * lost, and of one that another computer sent.
 */
export function isMadeGood(failed: RunTimeCommand, commands: readonly RunTimeCommand[]): boolean {
  const work = getWork(failed);
  const undoneBy = UNDONE_BY.find(([commandType]) => commandType.test(failed.commandType))?.[1];
  const { pipetteId } = failed.params as { pipetteId?: string };
  let isDone = false;
  for (const command of commands.slice(commands.findIndex(({ id }) => id === failed.id) + 1)) {
    if (command.intent !== 'fixit' || command.status !== 'succeeded') continue;
    const isSamePipette = (command.params as { pipetteId?: string }).pipetteId === pipetteId;
    if (work !== null && getWork(command) === work) isDone = true;
    else if (isSamePipette && undoneBy?.test(command.commandType)) isDone = false;
  }
  return isDone;
}

export interface PickUp {
  pipetteId: string;
  labwareId: string;
  wellName: string;
}

/** Whether the tips on a pipette are those that it shall get: picked up in this recovery, and not dropped since. */
export function arePickedUp(
  { pipetteId, labwareId, wellName }: PickUp,
  failed: RunTimeCommand,
  commands: readonly RunTimeCommand[],
): boolean {
  const last = commands.slice(commands.findIndex(({ id }) => id === failed.id) + 1).findLast(command => {
    const isDone = command.intent === 'fixit' && command.status === 'succeeded';
    const isSamePipette = (command.params as { pipetteId?: string }).pipetteId === pipetteId;
    return isDone && isSamePipette && /^pickUpTip$|dropTip/.test(command.commandType);
  });
  const params = last?.params as Partial<PickUp> | undefined;
  return last?.commandType === 'pickUpTip' && params?.labwareId === labwareId && params.wellName === wellName;
}

/** The same for all commands that lead to the same end. Null for moves, which recovery makes for other reasons, too. */
function getWork({ commandType, params }: RunTimeCommand): string | null {
  const { pipetteId, labwareId, moduleId, newLocation } = params as Record<string, unknown>;
  switch (commandType as string) {
    case 'pickUpTip':
      return `tips on ${pipetteId}`;
    case 'moveLabware':
      return `${labwareId} in ${JSON.stringify(newLocation)}`;
    case 'zevoStacker/retrieve':
    case 'unsafe/zevoStacker/manualRetrieve':
      return `labware out of ${moduleId}`;
    case 'zevoStacker/store':
      return `labware into ${moduleId}`;
    default:
      return /^(home|moveTo)/.test(commandType) ? null : `${commandType} ${JSON.stringify(params)}`;
  }
}
