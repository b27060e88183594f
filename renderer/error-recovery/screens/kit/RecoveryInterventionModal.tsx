/*
 * Renders the recovery window into a portal, outside the place where its parent stands in the
 * page. The header props pass through to `InterventionModalMolecule`, and the content gets a frame
 * whose class follows `desktopType`.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { getModalPortalEl, getTopPortalEl } from '#core/frame/portals.tsx';
import {
  InterventionModalMolecule,
  type InterventionModalMoleculeProps,
} from '#renderer/runs/interventions/kit/InterventionModalMolecule.tsx';
import styles from './recovery-kit.module.css';

export type RecoveryDesktopType = 'desktop-small' | 'desktop-large';

/**
 * `type` and `iconSize` are taken out because the window sets them itself, after the spread of the
 * other header props.
 */
export interface RecoveryInterventionModalProps
  extends Omit<InterventionModalMoleculeProps, 'type' | 'iconSize'> {
  desktopType: RecoveryDesktopType;
  isOnDevice: boolean;
}

/** The window in which error recovery takes place. */
export function RecoveryInterventionModal({
  desktopType,
  isOnDevice,
  children,
  ...header
}: RecoveryInterventionModalProps): ReactElement {
  // `isOnDevice` decides two things together: the top portal with a 28px icon on the device, the
  // modal portal with a 16px icon elsewhere.
  return createPortal(
    <InterventionModalMolecule {...header} type="error" iconSize={isOnDevice ? '28px' : '16px'}>
      <div className={clsx(styles.frame, styles[desktopType])}>{children}</div>
    </InterventionModalMolecule>,
    isOnDevice ? getTopPortalEl() : getModalPortalEl(),
  );
}
