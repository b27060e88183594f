import Ajv from 'ajv';
import { labwareSchemaV2 } from '#definitions/labware/schema-v2.ts';
import { labwareSchemaV3 } from '#definitions/labware/schema-v3.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** Compiles each schema at its first use and keeps it. */
const validator = new Ajv();

export function safeGetSchemaVersion(data: unknown): number | null {
  const version = (data as { schemaVersion?: unknown } | null | undefined)?.schemaVersion;
  return typeof version === 'number' ? version : null;
}

export function isValidSchema2(data: unknown): boolean {
  return validator.validate(labwareSchemaV2, data) === true;
}

export function isValidSchema3(data: unknown): boolean {
  return validator.validate(labwareSchemaV3, data) === true;
}

/** What about some data is no labware definition of the form that the labware builder writes. */
export function findLabwareFaults(data: unknown): string[] {
  if (isValidSchema2(data)) return [];
  return (validator.errors ?? []).map(
    ({ schemaPath, message, params }) => `${schemaPath}: ${message}. (${JSON.stringify(params)})`,
  );
}

/** The data itself when it is a labware definition. Definitions of the oldest form have no version. */
export function validateLabwareDefinition(data: unknown): LabwareDefinition | null {
  const version = safeGetSchemaVersion(data);
  const isValid = (version === 3 && isValidSchema3(data)) || (version === 2 && isValidSchema2(data));
  return isValid ? (data as LabwareDefinition) : null;
}
