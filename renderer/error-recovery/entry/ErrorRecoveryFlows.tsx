import type { ReactElement } from 'react';
import { ErrorRecoveryWizard } from './ErrorRecoveryWizard.tsx';
import { RecoverySplash } from './RecoverySplash.tsx';
import { RecoveryTakeover } from './RecoveryTakeover.tsx';
import { type ErrorRecoveryProps, useErrorRecovery } from './useErrorRecovery.ts';

/** What a page shows while `useErrorRecoveryFlows` says that its run awaits recovery. */
export function ErrorRecoveryFlows(props: ErrorRecoveryProps): ReactElement {
  // A run may fail again before the page has heard that it went on.
  return <Recovery key={props.failedCommand.id} {...props} />;
}

function Recovery(props: ErrorRecoveryProps): ReactElement {
  const recovery = useErrorRecovery(props);
  const { isWizardOpen, routeProps, foreignIntent } = recovery;
  // The touchscreen's fills the page, below the dialogs.
  const isSplashShown = routeProps.isOnDevice || (!isWizardOpen && foreignIntent === null);
  return (
    <>
      {isSplashShown && <RecoverySplash {...recovery} />}
      {foreignIntent !== null && <RecoveryTakeover {...recovery} intent={foreignIntent} />}
      {isWizardOpen && <ErrorRecoveryWizard {...routeProps} />}
    </>
  );
}
