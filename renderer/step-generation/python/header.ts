/*
 * Writes the opening parts of a Python protocol: the imports, the metadata and the requirements.
 * Each function returns finished source text and shares no state with the others, so the caller
 * decides on their order.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { PYTHON_API_LEVEL } from './names.ts';
import { pythonDict } from './values.ts';

export interface PythonProtocolMetadata {
  protocolName?: string | null;
  author?: string | null;
  description?: string | null;
  /** Times in milliseconds since 1970. */
  created?: number | null;
  internalAppBuildDate?: string | null;
  lastModified?: number | null;
  category?: string | null;
  subcategory?: string | null;
  tags?: readonly string[];
  /** Version of the application that wrote the protocol. */
  stepwright?: string | null;
  source?: string | null;
}

/**
 * Keyed by the robot type, so a new type doesn't compile until it has a name here.
 */
const ROBOT_NAMES: Record<RobotType, string> = { [QM2_ROBOT_TYPE]: 'VA-2', [QM3_ROBOT_TYPE]: 'Zevo' };

export function pythonImports(): string {
  return 'import json\nfrom quillmark import protocol_api, types';
}

/** Leaves out what is empty. */
export function pythonMetadata(metadata: PythonProtocolMetadata): string {
  // The order here is the order in the output. The filter drops every falsy value, including the
  // empty text that joining an empty list of tags gives.
  const entries = Object.entries({
    protocolName: metadata.protocolName,
    author: metadata.author,
    description: metadata.description,
    created: toIsoTime(metadata.created),
    internalAppBuildDate: metadata.internalAppBuildDate,
    lastModified: toIsoTime(metadata.lastModified),
    category: metadata.category,
    subcategory: metadata.subcategory,
    tags: metadata.tags?.join(', '),
    stepwright: metadata.stepwright,
    source: metadata.source,
  }).filter(([, value]) => value);
  return `metadata = ${pythonDict(Object.fromEntries(entries))}`;
}

export function pythonRequirements(robotType: RobotType): string {
  return `requirements = ${pythonDict({ robotType: ROBOT_NAMES[robotType], apiLevel: PYTHON_API_LEVEL })}`;
}

/**
 * Null, undefined and 0 give null, which the filter of the metadata then removes.
 */
function toIsoTime(time: number | null | undefined): string | null {
  return time ? new Date(time).toISOString() : null;
}
