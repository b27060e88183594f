import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';

export type AnalysisStatus = 'loading' | 'missing' | 'stale' | 'parameterRequired' | 'error' | 'complete';

type MaybeAnalysis = ProtocolAnalysisOutput | null | undefined;

/** How the newest analysis of a stored protocol stands. One of an earlier version may lack today's fields. */
export function getAnalysisStatus(isAnalyzing: boolean, analysis: MaybeAnalysis): AnalysisStatus {
  if (isAnalyzing) return 'loading';
  if (analysis == null) return 'missing';
  const { liquids, runTimeParameters }: Partial<ProtocolAnalysisOutput> = analysis;
  return liquids == null || runTimeParameters == null ? 'stale' : getOutcome(analysis);
}

/** The same for setting up a run, which also needs to know exactly where all labware stands. */
export function getStoredAnalysisStatus(analysis: MaybeAnalysis): Exclude<AnalysisStatus, 'loading'> {
  if (analysis == null) return 'missing';
  const { runTimeParameters }: Partial<ProtocolAnalysisOutput> = analysis;
  return runTimeParameters == null || !knowsLabwareLocations(analysis) ? 'stale' : getOutcome(analysis);
}

function getOutcome({ result, errors }: ProtocolAnalysisOutput): 'parameterRequired' | 'error' | 'complete' {
  if (result === 'parameter-value-required') return 'parameterRequired';
  return errors.length > 0 ? 'error' : 'complete';
}

function knowsLabwareLocations({ commands }: ProtocolAnalysisOutput): boolean {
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
export function isQM2ProtocolRefused(analysis: MaybeAnalysis): boolean {
  return analysis?.errors.some(({ detail }) => detail.includes(QM2_PROTOCOL_ERROR)) ?? false;
}
