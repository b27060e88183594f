/**
 * Gives one exported constant the type of a text.
 */
export declare const b: string;
