import { Duplex } from 'node:stream';

/** What the HTTP client expects of a connection beyond a stream, for connections that don't go over a network. */
export abstract class SocketLike extends Duplex {
  /** Read by the HTTP client. */
  timeout = 0;
  #silenceTimer: NodeJS.Timeout | undefined;

  /** Tells when nothing has arrived for this long; zero ends the watch, and whom it names hears no more of it. */
  setTimeout(milliseconds: number, onTimeout?: () => void): this {
    if (onTimeout) this.off('timeout', onTimeout);
    if (onTimeout && milliseconds > 0) this.once('timeout', onTimeout);
    clearTimeout(this.#silenceTimer);
    this.timeout = milliseconds;
    this.#silenceTimer = milliseconds > 0 ? setTimeout(this.#announceTimeout, milliseconds) : undefined;
    return this;
  }

  protected noteArrival(): void {
    this.#silenceTimer?.refresh();
  }

  /** The HTTP client calls it after an answer that asks for the end of the connection. */
  destroySoon(): void {
    this.end();
  }

  setKeepAlive(): this {
    return this;
  }

  setNoDelay(): this {
    return this;
  }

  ref(): this {
    return this;
  }

  unref(): this {
    return this;
  }

  #announceTimeout = (): void => {
    console.error('socket timed out');
    this.emit('timeout');
  };
}
