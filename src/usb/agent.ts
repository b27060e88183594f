import type { Agent } from 'node:http';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import type { SerialPortHttpAgent } from '../usb-bridge/agent.ts';
import { closedLineAgent } from '../usb-bridge/closed-line.ts';

let usbHttpAgent: SerialPortHttpAgent | undefined;

/** The agent that carries HTTP requests to the robot on the USB cable, while one is plugged in. */
export function getSerialPortHttpAgent(): SerialPortHttpAgent | undefined {
  return usbHttpAgent;
}

export function setSerialPortHttpAgent(agent: SerialPortHttpAgent | undefined): void {
  usbHttpAgent = agent;
}

/**
 * The agent with which to send a request to a robot; none for robots on the network. The name of the robot on the USB
 * cable is never looked up on the network, where whoever bears it would be sent logins and files. Without a cable
 * requests to it fail.
 */
export function getAgentForHost(hostname: string): Agent | undefined {
  return hostname === QUILLMARK_USB ? (usbHttpAgent ?? closedLineAgent) : undefined;
}
