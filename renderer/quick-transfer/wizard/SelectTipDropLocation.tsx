/*
 * Asks where used tips go: into a disposal place found in the deck configuration, or back into the
 * chosen tip rack. The pick is held locally as either a fixture object or a rack URI, and is
 * dispatched when the user continues.
 */
import { type ReactElement, useState } from 'react';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getDisposalText } from '../model/disposal-text.ts';
import { getDisposals } from '../model/disposals.ts';
import type { DropTipLocation, WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

export function SelectTipDropLocation({
  state: { tipRack },
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Until the query has data the deck counts as empty.
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  const [location, setLocation] = useState<DropTipLocation>();
  // Reduces both kinds of location to one string. Fixtures are then matched by cutout and not by
  // object identity, so the mark stays when a later render brings new objects for them.
  const chosenPlace = typeof location === 'object' ? location.cutoutId : location;
  const fixtures = getDisposals(deckConfig).map(fixture => ({
    value: fixture as DropTipLocation,
    label: getDisposalText(fixture, t),
    isSelected: fixture.cutoutId === chosenPlace,
  }));
  // Stays undefined without a tip rack, which leaves that choice out of the list.
  const rackUri = tipRack && getLabwareDefURI(tipRack);
  return (
    <ChoiceScreen
      title={t('select_tip_drop_location')}
      choices={
        rackUri
          ? [...fixtures, { value: rackUri, label: t('tip_rack'), isSelected: rackUri === chosenPlace }]
          : fixtures
      }
      onChoose={setLocation}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        location === undefined
          ? undefined
          : () => {
              dispatch({ type: 'SET_DROP_TIP_LOCATION', location });
              onNext();
            }
      }
    />
  );
}
