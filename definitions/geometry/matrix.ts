/** Rows of numbers. Transforms are 4 × 4 and act on the column [x, y, z, 1]. */
export type Matrix = readonly (readonly number[])[];

export const IDENTITY_MATRIX: Matrix = [
  [1, 0, 0, 0],
  [0, 1, 0, 0],
  [0, 0, 1, 0],
  [0, 0, 0, 1],
];

export function multiplyMatrices(a: Matrix, b: Matrix): number[][] {
  const columns = (b[0] ?? []).map((_, column) => b.map(row => row[column]!));
  return a.map(row => columns.map(column => row.reduce((sum, value, k) => sum + value * column[k]!, 0)));
}
