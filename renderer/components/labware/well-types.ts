import type { MouseEvent } from 'react';

/** Colours by well name. */
export type WellFill = Readonly<Record<string, string>>;

/** A set of wells: only the names count. */
export type WellGroup = Readonly<Record<string, null>>;

export interface WellMouseEvent {
  wellName: string;
  event: MouseEvent;
}

export type OnWellMouseEvent = (event: WellMouseEvent) => void;
