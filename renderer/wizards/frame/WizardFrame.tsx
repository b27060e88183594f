import { type MouseEvent, type ReactElement, type ReactNode, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { ModalShell, type ModalShellProps } from '#components/overlays/ModalShell.tsx';
import { createDoubleClickDetector } from '#components/pointer/double-click.ts';
import { WizardHeader, type WizardHeaderProps } from '#components/status/WizardHeader.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';

export interface WizardFrameProps extends WizardHeaderProps, Pick<ModalShellProps, 'height' | 'minHeight'> {
  children: ReactNode;
}

/**
 * What every wizard stands in, above the whole window: its title, the steps and the way out. `height` and `minHeight`
 * are for the desktop: on the touchscreen all wizards fill the same panel.
 */
export function WizardFrame({ children, height, minHeight, ...header }: WizardFrameProps): ReactElement {
  const isOnDevice = useAppSelector(getIsOnDevice);
  const dropSecondClick = useDoubleClickGuard(header.currentStep);
  const size = isOnDevice ? { width: '62rem', height: '35.5rem' } : { width: '47rem', height, minHeight };
  return createPortal(
    <ModalShell {...size} header={<WizardHeader {...header} />} onClickCapture={dropSecondClick}>
      {children}
    </ModalShell>,
    getTopPortalEl(),
  );
}

/** A double click takes one step. Its second half would fall on what the first has brought, and the robot may move. */
function useDoubleClickGuard(currentStep: number | null | undefined): (event: MouseEvent) => void {
  const [isSecondHalf] = useState(createDoubleClickDetector);
  const firstClick = useRef<{ control: Element; currentStep: typeof currentStep } | null>(null);
  return event => {
    const target = event.target as Element;
    const control = target.closest('button, label') ?? target;
    const first = firstClick.current;
    if (!isSecondHalf(event)) firstClick.current = { control, currentStep };
    else if (first?.control !== control || first.currentStep !== currentStep) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
}
