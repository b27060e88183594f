/**
 * The one message form between the main process and the windows, and inside a window's store.
 * With `meta.shell` true the window sends the action on to the main process, also when it came from there:
 * that is how one main-process service reaches another one's handler.
 */
export interface Action {
  type: string;
  payload?: unknown;
  meta?: ActionMeta;
}

export interface ActionMeta {
  shell?: boolean;
  source?: string;
  /** Set while a list is on its way in parts, so that no message holds up the main process for long. */
  part?: ListPart;
  [key: string]: unknown;
}

export interface ListPart {
  index: number;
  count: number;
  /** Names the part from one list to the next. One without contents is as it was in the last whole list. */
  key: string;
}

/** Sends an action to one window; drops it once that window is gone. */
export type Dispatch = (action: Action) => void;

export type ShellMeta = { shell: true };

/** An action of one type, with the payload of that type; without one when it has none. */
export type ActionOf<Type extends string, Payload = undefined> = [Payload] extends [undefined]
  ? { type: Type; payload?: undefined; meta?: ActionMeta }
  : { type: Type; payload: Payload; meta?: ActionMeta };

/** An action that the window passes on to the main process. */
export type ShellActionOf<Type extends string, Payload = undefined> = ActionOf<Type, Payload> & {
  meta: ShellMeta;
};

/** An action that carries a list and tells why it was sent. */
export type ListActionOf<Type extends string, Payload, Source extends string> = ActionOf<Type, Payload> & {
  meta: { source: Source };
};
