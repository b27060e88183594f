import { type ReactElement, type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { RobotUpdateContext, type RobotUpdateStarter } from './robot-update-context.ts';
import { useRobotUpdateStarter } from './useRobotUpdateStarter.ts';

/** Robots are updated from here, whichever page is open. One for each window. */
export function RobotUpdateProvider({ children }: { children: ReactNode }): ReactElement {
  const starter = useRef<RobotUpdateStarter>(null);
  const [context] = useState<RobotUpdateStarter>(() => ({
    startUpdate: (...update) => starter.current?.startUpdate(...update),
  }));
  // A window that starts shows something before it gets ready for updates.
  const [isShown, setIsShown] = useState(false);
  useEffect(() => setIsShown(true), []);

  return (
    <RobotUpdateContext value={context}>
      {/* Before the pages: one that begins an update as soon as it opens finds it ready. */}
      {isShown && <Updater starterRef={starter} />}
      {children}
    </RobotUpdateContext>
  );
}

function Updater({ starterRef }: { starterRef: RefObject<RobotUpdateStarter | null> }): null {
  const starter = useRobotUpdateStarter();
  useEffect(() => {
    starterRef.current = starter;
  }, [starter, starterRef]);
  return null;
}
