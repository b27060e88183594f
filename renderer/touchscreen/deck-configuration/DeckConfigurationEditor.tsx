/*
 * Shows the deck configuration and lets the user add or remove fixtures on the touchscreen. The
 * configuration comes from a query, while the changes go through the callbacks of the editing
 * hook, so this component keeps no draft of its own. Its only state is whether the help is open.
 */
import { type ReactElement, useState } from 'react';
import { useNavigate } from 'react-router';
import { DeckConfigurator } from '#components/deck-configurator/DeckConfigurator.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { DeckFixtureSetupInstructionsModal } from '#renderer/devices/deck-configuration/DeckFixtureSetupInstructionsModal.tsx';
import { useDeckConfigurationEditingTools } from '#renderer/devices/deck-configuration/useDeckConfigurationEditingTools.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';

/** Changes what stands in the robot's deck. Each change is written at once: saving only leaves the page. */
export function DeckConfigurationEditor(): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'devices_landing', 'shared']);
  const navigate = useNavigate();
  // Until the query has data the configurator gets an empty list, not undefined.
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  // The hook hands back its modal as something to render. It has to stay in the output below, or
  // the hook would have no place to show it when a fixture is being added.
  const { addFixtureToCutout, removeFixtureFromCutout, addFixtureModal } =
    useDeckConfigurationEditingTools(true);
  const [isHelpShown, setIsHelpShown] = useState(false);
  return (
    <>
      <ChildNavigation
        header={t('devices_landing:deck_configuration')}
        buttonText={t('shared:save')}
        onClickButton={() => navigate(-1)}
        secondaryButtonProps={{
          buttonText: formatText(t('setup_instructions'), 'titleCase'),
          buttonType: 'tertiaryLowLight',
          iconName: 'information',
          iconPlacement: 'startIcon',
          // The instructions lie over the editor, which stays mounted beneath them, so closing
          // them leads back to the same deck.
          onClick: () => setIsHelpShown(true),
        }}
      />
      <LayoutBox justifyContent="center" padding="7.75rem 2.5rem 0">
        <DeckConfigurator
          deckConfig={deckConfig}
          handleClickAdd={addFixtureToCutout}
          handleClickRemove={removeFixtureFromCutout}
        />
      </LayoutBox>
      {addFixtureModal}
      {isHelpShown && <DeckFixtureSetupInstructionsModal isOnDevice onClose={() => setIsHelpShown(false)} />}
    </>
  );
}
