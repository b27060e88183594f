/*
 * Tells the desktop user that an offset was measured and waits for the continue button, which is
 * what confirms the position. The wording depends on whether the place is the default one and, if
 * not, on whether a module stands beneath the labware.
 */
import type { ReactElement } from 'react';
import { useAppSelector } from '#core/store/hooks.ts';
import type { OffsetLocationDetails } from '#core/store/position-check/state.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { selectMostRecentVectorForSelection, selectSelectedLabwareDisplayName } from '../../selectors.ts';
import { LPCContentContainer } from '../LPCContentContainer.tsx';
import { Success } from '../steps.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import { usePlaceTexts } from './place.ts';

export function DesktopOffsetSuccess({
  location,
  confirmPosition,
}: {
  location: OffsetLocationDetails;
  confirmPosition: () => void;
}): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId } = useLPCWizard();
  const { slot } = usePlaceTexts(location);
  const labware = useAppSelector(state => selectSelectedLabwareDisplayName(state, runId));
  // Read before confirmPosition has run, so null means that no earlier offset existed and the text
  // says "added" instead of "updated".
  const isNew = useAppSelector(state => selectMostRecentVectorForSelection(state, runId)) === null;

  function getText(): string {
    if (location.kind === 'default') {
      return t(isNew ? 'labware_default_offset_added' : 'labware_default_offset_updated', { labware });
    }
    // Past the return above, the location is a specific one. Its text names the slot, and the
    // module as well if there is one; it does not distinguish new from updated offsets.
    const { closestBeneathModuleModel: model } = location;
    return model
      ? t('slot_in_module_applied_location_offset_updated', { slot, module: getModuleDisplayName(model) })
      : t('slot_applied_location_offset_updated', { slot });
  }
  return (
    <LPCContentContainer button={{ text: t('continue'), onClick: confirmPosition }}>
      <Success text={getText()} />
    </LPCContentContainer>
  );
}
