/*
 * Folds a flat list of commands into the groups of their annotations, in one pass that keeps the
 * order. A command stands alone, joins the group at the end of the result or opens a new one.
 */
import type { CommandAnnotation, ProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';

export interface LeafCommand {
  command: RunTimeCommand;
  isHighlighted: boolean;
}

/** Consecutive commands that one step of the protocol stands for. */
export interface CommandGroup {
  annotationId: string;
  annotation: CommandAnnotation | undefined;
  subCommands: LeafCommand[];
  isHighlighted: boolean;
}

export type GroupedCommand = LeafCommand | CommandGroup;

/** Annotations that don't follow the order of the commands, and so can't fold them. */
const UNGROUPED_ANNOTATION_TYPES = ['secondOrderCommand', 'custom'];

export function getGroupedCommands({
  commands,
  commandAnnotations = [],
}: Pick<ProtocolAnalysis, 'commands' | 'commandAnnotations'>): GroupedCommand[] {
  // One such annotation is enough to give up; the empty list then says nothing about whether there
  // are commands.
  if (commandAnnotations.some(annotation => UNGROUPED_ANNOTATION_TYPES.includes(annotation.annotationType))) {
    return [];
  }
  const annotationsById = new Map(commandAnnotations.map(annotation => [annotation.id, annotation]));
  const groupedCommands: GroupedCommand[] = [];
  for (const command of commands) {
    const leaf: LeafCommand = { command, isHighlighted: false };
    // Further annotations of a command are ignored.
    const annotationId = command.commandAnnotationIds?.[0];
    const previous = groupedCommands.at(-1);
    if (annotationId === undefined) {
      groupedCommands.push(leaf);
    } else if (
      previous !== undefined &&
      'subCommands' in previous &&
      previous.annotationId === annotationId
    ) {
      // Commands with the annotations a, a, none, a give a group of two, a single command and a
      // second group for a.
      previous.subCommands.push(leaf);
    } else {
      // Undefined where `commandAnnotations` lacks the id; the group is made all the same.
      const annotation = annotationsById.get(annotationId);
      groupedCommands.push({ annotationId, annotation, subCommands: [leaf], isHighlighted: false });
    }
  }
  return groupedCommands;
}
