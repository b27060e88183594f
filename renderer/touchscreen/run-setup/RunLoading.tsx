import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { ProtocolSetupFullSkeleton } from '../shared/setup-skeletons.tsx';
import { ProtocolSetupLoadingTimeoutModal } from './ProtocolSetupLoadingTimeoutModal.tsx';

/** Stands on the screen until a run that was just asked for is there. */
export function RunLoading(): ReactElement {
  const navigate = useNavigate();
  return (
    <>
      <ProtocolSetupFullSkeleton />
      <ProtocolSetupLoadingTimeoutModal onReturnToDashboard={() => void navigate('/dashboard')} />
    </>
  );
}
