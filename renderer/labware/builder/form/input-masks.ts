/** Gives the text that a field takes on when the user types another one: that text, or the one before. */
export type InputMask = (previous: string, typed: string) => string;

export const maskLoadName: InputMask = (previous, typed) => {
  const name = typed.toLowerCase();
  return /^[a-z0-9._]*$/.test(name) ? name : previous;
};
