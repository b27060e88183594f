import type { ReactElement } from 'react';
import { Box } from '#components/primitives/Box.tsx';
import { COLORS } from '#components/styles/tokens.ts';

/** What a sleeping touchscreen shows. Whoever put it there watches for touches: it does nothing itself. */
export function SleepScreen({ label }: { label: string }): ReactElement {
  return (
    <Box role="button" aria-label={label} width="100vw" height="100vh" backgroundColor={COLORS.black90} />
  );
}
