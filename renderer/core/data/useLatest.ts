import { type RefObject, useInsertionEffect, useRef } from 'react';

/** Holds what a component was last drawn with, for functions that outlive the drawing. */
export function useLatest<Value>(value: Value): Readonly<RefObject<Value>> {
  const latest = useRef(value);
  useInsertionEffect(() => {
    latest.current = value;
  });
  return latest;
}
