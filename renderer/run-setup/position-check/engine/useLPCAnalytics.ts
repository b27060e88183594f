/*
 * Turns the steps of a position check into analytics events. The hook returns one memoized set of
 * report functions, which share the inner `report` and a ref with the current wizard session.
 * `reportLaunchLpcWizard` has to run first, because it fills the session that the two save reports
 * send along; before that they send null. Offsets are flattened to one event per offset, with the
 * location reduced to a kind, a slot and a nested description by the helpers at the end.
 */
import { useMemo, useRef } from 'react';
import {
  ANY_LOCATION,
  type OffsetLocationSequence,
  type StoredLabwareOffsetCreateData,
} from '#contract/robot-api/runs.ts';
import {
  ANALYTICS_LPC_APPLY_OFFSETS,
  ANALYTICS_LPC_LAUNCH,
  ANALYTICS_LPC_OFFSET_SOURCE_RESOLUTION,
  ANALYTICS_LPC_SAVE_OFFSET,
  ANALYTICS_LPC_SAVE_OFFSET_TO_RUN_RECORD,
} from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import type { Id } from '#core/data/robot-query.ts';
import { createLogger } from '#core/helpers/logger.ts';
import type { SaveResult } from '#core/store/position-check/offsets.ts';
import type { OFFSET_SOURCE_DATABASE, OFFSET_SOURCE_RUN_RECORD } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';

const log = createLogger('position check');

export interface LPCAnalytics {
  reportLaunchLpcWizard: () => void;
  reportApplyOffsets: (offsets: readonly StoredLabwareOffsetCreateData[]) => void;
  reportSaveOffset: (saveResult: SaveResult) => void;
  /** The older robot keeps offsets in the run alone. */
  reportSaveOffsetToRunRecord: (properties: Record<string, unknown>) => void;
  reportOffsetSourceResolution: (
    source: typeof OFFSET_SOURCE_DATABASE | typeof OFFSET_SOURCE_RUN_RECORD,
  ) => void;
}

/** Reports how offsets are measured and used. */
export function useLPCAnalytics({ runId, robotType }: { runId: Id; robotType: RobotType }): LPCAnalytics {
  const trackEvent = useTrackEvent();
  // A ref, so that a new session neither renders again nor replaces the memoized functions. It
  // belongs to this call of the hook: another component that calls the hook has a session of its
  // own.
  const wizardSession = useRef<string | null>(null);

  return useMemo(() => {
    const isZevo = robotType === QM3_ROBOT_TYPE;
    // Without a run the events are still sent, under 'UNKNOWN'.
    const runSession = runId ?? 'UNKNOWN';

    // Adds the robot type and the run to what the caller gives; a caller's property of the same
    // name wins, as it is spread last. With `isForThisRobot` false nothing is tracked and an error
    // is logged.
    function report(name: string, properties: Record<string, unknown> = {}, isForThisRobot = true): void {
      if (isForThisRobot) trackEvent({ name, properties: { robotType, runSession, ...properties } });
      else log.error(`${name} is not reported for ${robotType}`);
    }
    return {
      reportLaunchLpcWizard: () => {
        wizardSession.current = `${runId}-${Date.now()}`;
        report(ANALYTICS_LPC_LAUNCH, { wizardSession: wizardSession.current });
      },
      reportApplyOffsets: offsets => {
        for (const { definitionUri: uri, locationSequence } of offsets) {
          const offsetKind = getOffsetLocationKindForAnalytics(locationSequence);
          report(
            ANALYTICS_LPC_APPLY_OFFSETS,
            { offsetKind, slot: getLastAddressableAreaName(locationSequence), uri },
            isZevo,
          );
        }
      },
      reportSaveOffset: saveResult => {
        // The result is nested by one level, which `flat` removes.
        for (const { definitionUri: uri, locationSequence, vector } of saveResult.flat()) {
          const properties = {
            wizardSession: wizardSession.current,
            uri,
            locationDetails: getLocationDetails(locationSequence),
            slot: getLastAddressableAreaName(locationSequence),
            vector,
            offsetKind: getOffsetLocationKindForAnalytics(locationSequence),
          };
          report(ANALYTICS_LPC_SAVE_OFFSET, properties, isZevo);
        }
      },
      reportSaveOffsetToRunRecord: properties =>
        report(
          ANALYTICS_LPC_SAVE_OFFSET_TO_RUN_RECORD,
          { wizardSession: wizardSession.current, ...properties },
          !isZevo,
        ),
      reportOffsetSourceResolution: resolvedSource =>
        report(ANALYTICS_LPC_OFFSET_SOURCE_RESOLUTION, { resolvedSource }, isZevo),
    };
  }, [trackEvent, runId, robotType]);
}

type Location = OffsetLocationSequence | typeof ANY_LOCATION;

function getOffsetLocationKindForAnalytics(location: Location): string {
  return location === ANY_LOCATION ? 'default' : 'appliedLocation';
}

/**
 * Looks at the last item alone. The result is null for the default location, for an empty sequence
 * and for a sequence that ends in something other than an addressable area.
 */
function getLastAddressableAreaName(location: Location): string | null {
  const last = location === ANY_LOCATION ? undefined : location.at(-1);
  return last?.kind === 'onAddressableArea' ? last.addressableAreaName : null;
}

interface LocationNode {
  kind: string;
  info?: string | null;
  child?: LocationNode | null;
}

/** The item nearest to the labware is the outermost. */
function getLocationDetails(location: Location): LocationNode | null {
  if (location === ANY_LOCATION) return { kind: ANY_LOCATION };
  // Folds from the last item to the first, each step wrapping what came before as `child`. A
  // sequence of onLabware, onModule, onAddressableArea thus becomes the labware node, holding the
  // module node, holding the area node, whose child is null. An empty sequence gives null.
  return location.reduceRight<LocationNode | null>((child, item) => {
    switch (item.kind) {
      case 'onLabware':
        return { kind: item.kind, info: item.labwareUri, child };
      case 'onModule':
        return { kind: item.kind, info: item.moduleModel, child };
      default:
        return { kind: item.kind, info: item.addressableAreaName ?? null, child };
    }
  }, null);
}
