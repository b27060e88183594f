/*
 * Switches between the list of labware, the details of one and the measuring of an offset,
 * according to the substep in the store.
 */
import type { ReactElement } from 'react';
import { useAppSelector } from '#core/store/hooks.ts';
import { selectCurrentSubstep } from '../../selectors.ts';
import { EditOffset } from '../edit-offset/EditOffset.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import { LPCLabwareDetails } from './LPCLabwareDetails.tsx';
import { LPCLabwareList } from './LPCLabwareList.tsx';

/** The labware of the protocol, one after another. */
export function HandleLabware(): ReactElement {
  const { runId } = useLPCWizard();
  const substep = useAppSelector(state => selectCurrentSubstep(state, runId));
  switch (substep) {
    // No substep yet counts as the list.
    case null:
    case 'handle-lw/list':
      return <LPCLabwareList />;
    case 'handle-lw/details':
      return <LPCLabwareDetails />;
    // Every other substep goes to EditOffset, which renders nothing for one it doesn't handle.
    default:
      return <EditOffset substep={substep} />;
  }
}
