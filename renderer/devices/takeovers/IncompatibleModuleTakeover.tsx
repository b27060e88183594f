import type { ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { getModalPortalEl, getTopPortalEl } from '#core/frame/portals.tsx';
import { IncompatibleModuleDesktopModalBody } from './IncompatibleModuleDesktopModalBody.tsx';
import { IncompatibleModuleODDModalBody } from './IncompatibleModuleODDModalBody.tsx';
import { useIncompatibleModules } from './useIncompatibleModules.ts';

const INCOMPATIBLE_MODULES_POLL_MS = 5000;

export interface IncompatibleModuleTakeoverProps {
  /** On the robot's own touchscreen it covers the whole screen, on the desktop the page. */
  isOnDevice: boolean;
  robotName?: string;
}

/** Asks for modules to be unplugged that don't work with the robot around it. */
export function IncompatibleModuleTakeover({
  isOnDevice,
  robotName = '',
}: IncompatibleModuleTakeoverProps): ReactPortal | null {
  const modules = useIncompatibleModules({ refetchInterval: INCOMPATIBLE_MODULES_POLL_MS });
  if (modules.length === 0) return null;
  return isOnDevice
    ? createPortal(<IncompatibleModuleODDModalBody modules={modules} />, getTopPortalEl())
    : createPortal(
        <IncompatibleModuleDesktopModalBody modules={modules} robotName={robotName} />,
        getModalPortalEl(),
      );
}
