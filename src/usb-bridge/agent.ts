import { Agent, type AgentOptions } from 'node:http';
import type { Duplex } from 'node:stream';
import type { Logger } from '#contract/logger.ts';
import { FailedConnection } from './closed-line.ts';
import { PORT_CLOSED, type SerialLine, socketEmulatorFromPort } from './socket-emulator.ts';

const MAX_SOCKET_CREATE_RETRIES = 10;
const SOCKET_OPEN_RETRY_TIME_MS = 100;

/** How long the rest of an answer that nobody waits for any more may hold up the next request. */
const PATIENCE_MS = 5_000;

export interface SerialPortHttpAgentOptions extends AgentOptions {
  path: string;
  /** How long the line may be silent, in milliseconds. */
  timeout: number;
  logger?: Logger;
  createPort: (path: string) => SerialLine;
}

/**
 * Carries HTTP requests over a serial line. There is one connection, and requests take turns on it, so a long answer
 * holds up all that come after it.
 */
export class SerialPortHttpAgent extends Agent {
  port: SerialLine;
  destroyed = false;
  remainingRetries = MAX_SOCKET_CREATE_RETRIES;
  readonly #settings: SerialPortHttpAgentOptions;
  #connection: Duplex | null = null;
  #isOpening = true;

  /** Opens the port at once, and calls back once it is open or has finally failed to. */
  constructor(
    settings: SerialPortHttpAgentOptions,
    onComplete: (error: Error | null, agent?: SerialPortHttpAgent) => void,
  ) {
    super({ ...settings, maxSockets: 1, maxFreeSockets: 1, maxTotalSockets: 1, keepAlive: true });
    this.#settings = settings;
    this.#log('info', `creating and opening serial port for ${settings.path}`);
    this.port = this.#createPort();
    this.#open(error => (error ? onComplete(error) : onComplete(null, this)));
  }

  /** False once the line has broken: only a new agent opens the port again. */
  get hasLine(): boolean {
    return this.#isOpening || this.port.isOpen;
  }

  /** Fails the request under way and all that wait. */
  override destroy(): void {
    this.destroyed = true;
    this.#log('debug', 'Agent was destroyed');
    if (this.port.isOpen) this.port.close(() => undefined);
    this.#connection?.destroy(new Error(PORT_CLOSED));
  }

  override createConnection(): Duplex {
    const { path, timeout } = this.#settings;
    this.#log('info', `creating usb socket wrapper to ${path}`);
    if (!this.port.isOpen) {
      this.#log('error', 'tried to create usb socket wrapper with closed port');
      return new FailedConnection();
    }
    if (this.#connection) {
      this.#log('error', 'tried to create more than one socket wrapper');
      return new FailedConnection('Cannot create more than one USB port wrapper');
    }
    const resetLine = () => this.#resetLine();
    const connection = socketEmulatorFromPort(this.port, { patience: PATIENCE_MS, resetLine });
    connection.setTimeout(timeout);
    this.#installListeners(connection);
    this.#connection = connection;
    this.#log('info', `created usb socket wrapper writable: ${connection.writable}`);
    return connection;
  }

  #installListeners(connection: Duplex): void {
    connection.on('free', () => this.#log('debug', 'CLIENT socket onFree'));
    connection.on('error', ({ message }) => this.#log('error', `CLIENT socket onError: ${message}`));
    connection.on('finish', () => this.#log('info', 'socket finishing'));
    connection.on('agentRemove', () => this.#log('debug', 'CLIENT socket onRemove'));
    connection.on('close', () => {
      this.#log('debug', 'CLIENT socket onClose');
      this.#connection = null;
    });
  }

  /** All requests share the line, whatever host they name. */
  override getName(): string {
    return this.#settings.path;
  }

  /** A robot tells how long it keeps idle network connections; this one it keeps. */
  override keepSocketAlive(): boolean {
    return true;
  }

  #createPort(): SerialLine {
    const port = this.#settings.createPort(this.#settings.path);
    port.on('error', ({ message }) => {
      this.#log('error', `serial port failed: ${message}`);
      if (port.isOpen) port.close(() => undefined);
    });
    return port;
  }

  #open(onOpen: (error: Error | null) => void): void {
    const { port } = this;
    const finish = (error: Error | null): void => {
      this.#isOpening = false;
      onOpen(error);
    };
    port.open(error => {
      if (this.destroyed) {
        this.#log(
          'info',
          error
            ? 'Cancelling open attempts because the agent was destroyed'
            : 'Port was opened but agent is now destroyed, closing',
        );
        if (port.isOpen) port.close(() => undefined);
        finish(new Error('Agent destroyed while opening'));
      } else if (!error) {
        this.#log('info', `Port ${this.#settings.path} now open`);
        finish(null);
      } else if (this.remainingRetries > 0) {
        const retries = this.remainingRetries--;
        this.#log('info', `Failed to open port: ${error.message} , retrying ${retries} more times`);
        setTimeout(() => this.#open(onOpen), SOCKET_OPEN_RETRY_TIME_MS);
      } else {
        const attempts = MAX_SOCKET_CREATE_RETRIES + 1;
        this.#log('info', `Failed to open port after ${attempts} attempts: ${error.message}`);
        this.destroy();
        finish(error);
      }
    });
  }

  /** The robot takes a closing line for the end of the request that was given up halfway. */
  async #resetLine(): Promise<void> {
    this.#log('info', 'reopening the serial port after an unfinished request');
    this.#isOpening = true;
    await new Promise(resolve => this.port.close(resolve));
    this.port = this.#createPort();
    this.remainingRetries = MAX_SOCKET_CREATE_RETRIES;
    await new Promise(resolve => this.#open(resolve));
  }

  #log(level: 'debug' | 'info' | 'error', message: string): void {
    this.#settings.logger?.[level](message);
  }
}
