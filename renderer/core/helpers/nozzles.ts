/** How many nozzles of a column pick up tips, by the nozzle that the layout begins with. */
export const PARTIAL_COLUMN_NOZZLE_COUNTS: Readonly<Record<string, number>> = {
  G1: 2,
  F1: 3,
  E1: 4,
  D1: 5,
  C1: 6,
  B1: 7,
};

export interface NozzleUse {
  channel: number;
  activeNozzleCount: number;
}

/** Whether a pipette uses only some of its nozzles. */
export function isPartialTipConfig({ channel, activeNozzleCount }: NozzleUse): boolean {
  return (channel === 8 || channel === 96) && activeNozzleCount !== channel;
}
