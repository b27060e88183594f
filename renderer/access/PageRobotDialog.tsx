import { type ReactElement, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useAccessControlRobotName } from '#core/access/logins.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';

export interface PageRobotDialogProps {
  /** Called when the user has left the robot's pages, and at once outside of them. */
  onLeft: () => void;
  children: (robotName: string) => ReactNode;
}

/** Surrounds a dialog, opened by a function, about the robot whose page the user sees. */
export function PageRobotDialog({ onLeft, children }: PageRobotDialogProps): ReactElement | null {
  const pageRobotName = useAccessControlRobotName();
  const [robotName] = useState(pageRobotName);
  const isLeft = robotName === null || robotName !== pageRobotName;

  const close = useEffectEvent(() => onLeft());
  useEffect(() => {
    if (isLeft) close();
  }, [isLeft]);

  return isLeft ? null : <ApiHostProvider robotName={robotName}>{children(robotName)}</ApiHostProvider>;
}
