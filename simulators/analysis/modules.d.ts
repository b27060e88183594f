/**
 * Tells TypeScript that Python and CSV files imported raw are strings.
 */
declare module '*.py?raw' {
  const source: string;
  export default source;
}

declare module '*.csv?raw' {
  const content: string;
  export default content;
}
