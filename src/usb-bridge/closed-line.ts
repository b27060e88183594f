import { Agent } from 'node:http';
import { SocketLike } from './socket-like.ts';

const LINE_CLOSED = 'Underlying USB port is closed';

/**
 * A connection that fails as soon as a request has it. The agent's own way of failing, an error instead of a
 * connection, leaves all but the first of the waiting requests without an answer.
 */
export class FailedConnection extends SocketLike {
  constructor(message = LINE_CLOSED) {
    super();
    this.on('error', () => undefined);
    setImmediate(() => this.destroy(new Error(message)));
  }

  override _read(): void {}

  override _write(): void {}
}

class ClosedLineAgent extends Agent {
  override createConnection(): FailedConnection {
    return new FailedConnection();
  }
}

/** Fails every request to the robot on the USB cable while there is no cable. */
export const closedLineAgent = new ClosedLineAgent();
