/*
 * Offers the default tip racks of the chosen pipette and stores the one picked. A rack stored
 * earlier starts out selected, so a user who comes back can continue at once.
 */
import { type ReactElement, useState } from 'react';
import { LABWARE_BLOCKLIST } from '#definitions/labware/load-name-lists.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

export function SelectTipRack({
  state,
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const [tipRack, setTipRack] = useState(state.tipRack);
  const definitions = getAllDefinitions(LABWARE_BLOCKLIST);
  // The pipette lists racks by URI. One without a definition becomes an empty array, which flatMap
  // drops, so it is not offered; without a pipette the list is empty.
  const racks = (state.pipette?.liquids.default.defaultTipracks ?? []).flatMap(uri => definitions[uri] ?? []);
  return (
    <ChoiceScreen
      title={t('select_tip_rack')}
      choices={racks.map(value => ({
        value,
        label: value.metadata.displayName,
        isSelected: tipRack !== undefined && getLabwareDefURI(value) === getLabwareDefURI(tipRack),
      }))}
      onChoose={setTipRack}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        tipRack &&
        (() => {
          // The whole definition is stored, not its URI, which is why the marks above compare URIs
          // taken from both sides.
          dispatch({ type: 'SELECT_TIP_RACK', tipRack });
          onNext();
        })
      }
    />
  );
}
