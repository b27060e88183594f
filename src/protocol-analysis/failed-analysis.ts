import { randomUUID } from 'node:crypto';
import { rm, writeFile } from 'node:fs/promises';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';

const UNEXPECTED_ERROR_TYPE = 'UnexpectedAnalysisError';

/** Stands for an analysis that could not be made. The windows show its message like an error in the protocol. */
export function createFailedAnalysis(errorMessage: string): ProtocolAnalysisOutput {
  const createdAt = new Date().toISOString();
  return {
    createdAt,
    errors: [{ id: randomUUID(), errorType: UNEXPECTED_ERROR_TYPE, detail: errorMessage, createdAt }],
    files: [],
    metadata: [],
    commands: [],
    labware: [],
    pipettes: [],
    modules: [],
    liquids: [],
    runTimeParameters: [],
    config: {},
    result: 'not-ok',
  };
}

export async function writeFailedAnalysis(outputPath: string, errorMessage: string): Promise<void> {
  try {
    await writeFile(outputPath, JSON.stringify(createFailedAnalysis(errorMessage)));
  } catch (error) {
    // What remains of the file would hide the protocol's earlier analysis.
    await rm(outputPath, { force: true });
    throw error;
  }
}
