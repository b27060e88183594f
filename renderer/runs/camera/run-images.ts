/*
 * Turns the robot's image records of a run into gallery items and works out, for one item, which
 * command the robot was at and how far along the protocol that was. An item carries only command
 * ids; `useImageStep` fetches those commands from the run and looks them up by key in the
 * analysis, which supplies the texts and the step count. The time helpers at the end serve both
 * the items and the archive's name, and a timestamp that can't be parsed becomes empty text
 * instead of an error.
 */
import { useMemo } from 'react';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import type { DataFileImage } from '#contract/robot-api/runs.ts';
import { useRunImages } from '#core/data/notified-queries.ts';
import { useCommandQuery } from '#core/data/run-queries.ts';
import { sanitizeFileName } from '#core/helpers/file-save.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { formatTimeOfDay } from '#core/helpers/times.ts';
import { useMostRecentRunAnalysis, useStoredAnalysisForRun } from '#core/runs/run-protocol.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useCommandTextString } from '#renderer/commands/text/useCommandTextString.ts';

const log = createLogger('camera');

export type RunAnalysis = CompletedProtocolAnalysis | ProtocolAnalysisOutput;

/** A picture that the robot took during a run. */
export interface RunImageGalleryItem {
  imageId: string;
  filename: string;
  /** The command at which it was taken; empty if there was none. */
  stepCommandId: string;
  previousStepCommandId: string;
  timestamp: string;
}

/** The pictures of a run in the robot's order; null until they are known. */
export function useRunImageGalleryItems(runId: string): {
  items: RunImageGalleryItem[] | null;
  protocolAnalysis: RunAnalysis | null;
} {
  const robotAnalysis = useMostRecentRunAnalysis(runId);
  const storedAnalysis = useStoredAnalysisForRun(runId);
  const images = useRunImages(runId).data?.data;
  // The list is rebuilt only when the query hands over another array. A run without pictures gives
  // an empty list, which is not the same as null.
  const items = useMemo(() => images?.map(toGalleryItem) ?? null, [images]);
  // The stored analysis stands in only as long as the other one is null or undefined.
  return { items, protocolAnalysis: robotAnalysis ?? storedAnalysis };
}

function toGalleryItem({
  id,
  name,
  filename,
  commandId,
  prevCommandId,
  createdAt,
}: DataFileImage): RunImageGalleryItem {
  // Missing ids and times become empty strings here; `useImageStep` turns empty ids back into
  // null.
  return {
    imageId: id,
    filename: filename ?? name,
    stepCommandId: commandId ?? '',
    previousStepCommandId: prevCommandId ?? '',
    timestamp: createdAt === undefined ? '' : formatImageTime(createdAt),
  };
}

const UNKNOWN = '?';

export interface ImageStep {
  /** As the robot carried it out. */
  currentCommand: RunTimeCommand | null;
  currentCommandString: string;
  previousCommandString: string;
  /** Counted from 1; null for a command that isn't in the protocol. */
  commandStep: number | null;
  totalSteps: number | null;
  isLoading: boolean;
}

/** What the robot was doing when it took a picture. */
export function useImageStep(
  { stepCommandId, previousStepCommandId }: RunImageGalleryItem,
  runId: string,
  robotType: RobotType,
  analysis: RunAnalysis | null,
): ImageStep {
  const current = useCommandQuery(runId, stepCommandId || null);
  const previous = useCommandQuery(runId, previousStepCommandId || null);
  const commands = analysis?.commands ?? [];
  const currentCommand = current.data?.data ?? null;
  const previousCommand = previous.data?.data ?? null;
  // Run and analysis are matched by `key`, not by id. If several planned commands share a key, the
  // last one gives the index; -1 means no command or no match.
  const index = currentCommand ? commands.findLastIndex(({ key }) => key === currentCommand.key) : -1;

  const textInput = {
    commandTextData: analysis && getCommandTextData(analysis),
    robotType,
    allRunDefs: analysis ? getLoadedLabwareDefinitions(analysis.commands) : [],
  };
  // The texts are made from the analysis's own copy of a command. Without a match this is null,
  // and an empty text then shows as `UNKNOWN`.
  const findPlanned = (command: RunTimeCommand | null) =>
    (command && commands.find(({ key }) => key === command.key)) ?? null;
  const currentText = useCommandTextString({ ...textInput, command: findPlanned(currentCommand) });
  const previousText = useCommandTextString({ ...textInput, command: findPlanned(previousCommand) });

  // A command at index 4 of 10 is step 5 of 10. Without an analysis both numbers are null.
  return {
    currentCommand,
    currentCommandString: currentText.commandText || UNKNOWN,
    previousCommandString: previousText.commandText || UNKNOWN,
    commandStep: index < 0 ? null : index + 1,
    totalSteps: analysis && commands.length,
    isLoading: current.isLoading || previous.isLoading,
  };
}

// --- Times and names ---

/** In this computer's zone, such as 1/31/26 23:59:59. */
export function formatImageTime(text: string): string {
  const time = parseTime(text);
  if (time === null) return '';
  // `getMonth` counts from 0, hence the 1. Only the year is padded: January 31, 2005 gives
  // 1/31/05.
  const day = [time.getMonth() + 1, time.getDate(), twoDigits(time.getFullYear() % 100)].join('/');
  return `${day} ${formatTimeOfDay(text)}`;
}

/** What the archive with all pictures of a run is called. */
export function getImagesArchiveName(robotName: string, protocolName: string, runCreatedAt: string): string {
  // A run created on January 31, 2026 at 23:59:59 local time gets the time part 20260131-235959.
  // An unreadable time leaves that part empty, so the name ends in `_.zip`.
  const time = parseTime(runCreatedAt);
  const timePart =
    time === null
      ? ''
      : [time.getFullYear(), twoDigits(time.getMonth() + 1), twoDigits(time.getDate()), '-']
          .concat(formatTimeOfDay(runCreatedAt).replaceAll(':', ''))
          .join('');
  return `${robotName}_${sanitizeFileName(protocolName)}_${timePart}.zip`;
}

/**
 * `new Date` doesn't throw on unreadable text but yields a date whose time is NaN. Callers get
 * null instead and must handle it.
 */
function parseTime(text: string): Date | null {
  const time = new Date(text);
  if (!Number.isNaN(time.getTime())) return time;
  log.warn(`Invalid timestamp: ${text}`);
  return null;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
