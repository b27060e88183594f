/*
 * Chooses the screen for the current substep of measuring one offset and holds the action shared
 * by the checking and success screens. The selected labware, its location and the active pipette
 * are read from the store for the current run and handed on as one bundle of props. The preparing
 * screen has its own handler, while the other two receive confirmPosition, which reads the
 * position, stores it, cleans up and then advances.
 */
import type { ReactElement } from 'react';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { proceedHandleLwSubstep, setFinalPosition } from '#core/store/position-check/reducer.ts';
import { HANDLE_LABWARE_SUBSTEPS, type HandleLabwareSubstep } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  selectActivePipette,
  selectMostRecentVectorForSelection,
  selectSelectedLabware,
} from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';
import { CheckLabware } from './CheckLabware.tsx';
import { DesktopOffsetSuccess } from './DesktopOffsetSuccess.tsx';
import { PrepareLabware } from './PrepareLabware.tsx';

/** Measures one offset: the labware is placed, then the probe is moved to its first well. */
export function EditOffset({ substep }: { substep: HandleLabwareSubstep }): ReactElement | null {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, isOnDevice, commandUtils } = useLPCWizard();
  const selected = useAppSelector(state => selectSelectedLabware(state, runId));
  const pipette = useAppSelector(state => selectActivePipette(state, runId));
  const hasVector = useAppSelector(state => selectMostRecentVectorForSelection(state, runId)) !== null;
  const location = selected?.offsetLocationDetails;
  // Stays below the hooks, since React needs the same hooks in the same order on every render.
  if (!selected || !location || pipette === null) return null;

  const confirmPosition = () =>
    void commandUtils.whileMoving(async () => {
      // The position is stored before the cleanup is awaited, and the substep advances after the
      // cleanup has resolved. If an awaited call rejects, the lines after it don't run.
      const position = await commandUtils.handleConfirmLwFinalPosition(location, pipette);
      dispatch(setFinalPosition(runId, isOnDevice, { labwareUri: selected.uri, location, position }));
      await commandUtils.handlePostConfirmCleanup();
      dispatch(proceedHandleLwSubstep(runId, false));
    });

  // An earlier vector changes the wording for a default offset alone: with one it is adjusted,
  // without one it is added.
  const header =
    location.kind === 'location-specific'
      ? t('adjust_applied_location_offset')
      : t(hasVector ? 'adjust_default_labware_offset' : 'add_default_labware_offset');
  const place = { labwareUri: selected.uri, location, pipette };
  switch (substep) {
    case HANDLE_LABWARE_SUBSTEPS.EDIT_OFFSET_PREP_LW:
      return <PrepareLabware header={header} {...place} />;
    case HANDLE_LABWARE_SUBSTEPS.EDIT_OFFSET_CHECK_LW:
      return <CheckLabware header={header} {...place} confirmPosition={confirmPosition} />;
    case HANDLE_LABWARE_SUBSTEPS.EDIT_OFFSET_SUCCESS:
      return <DesktopOffsetSuccess location={location} confirmPosition={confirmPosition} />;
    default:
      return null;
  }
}
