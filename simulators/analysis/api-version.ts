/** The highest level of the Python API that simulated robots and their analysis understand. */
export const NEWEST_API_VERSION: [major: number, minor: number] = [2, 31];
