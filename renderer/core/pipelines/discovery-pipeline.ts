import { finishDiscovery } from '#contract/actions/discovery.ts';
import { isOfType, type Pipeline } from './pipeline.ts';

export const DISCOVERY_TIMEOUT_MS = 30_000;

/** Ends each search for robots after its time; a newer search replaces the older one's end. */
export const discoveryEpic: Pipeline = dispatch => {
  let end: ReturnType<typeof setTimeout> | undefined;
  return step => {
    if (!isOfType(step, 'discovery:START', 'shell:UI_INITIALIZED')) return;
    clearTimeout(end);
    end = setTimeout(() => dispatch(finishDiscovery()), step.action.payload?.timeout ?? DISCOVERY_TIMEOUT_MS);
  };
};
