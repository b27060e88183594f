import type { ReactElement } from 'react';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useIsRobotConnectable, useIsZevo } from '#core/robots/hooks.ts';
import { useEndOfLeftRun } from '#core/runs/left-runs.ts';
import { EstopTakeover } from '../devices/takeovers/EstopTakeover.tsx';
import { IncompatibleModuleTakeover } from '../devices/takeovers/IncompatibleModuleTakeover.tsx';

/** What must be seen to before a robot can be used. */
export function RobotTakeovers({ robotName }: { robotName: string }): ReactElement {
  return (
    <ApiHostProvider robotName={robotName}>
      <ZevoOnlyRobotControlTakeover robotName={robotName} />
      <AllRobotsRobotControlTakeover robotName={robotName} />
    </ApiHostProvider>
  );
}

/**
 * The older robot has no emergency stop. One that has been switched off after its stop must not keep the user from all
 * the others.
 */
function ZevoOnlyRobotControlTakeover({ robotName }: { robotName: string }): ReactElement | null {
  const isZevo = useIsZevo(robotName);
  const isConnectable = useIsRobotConnectable(robotName);
  return isZevo && isConnectable ? <EstopTakeover robotName={robotName} /> : null;
}

function AllRobotsRobotControlTakeover({ robotName }: { robotName: string }): ReactElement {
  useEndOfLeftRun();
  return <IncompatibleModuleTakeover robotName={robotName} isOnDevice={false} />;
}
