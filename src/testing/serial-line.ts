import { Duplex } from 'node:stream';

class CableEnd extends Duplex {
  other!: CableEnd;
  #goOn: (() => void) | undefined;

  override _read(): void {
    const goOn = this.#goOn;
    this.#goOn = undefined;
    goOn?.();
  }

  override _write(chunk: Buffer, _encoding: BufferEncoding, onWritten: () => void): void {
    // Nobody reads on after nothing, which is what the end of an answer writes.
    if (chunk.length === 0) onWritten();
    else this.other.#goOn = onWritten;
    this.other.push(chunk);
  }

  setTimeout(): void {}

  /** A robot can't end a connection that is a cable. */
  destroySoon(): void {}
}

/** The application's end of a serial cable. */
export class TestSerialLine extends CableEnd {
  isOpen = false;
  readonly #plugIn: (robotEnd: Duplex) => void;

  /** Each time the line is opened the robot is handed its own end. */
  constructor(plugIn: (robotEnd: Duplex) => void) {
    super();
    this.#plugIn = plugIn;
  }

  open(onOpen: (error: Error | null) => void): void {
    this.isOpen = true;
    this.other = new CableEnd();
    this.other.other = this;
    this.#plugIn(this.other);
    setImmediate(onOpen, null);
  }

  /** Also what happens when somebody pulls the cable. */
  close(onClose?: (error: Error | null) => void): void {
    this.isOpen = false;
    this.other.destroy();
    setImmediate(() => {
      this.emit('close');
      onClose?.(null);
    });
  }
}
