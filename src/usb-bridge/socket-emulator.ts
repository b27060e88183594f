import type { Duplex } from 'node:stream';
import { MessageProgress } from './message-progress.ts';
import { SocketLike } from './socket-like.ts';

export const PORT_CLOSED = 'Underlying serial port closed';

/** As much of a serial port as carries HTTP. */
export interface SerialLine extends Duplex {
  readonly isOpen: boolean;
  open: (onOpen: (error: Error | null) => void) => void;
  close: (onClose?: (error: Error | null) => void) => void;
}

export interface SocketEmulatorOptions {
  /** How long a robot may be silent in the middle of an answer that nobody waits for any more. */
  patience: number;
  /** Called when the line can't be brought to the end of an exchange. */
  resetLine: () => Promise<void>;
}

/**
 * A serial port as the HTTP client sees it: a connection that it opens, uses for one request after another, and
 * closes. The port stays open through all of that.
 */
export function socketEmulatorFromPort(port: SerialLine, options: SocketEmulatorOptions): SocketLike {
  return new SocketEmulator(port, options);
}

class SocketEmulator extends SocketLike {
  readonly #port: SerialLine;
  readonly #options: SocketEmulatorOptions;
  #request = new MessageProgress();
  #answer = new MessageProgress(this.#request);
  #stopReading: (() => void) | undefined;

  constructor(port: SerialLine, options: SocketEmulatorOptions) {
    super();
    this.#port = port;
    this.#options = options;
    port.pause();
    port.on('data', this.#receive).on('close', this.#endWithPort).on('error', this.#failWithPort);
    this.on('free', this.#forgetExchange);
    this.once('finish', () => this.destroy());
    setImmediate(() => {
      this.emit('connect');
      this.emit('ready');
    });
  }

  override _read(): void {
    this.#port.resume();
  }

  override _write(chunk: Buffer, _encoding: BufferEncoding, onWritten: (error?: Error | null) => void): void {
    this.#request.add(chunk);
    this.#port.write(chunk, error => onWritten(error && this.#explain(error)));
  }

  override _destroy(error: Error | null, onDestroyed: (error: Error | null) => void): void {
    this.setTimeout(0);
    this.#finishExchange().then(() => {
      const port = this.#port;
      port.off('data', this.#receive).off('close', this.#endWithPort).off('error', this.#failWithPort);
      port.pause();
      onDestroyed(error);
    });
  }

  #receive = (chunk: Buffer): void => {
    this.#answer.add(chunk);
    this.noteArrival();
    if (!this.destroyed) {
      if (!this.push(chunk)) this.#port.pause();
    } else if (this.#answer.isComplete) {
      this.#stopReading?.();
    }
  };

  #endWithPort = (): void => {
    this.#stopReading?.();
    this.destroy(new Error(PORT_CLOSED));
  };

  #failWithPort = (error: Error): void => {
    this.destroy(this.#explain(error));
  };

  /** A closing port first fails the write that is under way. */
  #explain(error: Error): Error {
    return this.#port.isOpen ? error : new Error(PORT_CLOSED);
  }

  /** The HTTP client has read a whole answer. */
  #forgetExchange = (): void => {
    this.#request = new MessageProgress();
    this.#answer = new MessageProgress(this.#request);
  };

  /** Settles once nothing that belongs to this connection can reach the next one. */
  async #finishExchange(): Promise<void> {
    const isUnderWay = this.#request.hasStarted && !(this.#request.isComplete && this.#answer.isComplete);
    if (!isUnderWay || !this.#port.isOpen) return;
    if (this.#request.isComplete) {
      await new Promise<void>(resolve => {
        this.#stopReading = resolve;
        this.setTimeout(this.#options.patience, resolve);
        this.#port.resume();
      });
      this.setTimeout(0);
      if (this.#answer.isComplete || !this.#port.isOpen) return;
    }
    await this.#options.resetLine();
  }
}
