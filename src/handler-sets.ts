/*
 * Gives a window its own list of action handlers and a dispatch function that sends actions back
 * to its page. A lookup by window id finds the stored set or builds one, with the list chosen by
 * whether the window is the main one. The same dispatch is handed to the register functions that
 * take one, stored beside the handlers, and used again to unregister discovery and system
 * information when the window closes.
 */
import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { MESSAGES } from '#contract/channels.ts';
import { registerAudit } from './audit/register.ts';
import { registerConfig } from './config/register.ts';
import {
  registerDiscoveryMainWindow,
  registerDiscoverySecondaryWindow,
  unregisterDiscovery,
} from './discovery/register.ts';
import { registerLabware } from './labware/register.ts';
import { createLogger } from './log/logger.ts';
import { summarizeAction } from './log/summarize-action.ts';
import { registerNotify } from './notifications/register.ts';
import { registerProtocolAnalysis } from './protocol-analysis/register.ts';
import { registerProtocolStorage } from './protocol-storage/register.ts';
import { registerQM2AppOpen } from './qm2-app.ts';
import { registerRobotUpdate } from './robot-update/register.ts';
import { isMainWindow } from './secondary-windows/main-window.ts';
import { registerCameraStream } from './secondary-windows/register.ts';
import { registerSystemInfo, unregisterSystemInfo } from './system-info/register.ts';
import { registerReloadUi, registerSystemLanguage, registerWindowType } from './ui/register.ts';
import { registerUpdate } from './update/register.ts';
import { registerUsb } from './usb/register.ts';

/** What answers the actions of one window, in this order, and how it answers. */
export interface HandlerSet {
  handlers: readonly ActionHandler[];
  dispatch: Dispatch;
}

const log = createLogger('main');

const handlerSets = new Map<string, HandlerSet>();

/** Made at a window's first action and kept until it closes, however often its page reloads. */
export function getOrCreateHandlerSet(window: BrowserWindow): HandlerSet {
  const key = String(window.id);
  const existing = handlerSets.get(key);
  if (existing) return existing;

  // One function for the window's whole life: on closing, it is all that tells the unregister
  // calls whose registrations are to end.
  const dispatch = createDispatchForWindow(window);
  const isMain = isMainWindow(window);
  const handlers = isMain ? mainWindowHandlers(dispatch, window) : secondaryWindowHandlers(dispatch, window);
  const handlerSet = { handlers, dispatch };
  handlerSets.set(key, handlerSet);
  // Added only where a set is made, so later calls add no second listener. The callback uses the
  // saved key, as a closed window must not be touched any more.
  window.once('closed', () => {
    unregisterDiscovery(dispatch);
    unregisterSystemInfo(dispatch);
    handlerSets.delete(key);
    log.debug(`Cleaned up handlers for ${key}`);
  });
  log.debug(`Created handler set for ${key}, isMain: ${isMain}`);
  return handlerSet;
}

/** The order fixes in which order a starting window gets its first answers. */
function mainWindowHandlers(dispatch: Dispatch, window: BrowserWindow): ActionHandler[] {
  // Array elements are evaluated from top to bottom, so the register calls run in the order in
  // which their handlers are listed.
  return [
    registerWindowType(window),
    registerConfig(dispatch),
    registerDiscoveryMainWindow(dispatch),
    registerProtocolAnalysis(dispatch, window),
    registerUpdate(dispatch),
    registerRobotUpdate(dispatch),
    registerLabware(dispatch, window),
    registerAudit(dispatch, window),
    registerSystemInfo(dispatch),
    registerProtocolStorage(dispatch),
    registerUsb(dispatch),
    registerNotify(dispatch, window),
    registerReloadUi(window),
    registerSystemLanguage(dispatch),
    registerCameraStream(dispatch),
    registerQM2AppOpen(),
  ];
}

/** Files, updates and the search for robots belong to the main window alone. */
function secondaryWindowHandlers(dispatch: Dispatch, window: BrowserWindow): ActionHandler[] {
  return [
    registerWindowType(window),
    registerConfig(dispatch),
    registerDiscoverySecondaryWindow(dispatch),
    registerUsb(dispatch),
    registerSystemInfo(dispatch),
    registerNotify(dispatch, window),
    registerReloadUi(window),
    registerSystemLanguage(dispatch),
    registerCameraStream(dispatch),
    registerQM2AppOpen(),
  ];
}

export function createDispatchForWindow(target: BrowserWindow | null): Dispatch {
  return action => {
    // Asked anew at each action, since work may finish after the window has closed, and using a
    // destroyed window throws. The action is then dropped silently, as is every action for a null
    // target.
    if (!target || target.isDestroyed()) return;
    log.silly('Sending action via IPC to renderer', { action: summarizeAction(action) });
    // The part is an object and so truthy even with index 0: the first part of a list takes the
    // channel for parts like the rest. An action without meta takes the ordinary one.
    target.webContents.send(action.meta?.part ? MESSAGES.dispatchPart : MESSAGES.dispatch, action);
  };
}
