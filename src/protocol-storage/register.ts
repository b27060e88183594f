/*
 * Answers the window's actions on stored protocols and reports back through dispatch. Lists,
 * additions and removals take turns in one queue, and the migration runs ahead of each. Analyses
 * run outside the queue, so a long one holds up none of these. A successful addition asks for a
 * list, as does an analysis or a removal even when it fails. What the window already has is
 * remembered between lists, so unchanged protocols aren't sent again.
 */
import { basename } from 'node:path';
import { app, shell } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import {
  addProtocolFailure,
  analyzeProtocolFailure,
  analyzeProtocolSuccess,
  analyzeStoredProtocol,
  updateProtocolListFailure,
} from '#contract/actions/protocols.ts';
import {
  INITIAL,
  POLL,
  PROTOCOL_ADDITION,
  type ProtocolListActionSource,
  type ProtocolStoreFailure,
} from '#contract/protocols.ts';
import { createLogger } from '../log/logger.ts';
import { createQueue } from '../one-at-a-time.ts';
import {
  closeInterruptedAnalysis,
  forgetUnfinishedAnalyses,
  isBeingAnalyzed,
  isUnfinished,
} from './analysis-files.ts';
import { migrateProtocols } from './migrations.ts';
import { NOT_QM2_PROTOCOLS_DIRECTORY_PATH as STORE } from './paths.ts';
import {
  addProtocolFile,
  analyzeProtocolByKey,
  getSourceFileName,
  removeBrokenOffImports,
  removeProtocolByKey,
  viewProtocolSourceFolder,
} from './protocol-files.ts';
import { type SentProtocols, sendProtocolList } from './protocol-list.ts';

const log = createLogger('protocol-storage');

/** Keeps the protocols that the user imports, and tells the main window of them. */
export function registerProtocolStorage(dispatch: Dispatch): ActionHandler {
  const inTurn = createQueue();
  // Sources whose list has been asked for but not begun.
  const waitingLists = new Set<ProtocolListActionSource>();
  const sent: SentProtocols = new Map();
  app.once('will-quit', forgetUnfinishedAnalyses);

  /** The store between two changes, with the protocols of earlier versions in it. */
  function withStore<Result>(use: () => Promise<Result>): Promise<Result> {
    // A failed migration rejects here, so the caller reports it as the failure of its own action.
    return inTurn(async () => {
      await migrateProtocols();
      return use();
    });
  }

  /** A list that hasn't been begun yet serves everybody who asks for the same one. */
  async function fetchProtocols(source: ProtocolListActionSource): Promise<void> {
    // The caller returns at once, before the list is sent. If three analyses end while the queue
    // is busy, one list serves them.
    if (waitingLists.has(source)) return;
    waitingLists.add(source);
    try {
      await withStore(async () => {
        // Removed before the reading starts: a change made from now on may be missed by this list,
        // so it must be able to ask for another.
        waitingLists.delete(source);
        if (source === INITIAL) {
          // A page that has just started has nothing.
          sent.clear();
          // A failure here is only logged, so that leftovers can't keep the list from the window.
          await removeBrokenOffImports(STORE).catch(error => log.error('Could not clear up', { error }));
        }
        const unanalyzed = await sendProtocolList(STORE, dispatch, source, sent);
        // A newly added protocol has no analysis either, but add has already asked for one. Going
        // on here for other sources would start a second.
        if (source !== INITIAL) return;
        // The application was closed before their first analysis had ended.
        for (const { dirPath, analysisFilePaths } of unanalyzed) {
          // The page can start again while this process is still analysing.
          if (isBeingAnalyzed(dirPath)) continue;
          const interrupted = analysisFilePaths.find(isUnfinished);
          if (interrupted === undefined) dispatch(analyzeStoredProtocol(basename(dirPath)));
          else void giveUp(interrupted);
        }
      });
    } catch (error) {
      // If the migration throws, the removal above hasn't happened, and a source left in the set
      // would get no further list.
      waitingLists.delete(source);
      dispatch(updateProtocolListFailure((error as Error).message, source));
    }
  }

  async function giveUp(unfinishedPath: string): Promise<void> {
    try {
      await closeInterruptedAnalysis(unfinishedPath);
    } catch (error) {
      log.error('Could not close an interrupted analysis', { unfinishedPath, error });
    }
    await fetchProtocols(PROTOCOL_ADDITION);
  }

  function tellFailure(change: ProtocolStoreFailure['change'], fileName: string, error: unknown): void {
    const { message, code = null } = error as NodeJS.ErrnoException;
    dispatch(addProtocolFailure(null, message, { change, fileName, code }));
  }

  async function add(protocolFilePath: string): Promise<void> {
    try {
      const protocolKey = await withStore(() => addProtocolFile(protocolFilePath, STORE));
      // Not awaited, so the request for the analysis doesn't wait until the whole store has been
      // read.
      void fetchProtocols(PROTOCOL_ADDITION);
      // The window marks it as being analysed and sends it back.
      dispatch(analyzeStoredProtocol(protocolKey));
    } catch (error) {
      log.error('Could not add the protocol', { protocolFilePath, error });
      tellFailure('add', basename(protocolFilePath), error);
    }
  }

  async function analyze(protocolKey: string): Promise<void> {
    try {
      // Called without withStore, so that lists go on during the analysis and a removal can get
      // its turn and end it.
      await analyzeProtocolByKey(protocolKey, STORE);
      dispatch(analyzeProtocolSuccess(protocolKey));
    } catch (error) {
      log.error('Could not write the analysis', { protocolKey, error });
      dispatch(analyzeProtocolFailure(protocolKey));
      // The user may have removed it meanwhile.
      const fileName = await getSourceFileName(protocolKey, STORE);
      // A null name means there is no such protocol any more, and then the user is told nothing.
      if (fileName !== null) tellFailure('analyze', fileName, error);
    }
    await fetchProtocols(PROTOCOL_ADDITION);
  }

  async function remove(protocolKey: string): Promise<void> {
    try {
      await withStore(() => removeProtocolByKey(protocolKey, STORE));
    } catch (error) {
      log.error('Could not remove the protocol', { protocolKey, error });
      // Somebody may have deleted its folder already.
      const fileName = await getSourceFileName(protocolKey, STORE);
      if (fileName !== null) tellFailure('remove', fileName, error);
    }
    await fetchProtocols(PROTOCOL_ADDITION);
  }

  return action => {
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
        return fetchProtocols(INITIAL);
      case 'protocolStorage:FETCH_PROTOCOLS':
        return fetchProtocols(POLL);
      case 'protocolStorage:ADD_PROTOCOL':
        return add(action.payload.protocolFilePath);
      case 'protocolStorage:ANALYZE_PROTOCOL':
        return analyze(action.payload.protocolKey);
      case 'protocolStorage:REMOVE_PROTOCOL':
        return remove(action.payload.protocolKey);
      case 'protocolStorage:VIEW_PROTOCOL_SOURCE_FOLDER':
        return viewProtocolSourceFolder(action.payload.protocolKey, STORE);
      case 'protocolStorage:OPEN_PROTOCOL_DIRECTORY':
        return shell.openPath(STORE);
    }
  };
}
