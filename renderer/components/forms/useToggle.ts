/*
 * Holds a boolean and flips it from its latest state, so two calls in one event cancel each other
 * out.
 */
import { useState } from 'react';

export function useToggle(initialValue = false): [boolean, () => void] {
  const [value, setValue] = useState(initialValue);
  return [value, () => setValue(current => !current)];
}
