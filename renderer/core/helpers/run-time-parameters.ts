import type { RunTimeParameter } from '#definitions/protocol/types.ts';

/** Variable name → value of what the user changed; the robot fills in the rest. */
export function getRunTimeParameterValueOverrides(
  parameters: readonly RunTimeParameter[],
): Record<string, number | string | boolean> {
  const overrides: Record<string, number | string | boolean> = {};
  for (const parameter of parameters) {
    if (parameter.type !== 'csv_file' && parameter.value !== parameter.default) {
      overrides[parameter.variableName] = parameter.value;
    }
  }
  return overrides;
}

/** Variable name → the robot's id of the file. `uploadedFileIds` fills in those that the parameters don't know yet. */
export function getRunTimeParameterFileIds(
  parameters: readonly RunTimeParameter[],
  uploadedFileIds: Readonly<Record<string, string>> = {},
): Record<string, string> {
  const fileIds: Record<string, string> = {};
  for (const parameter of parameters) {
    if (parameter.type !== 'csv_file') continue;
    const { variableName, file } = parameter;
    const fileId =
      file?.id ?? (Object.hasOwn(uploadedFileIds, variableName) && uploadedFileIds[variableName]);
    if (fileId) fileIds[variableName] = fileId;
  }
  return fileIds;
}
