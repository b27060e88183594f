/*
 * Simulates a stacker as a few states without any ramp: what it is doing, its latch, shuttle,
 * hopper door and pins. Commands move the shuttle during their work, while people can change the
 * same states by hand at any moment, even in the middle of a command.
 */
import type { StackerLiveData } from '#contract/robot-api/hardware.ts';
import type { CreateDriver, ModuleAction } from './driver.ts';

export const createStacker: CreateDriver<'zevoStackerModuleType'> = () => {
  let status: StackerLiveData['status'] = 'idle';
  let latchState: StackerLiveData['latchState'] = 'closed';
  let platformState: StackerLiveData['platformState'] = 'extended';
  let hopperDoorState: StackerLiveData['hopperDoorState'] = 'closed';
  let installDetected = true;

  /** A shuttle that was taken away stays away until someone puts it back. */
  function movePlatform(state: StackerLiveData['platformState']): void {
    if (platformState !== 'missing') platformState = state;
  }

  // Makes the action for retrieve and store, which differ only in the status they show. If the
  // wait is cancelled the status returns to idle, but the shuttle stays retracted until
  // prepareShuttle or a later piece of work extends it.
  const workFor =
    (seconds: number, work: StackerLiveData['status']): ModuleAction =>
    async (_, wait) => {
      status = work;
      movePlatform('retracted');
      try {
        await wait(seconds);
        movePlatform('extended');
      } finally {
        status = 'idle';
      }
    };

  return {
    readData: () => ({
      status,
      latchState,
      platformState,
      hopperDoorState,
      installDetected,
      errorDetails: null,
    }),
    actions: {
      retrieve: workFor(15, 'dispensing'),
      store: workFor(15, 'storing'),
      async prepareShuttle(_, wait) {
        await wait(4);
        movePlatform('extended');
      },
      openLatch: () => {
        latchState = 'opened';
      },
      closeLatch: () => {
        latchState = 'closed';
      },
    },
    byHand: {
      'open the hopper door': () => {
        hopperDoorState = 'opened';
      },
      'close the hopper door': () => {
        hopperDoorState = 'closed';
      },
      'take it off its pins': () => {
        installDetected = false;
      },
      'put it onto its pins': () => {
        installDetected = true;
      },
      'take the shuttle away': () => {
        platformState = 'missing';
      },
      'put the shuttle back': () => {
        // Set directly, because movePlatform never leaves 'missing'.
        platformState = 'extended';
      },
    },
  };
};
