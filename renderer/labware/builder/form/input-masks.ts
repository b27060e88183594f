/** Gives the text that a field takes on when the user types another one: that text, or the one before. */
export type InputMask = (previous: string, typed: string) => string;

const accept =
  (pattern: RegExp): InputMask =>
  (previous, typed) =>
    pattern.test(typed) ? typed : previous;

/** In mm or µL. A dropped decimal comma would make 125 of "12,5". */
export const maskToDecimal: InputMask = (previous, typed) =>
  accept(/^\d*\.?\d{0,2}$/)(previous, typed.replace(',', '.'));
export const maskToInteger: InputMask = accept(/^\d*$/);
export const maskLoadName: InputMask = (previous, typed) =>
  accept(/^[a-z0-9._]*$/)(previous, typed.toLowerCase());
