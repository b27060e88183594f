/*
 * Stores uploaded protocols and analyzes them. What a protocol does is worked out once for each
 * set of parameter choices and kept as a promise in the protocol's outcomes, so runs and analyses
 * with equal choices share one result and its ids. An analysis as clients see it is separate from
 * this: it stays pending for a simulated time and then publishes the shared result. Choices are
 * compared through a text key, which is also what decides whether the newest analysis still fits.
 */
import { randomUUID } from 'node:crypto';
import type {
  ProtocolKind,
  ProtocolResource,
  RunTimeParameterFiles,
  RunTimeParameterValues,
} from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis, ProtocolAnalysisOutput } from '#definitions/protocol/types.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { withValue } from '#simulators/analysis/parameters.ts';
import type { ProtocolFile } from '#simulators/analysis/protocol-outcome.ts';
import { readWishes } from '#simulators/analysis/wishes.ts';
import type { Clock } from '../clock.ts';
import type { DataFiles } from '../data-files.ts';
import { found, refuse } from '../http/replies.ts';

/**
 * The shortest time an analysis stays pending; protocols can ask for more through their wishes.
 */
const SECONDS_OF_ANALYSIS = 2;

export interface ParameterChoices {
  runTimeParameterValues?: RunTimeParameterValues;
  runTimeParameterFiles?: RunTimeParameterFiles;
}

export interface StoredProtocol {
  /**
   * What clients read. Its summaries run parallel to the analyses below: both lists get an entry
   * at the same time, with the same id.
   */
  resource: ProtocolResource;
  files: ProtocolFile[];
  /** Newest last. */
  analyses: Analysis[];
  /** What is in the protocol, by the choices with which it was read. */
  outcomes: Map<string, Promise<ProtocolAnalysisOutput>>;
}

interface Analysis {
  id: string;
  choices: ParameterChoices;
  /**
   * Null until the analysis is completed.
   */
  document: CompletedProtocolAnalysis | null;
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
  /** Refuses values that the protocol doesn't take. */
  checkValues(protocol: StoredProtocol, choices: ParameterChoices): Promise<void>;
  /** What runs with these parameters do; an analysis with the same ones names everything alike. */
  read(protocol: StoredProtocol, choices: ParameterChoices): Promise<ProtocolAnalysisOutput>;
}

export function createProtocols(clock: Clock, dataFiles: DataFiles): Protocols {
  const protocols = new Map<string, StoredProtocol>();

  function readFiles(files: ProtocolFile[], choices: ParameterChoices): Promise<ProtocolAnalysisOutput> {
    // Clients name files by id; the analysis needs their names and text. An unknown id throws
    // here, before any promise exists.
    const parameterFiles = Object.entries(choices.runTimeParameterFiles ?? {}).map(([parameter, id]) => {
      const { name, bytes } = found(dataFiles.get(id), `file ${id}`);
      return [parameter, { id, name, text: Buffer.from(bytes).toString() }];
    });
    return analyzeProtocol(files, {
      parameterValues: choices.runTimeParameterValues,
      parameterFiles: Object.fromEntries(parameterFiles),
    });
  }

  /** Refuses at once when a chosen file isn't there. */
  const read: Protocols['read'] = ({ files, outcomes }, choices) => {
    const key = toKey(choices);
    // The promise itself is kept, not its value, so a second caller that comes while the first is
    // still waiting doesn't start another analysis. When a chosen file is missing, the call throws
    // before the next line, and nothing is stored under this key.
    const outcome = outcomes.get(key) ?? readFiles(files, choices);
    outcomes.set(key, outcome);
    return outcome;
  };

  function startAnalysis(
    { resource, files, analyses }: StoredProtocol,
    choices: ParameterChoices,
    outcome: Promise<ProtocolAnalysisOutput>,
  ): Analysis {
    const id = randomUUID();
    // This very object goes into the resource, so completing it later is enough to change what
    // clients read.
    const summary: ProtocolResource['analysisSummaries'][number] = { id, status: 'pending' };
    const analysis: Analysis = { id, choices, document: null };
    const finish = async () => {
      // Waits for both, so a result that is ready at once is still held back. With 3 seconds
      // wished for, the analysis stays pending for at least 2 + 3 = 5 seconds of the robot's
      // clock.
      const [output] = await Promise.all([
        outcome,
        clock.wait(SECONDS_OF_ANALYSIS + readWishes(files).seconds),
      ]);
      Object.assign(summary, {
        status: 'completed',
        result: output.result,
        runTimeParameters: output.runTimeParameters,
      });
      // The robot type comes last, so that it matches the resource even where the output names
      // none.
      analysis.document = { id, status: 'completed', ...output, robotType: resource.robotType };
    };
    // Not awaited: the caller gets the analysis while it is still pending.
    void finish();
    analyses.push(analysis);
    resource.analysisSummaries.push(summary);
    return analysis;
  }

  const analyze: Protocols['analyze'] = (protocol, choices) =>
    startAnalysis(protocol, choices, read(protocol, choices));

  return {
    list: () => [...protocols.values()],
    get: id => protocols.get(id),
    async add({ files, key = null, kind = 'standard', ...choices }) {
      // Only a failure of the analysis itself becomes this 422. A missing file throws before there
      // is a promise to catch from, and is refused in its own way.
      const output = await readFiles(files, choices).catch((error: Error) =>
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
        outcomes: new Map([[toKey(choices), Promise.resolve(output)]]),
      };
      protocols.set(protocol.resource.id, protocol);
      // Finds the output under the key stored above, so the files aren't analyzed a second time.
      analyze(protocol, choices);
      return protocol;
    },
    remove: id => protocols.delete(id),
    analyze,
    isAnalyzed,
    async checkValues(protocol, { runTimeParameterValues: parameterValues = {} }) {
      // Without values there is nothing to check, and the reading below is spared.
      const names = Object.keys(parameterValues);
      // Read with its defaults, it tells of every parameter.
      const { runTimeParameters } = names.length > 0 ? await read(protocol, {}) : { runTimeParameters: [] };
      for (const name of names) {
        const parameter = runTimeParameters.find(({ variableName }) => variableName === name);
        try {
          // An unknown parameter throws inside this block as well, so it is refused with the same
          // 422 as a value that doesn't fit.
          withValue(found(parameter, `parameter ${name}`), { parameterValues });
        } catch (error) {
          refuse(422, 'ParameterValueInvalid', (error as Error).message);
        }
      }
    },
    read,
  };
}

function isAnalyzed({ analyses }: StoredProtocol, choices: ParameterChoices): boolean {
  // Only the newest counts, finished or not: choices that match an older analysis give false. A
  // protocol without analyses gives false too.
  const newest = analyses.at(-1);
  return newest != null && toKey(newest.choices) === toKey(choices);
}

/**
 * Sorted, so that the order in which a client names parameters doesn't matter: { b: 2, a: 1 } and
 * { a: 1, b: 2 } both give [[["a",1],["b",2]],[]]. Missing choices and empty ones share a key as
 * well.
 */
function toKey({ runTimeParameterValues = {}, runTimeParameterFiles = {} }: ParameterChoices): string {
  return JSON.stringify(
    [runTimeParameterValues, runTimeParameterFiles].map(record => Object.entries(record).sort()),
  );
}
