import { describeLab } from './robot/lab.ts';

const MOST_LABS = 20;

export interface LabPlace {
  number: number;
  /** One for each robot, as far as this computer has them. */
  addresses: string[];
  /** Further robots are called "Marigold2" and so on. */
  rename(robotName: string): string;
}

/** Everybody who works on this computer gets a lab of their own: tries the places until one is free. */
export async function startInFreeLab<Started>(
  start: (place: LabPlace) => Promise<Started>,
): Promise<Started> {
  const size = describeLab().length;
  for (let number = 1; number <= MOST_LABS; number++) {
    const rename = (name: string) => (number === 1 ? name : `${name}${number}`);
    const addresses = Array.from(
      { length: size },
      (_, index) => `127.0.0.${2 + (number - 1) * size + index}`,
    );
    try {
      return await start({ number, addresses, rename });
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      // Some systems have no loopback address but the first.
      if (code === 'EADDRNOTAVAIL') return start({ number, addresses: ['127.0.0.1'], rename });
      if (code !== 'EADDRINUSE') throw error;
    }
  }
  throw new Error('There are too many simulated robots on this computer already.');
}
