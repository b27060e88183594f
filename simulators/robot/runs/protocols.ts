import { randomUUID } from 'node:crypto';
import type {
  ProtocolKind,
  ProtocolResource,
  RunTimeParameterFiles,
  RunTimeParameterValues,
} from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis, ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import type { ProtocolFile } from '#simulators/analysis/protocol-outcome.ts';
import { readWishes } from '#simulators/analysis/wishes.ts';
import type { Clock } from '../clock.ts';
import type { DataFiles } from '../data-files.ts';
import { found, refuse } from '../http/replies.ts';

const SECONDS_OF_ANALYSIS = 2;

export interface ParameterChoices {
  runTimeParameterValues?: RunTimeParameterValues;
  runTimeParameterFiles?: RunTimeParameterFiles;
}

export interface StoredProtocol {
  resource: ProtocolResource;
  files: ProtocolFile[];
  /** Newest last. */
  analyses: Analysis[];
}

interface Analysis {
  id: string;
  choices: ParameterChoices;
  document: CompletedProtocolAnalysis | null;
  finished: Promise<CompletedProtocolAnalysis>;
}

export interface ProtocolUpload extends ParameterChoices {
  files: ProtocolFile[];
  key?: string | null;
  kind?: ProtocolKind;
}

export interface Protocols {
  list(): StoredProtocol[];
  get(id: string): StoredProtocol | undefined;
  /** Refuses what holds no protocol. The analysis goes on after it. */
  add(upload: ProtocolUpload): Promise<StoredProtocol>;
  remove(id: string): void;
  analyze(protocol: StoredProtocol, choices: ParameterChoices): Analysis;
  /** Whether the newest analysis was made with these parameters. */
  isAnalyzed(protocol: StoredProtocol, choices: ParameterChoices): boolean;
  /** The analysis with these parameters, made anew if the newest one had others. */
  getAnalysis(protocol: StoredProtocol, choices: ParameterChoices): Promise<CompletedProtocolAnalysis>;
}

export function createProtocols(clock: Clock, dataFiles: DataFiles): Protocols {
  const protocols = new Map<string, StoredProtocol>();

  /** Refuses at once when a chosen file isn't there. */
  function readProtocol(files: ProtocolFile[], choices: ParameterChoices): Promise<ProtocolAnalysisOutput> {
    const parameterFiles = Object.entries(choices.runTimeParameterFiles ?? {}).map(([parameter, id]) => {
      const { name, bytes } = found(dataFiles.get(id), `file ${id}`);
      return [parameter, { id, name, text: Buffer.from(bytes).toString() }];
    });
    return analyzeProtocol(files, {
      parameterValues: choices.runTimeParameterValues,
      parameterFiles: Object.fromEntries(parameterFiles),
    });
  }

  function startAnalysis(
    { resource, files, analyses }: StoredProtocol,
    choices: ParameterChoices,
    read: Promise<ProtocolAnalysisOutput>,
  ): Analysis {
    const id = randomUUID();
    const summary: ProtocolResource['analysisSummaries'][number] = { id, status: 'pending' };
    const finish = async (): Promise<CompletedProtocolAnalysis> => {
      const [output] = await Promise.all([read, clock.wait(SECONDS_OF_ANALYSIS + readWishes(files).seconds)]);
      const document = { id, status: 'completed' as const, ...output, robotType: resource.robotType };
      Object.assign(summary, {
        status: 'completed',
        result: output.result,
        runTimeParameters: output.runTimeParameters,
      });
      analysis.document = document;
      return document;
    };
    const analysis: Analysis = { id, choices, document: null, finished: finish() };
    analyses.push(analysis);
    resource.analysisSummaries.push(summary);
    return analysis;
  }

  const analyze: Protocols['analyze'] = (protocol, choices) =>
    startAnalysis(protocol, choices, readProtocol(protocol.files, choices));

  return {
    list: () => [...protocols.values()],
    get: id => protocols.get(id),
    async add({ files, key = null, kind = 'standard', ...choices }) {
      const output = await readProtocol(files, choices).catch((error: Error) =>
        refuse(422, 'ProtocolFilesInvalid', error.message),
      );
      const protocol: StoredProtocol = {
        resource: {
          id: randomUUID(),
          createdAt: clock.date(),
          key,
          files: output.files.map(({ name, role = 'main' }) => ({ name, role })),
          metadata: Array.isArray(output.metadata) ? {} : output.metadata,
          robotType: output.robotType ?? 'RU-3 Voziredu',
          protocolType: output.config.protocolType ?? 'python',
          protocolKind: kind,
          analysisSummaries: [],
        },
        files,
        analyses: [],
      };
      protocols.set(protocol.resource.id, protocol);
      startAnalysis(protocol, choices, Promise.resolve(output));
      return protocol;
    },
    remove: id => protocols.delete(id),
    analyze,
    isAnalyzed,
    getAnalysis(protocol, choices) {
      const newest = protocol.analyses.at(-1);
      return newest != null && isAnalyzed(protocol, choices)
        ? newest.finished
        : analyze(protocol, choices).finished;
    },
  };
}

function isAnalyzed({ analyses }: StoredProtocol, choices: ParameterChoices): boolean {
  const toText = ({ runTimeParameterValues = {}, runTimeParameterFiles = {} }: ParameterChoices) =>
    JSON.stringify(
      [runTimeParameterValues, runTimeParameterFiles].map(record => Object.entries(record).sort()),
    );
  const newest = analyses.at(-1);
  return newest != null && toText(newest.choices) === toText(choices);
}
