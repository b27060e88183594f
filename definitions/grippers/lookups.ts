/*
 * Finds a gripper's definition by model name; an unknown model gets a warning and the gripperV1.3
 * definition, so callers need no null check.
 */
import { GRIPPER_MODELS } from '#definitions/constants.ts';
import { warn } from '#definitions/log.ts';
import { GRIPPER_DEFINITIONS } from './definitions.ts';
import type { GripperDefinition } from './types.ts';

const MOST_RECENT_MODEL = 'gripperV1.3';

export function getGripperDefinition(model: string): GripperDefinition {
  // find narrows the string to a GripperModel, which can index the table.
  const knownModel = GRIPPER_MODELS.find(known => known === model);
  if (knownModel == null) {
    warn(
      `Could not find a gripper with model ${model}, falling back to most recent definition: ${MOST_RECENT_MODEL}`,
    );
  }
  return GRIPPER_DEFINITIONS[knownModel ?? MOST_RECENT_MODEL];
}

export function getGripperDisplayName(model: string): string {
  return getGripperDefinition(model).displayName;
}
