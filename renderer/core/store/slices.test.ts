/*
 * Sends actions through the whole root reducer, without a store, and looks at the state directly
 * or through selectors. Every test starts from the one `initialState`, so a reducer that wrote to
 * its input would carry over from one test to the next. Where several actions matter, `reduce`
 * applies them in order.
 */
import { expect, test } from 'vitest';
import { configInitialized, configValueUpdated } from '#contract/actions/config.ts';
import type { Config, ConfigPath } from '#contract/config.ts';
import {
  selectMissingSetupSteps,
  selectRunCameraEnablement,
  selectRunSetupStepsRequired,
} from '../selectors/run-setup.ts';
import {
  updateCameraUsageSettings,
  updateRunSetupStepsComplete,
  updateRunSetupStepsRequired,
} from './protocol-runs-slice.ts';
import { rootReducer } from './root-reducer.ts';
import type { State } from './state.ts';

/**
 * An undefined state makes each slice fall back on its default.
 */
const initialState = rootReducer(undefined, { type: 'start' });

test('an action that no slice knows changes nothing', () => {
  // `toBe` compares references: the root object stays the same only if every slice returned its
  // own state.
  expect(rootReducer(initialState, { type: 'somebody:ELSE', meta: { shell: true } })).toBe(initialState);
});

test('a changed setting leaves everything beside its path as it was', () => {
  const config = {
    update: { channel: 'latest' },
    analytics: { optedIn: true },
    alerts: { ignored: ['a'] },
  } as unknown as Config;
  // Before the configuration has arrived, a single setting must not create one, so the slice stays
  // null.
  const early = rootReducer(initialState, configValueUpdated('update.channel', 'beta'));
  expect(early.config).toBeNull();

  const before = rootReducer(early, configInitialized(config));
  // The three paths replace a value, add an item at the end of a list, and create the parent
  // `devInternal`, which isn't there yet.
  const after = [
    configValueUpdated('update.channel', 'beta'),
    configValueUpdated('alerts.ignored.1' as string as ConfigPath, 'b'),
    configValueUpdated('devInternal.protocolStats', true),
  ].reduce(rootReducer, before);
  expect(after.config).toEqual({
    update: { channel: 'beta' },
    analytics: { optedIn: true },
    alerts: { ignored: ['a', 'b'] },
    devInternal: { protocolStats: true },
  });
  // The branch beside the changed paths is the same object, not an equal copy, and the
  // configuration passed in keeps its old channel.
  expect(after.config?.analytics).toBe(config.analytics);
  expect(config.update.channel).toBe('latest');
});

test('requests made through actions are followed by their id', () => {
  const meta = { requestId: 'r1' };
  const requests = (state: State) => state.robotApi;
  const pending = rootReducer(initialState, { type: 'any:REQUEST', meta });
  expect(requests(pending)).toEqual({ r1: { status: 'pending' } });
  const response = { ok: false, status: 500 };
  // This action has no payload, so the error falls back to an empty object.
  const failed = rootReducer(pending, { type: 'any:FAILURE', meta: { ...meta, response } });
  expect(requests(failed)).toEqual({ r1: { status: 'failure', response, error: {} } });
  const dismissed = rootReducer(failed, { type: 'robotApi:DISMISS_REQUEST', payload: meta });
  expect(requests(dismissed)).toEqual({});
});

test('each step of a run set-up is chosen by itself', () => {
  expect(selectRunSetupStepsRequired(initialState, 'run')).toBeNull();
  const state = [
    updateRunSetupStepsComplete('run', { labware_liquids_setup_step: true }),
    updateRunSetupStepsRequired('run', { robot_calibration_step: false, module_setup_step: null }),
    updateCameraUsageSettings({
      runId: 'run',
      cameraEnabled: true,
      liveStreamEnabled: false,
      recoveryEnabled: true,
    }),
  ].reduce(rootReducer, initialState);
  // The labware step is complete and the calibration step isn't required, so neither is missing.
  // Null leaves the module step required, and steps that no action mentioned are required too.
  expect(selectMissingSetupSteps(state, 'run')).toEqual([
    'module_setup_step',
    'labware_position_check_step',
    'camera_setup_step',
  ]);
  expect(selectRunCameraEnablement(state, 'run')).toEqual({
    enabled: true,
    liveStreamEnabled: false,
    recoveryEnabled: true,
  });
  expect(selectMissingSetupSteps(state, 'another run')).toEqual([]);
});
