import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';

export type AnalysisStatus = 'loading' | 'missing' | 'stale' | 'parameterRequired' | 'error' | 'complete';

/** Nobody checks what an analysis file holds, and those of earlier versions lack some of today's fields. */
type UncheckedAnalysis = Partial<ProtocolAnalysisOutput> | null | undefined;

/** How the newest analysis of a stored protocol stands. */
export function getAnalysisStatus(isAnalyzing: boolean, analysis: UncheckedAnalysis): AnalysisStatus {
  if (isAnalyzing) return 'loading';
  if (analysis == null) return 'missing';
  const isOutdated = analysis.liquids == null || analysis.runTimeParameters == null;
  return isOutdated ? 'stale' : getOutcome(analysis);
}

/** The same for setting up a run, which also needs to know exactly where all labware stands. */
export function getStoredAnalysisStatus(analysis: UncheckedAnalysis): Exclude<AnalysisStatus, 'loading'> {
  if (analysis == null) return 'missing';
  const isOutdated = analysis.runTimeParameters == null || !knowsLabwareLocations(analysis);
  return isOutdated ? 'stale' : getOutcome(analysis);
}

function getOutcome({ result, errors }: Partial<ProtocolAnalysisOutput>) {
  if (result === 'parameter-value-required') return 'parameterRequired';
  return errors?.length ? 'error' : 'complete';
}

function knowsLabwareLocations({ commands = [] }: Partial<ProtocolAnalysisOutput>): boolean {
  return commands.every(command => {
    if (command.result == null) return true;
    switch (command.commandType) {
      case 'loadLabware':
        return command.result.locationSequence != null;
      case 'loadLidStack':
        return command.result.locationSequences != null;
      default:
        return true;
    }
  });
}

const QM2_PROTOCOL_ERROR = 'This protocol is designed for an VA-2 robot.';

/** Whether the analysis refused the protocol because it is one for the older robot. */
export function isQM2ProtocolRefused(analysis: UncheckedAnalysis): boolean {
  const errors: unknown = analysis?.errors;
  return Array.isArray(errors) && errors.some(error => String(error?.detail).includes(QM2_PROTOCOL_ERROR));
}
