import type { Agent } from 'node:http';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';

export function registerUsb(_dispatch: Dispatch): ActionHandler {
  return () => undefined;
}

/** The agent that carries HTTP requests to the robot on the USB cable, while one is plugged in. */
export function getSerialPortHttpAgent(): Agent | undefined {
  return undefined;
}
