import { toggleConfigValue } from '#contract/actions/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import type { State } from '../store/state.ts';

/** Switches for unfinished features and for looking into things, in the order in which developers see them. */
export const FEATURE_FLAGS = [
  'enableRackwright',
  'enableRunNotes',
  'forceHttpPolling',
  'ignoreQM2App',
  'lpcRedesign',
  'protocolStats',
  'protocolTimeline',
  'queryCacheDevtools',
  'quickTransferExportJSON',
  'quickTransferProtocolContentsLog',
  'robotSearchBar',
  'showGitDetails',
] as const;
export type FeatureFlag = (typeof FEATURE_FLAGS)[number];

type FeatureFlagValues = Partial<Record<string, boolean>>;

const NO_FLAGS: FeatureFlagValues = {};

/** Flags that were never switched are missing. */
export function getFeatureFlags(state: State): FeatureFlagValues {
  return state.config?.devInternal ?? NO_FLAGS;
}

export function useFeatureFlag(flag: FeatureFlag): boolean {
  return useAppSelector(state => getFeatureFlags(state)[flag] === true);
}

export const toggleDevInternalFlag = (flag: FeatureFlag) => toggleConfigValue(`devInternal.${flag}`);
