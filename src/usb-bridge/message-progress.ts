/**
 * Follows the bytes of one HTTP message to its end. On a network an answer that nobody wants any more is dropped with
 * its connection; on a serial line the rest of it still arrives and must not be taken for the next answer.
 */
export class MessageProgress {
  hasStarted = false;
  isComplete = false;
  /** Of a request the one that names its method. */
  firstLine = '';
  readonly #parts: ReturnType<typeof partsOfMessage>;
  #awaited: 'line' | number | undefined;
  #line = '';

  /** An answer takes the request that it belongs to. */
  constructor(request?: MessageProgress) {
    this.#parts = partsOfMessage(() => request?.firstLine.startsWith('HEAD ') ?? false);
    this.#awaited = this.#parts.next().value;
  }

  add(chunk: Buffer): void {
    this.hasStarted = true;
    let position = 0;
    while (position < chunk.length && !this.isComplete) {
      if (this.#awaited === 'line') {
        const lineEnd = chunk.indexOf('\n', position);
        this.#line += chunk.toString('latin1', position, lineEnd === -1 ? undefined : lineEnd);
        if (lineEnd === -1) return;
        position = lineEnd + 1;
        this.#goOn();
      } else {
        const count = Math.min(this.#awaited as number, chunk.length - position);
        position += count;
        this.#awaited = (this.#awaited as number) - count;
        if (this.#awaited === 0) this.#goOn();
      }
    }
  }

  #goOn(): void {
    this.firstLine ||= this.#line;
    const { value, done = false } = this.#parts.next(this.#line.trimEnd());
    this.#awaited = value;
    this.isComplete = done;
    this.#line = '';
  }
}

/** What a message consists of: lines, whose text is handed back, and counted bytes. */
function* partsOfMessage(isForHead: () => boolean): Generator<'line' | number, undefined, string> {
  let head: string;
  do {
    head = yield 'line';
    for (let line = yield 'line'; line !== ''; line = yield 'line') head += `\n${line}`;
  } while (/^HTTP\/\S+ 1\d\d/.test(head));

  const isAnswer = head.startsWith('HTTP/');
  // It tells the length of a body that it doesn't bring.
  if (isAnswer && isForHead()) return;
  const length = head.match(/^content-length: *(\d+)/im)?.[1];
  if (/^transfer-encoding:.*chunked/im.test(head)) {
    for (let size = Number.NaN; size !== 0; ) {
      size = Number.parseInt(yield 'line', 16);
      // The line end after the bytes belongs to them.
      if (size !== 0) yield size + 2;
    }
    while ((yield 'line') !== '');
  } else if (length !== undefined) {
    if (Number(length) > 0) yield Number(length);
  } else if (isAnswer && !/^HTTP\/\S+ (204|304)/.test(head)) {
    // It would end with the connection, and this one stays.
    yield Number.POSITIVE_INFINITY;
  }
}
