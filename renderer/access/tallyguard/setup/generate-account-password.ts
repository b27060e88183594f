/** Letters that nobody takes for one another, also not in handwriting. */
const LETTERS = 'abcdefghjkpqstwxyz';
const GROUPS = 4;
const GROUP_LENGTH = 3;

/** Such as "cat-web-dog-fax": easy to write down, hard to guess. */
export function generateAccountPassword(): string {
  const groups = Array.from({ length: GROUPS }, () =>
    Array.from({ length: GROUP_LENGTH }, drawLetter).join(''),
  );
  return groups.join('-');
}

function drawLetter(): string {
  // Drawn again rather than wrapped around, which would favour the first letters.
  while (true) {
    const [byte = 0] = crypto.getRandomValues(new Uint8Array(1));
    const letter = LETTERS[byte];
    if (letter !== undefined) return letter;
  }
}
