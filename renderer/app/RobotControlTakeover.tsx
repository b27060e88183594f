import { type ReactElement, Suspense } from 'react';
import { useMatch } from 'react-router';
import { lazyPage } from '#core/frame/lazy-page.ts';

const RobotTakeovers = lazyPage<'RobotTakeovers', { robotName: string }>(
  () => import('./RobotTakeovers.tsx'),
  'RobotTakeovers',
);

/** Watches the robot whose pages are open, for what must be seen to before it can be used. */
export function RobotControlTakeover(): ReactElement | null {
  const robotName = useMatch('/devices/:robotName/*')?.params.robotName;
  if (!robotName) return null;
  return (
    <Suspense>
      <RobotTakeovers key={robotName} robotName={robotName} />
    </Suspense>
  );
}
