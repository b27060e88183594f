/*
 * Opens the wizard with a picture of the deck that marks the slots for tip rack, source and
 * destination. Nothing is chosen or stored here: the robot's deck configuration is drawn with
 * three labels added, and continuing goes straight to the next screen. As the first screen it
 * takes no way back.
 */
import type { ReactElement } from 'react';
import { DeckConfigurator } from '#components/deck-configurator/DeckConfigurator.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { WizardScreen } from './WizardScreen.tsx';
import styles from './wizard.module.css';

/**
 * Stands in for adding and removing fixtures, as the deck is only shown here; the list of editable
 * cutouts is empty too.
 */
const doNothing = () => {};

/** Shows where tips and labware must stand. */
export function CreateNewTransfer({
  onNext,
  exitButtonProps,
}: Pick<WizardScreenProps, 'onNext' | 'exitButtonProps'>): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Until the query has data the list is empty, so the explanation doesn't wait for the robot.
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  return (
    <WizardScreen
      title={t('create_new_transfer')}
      onContinue={onNext}
      secondaryButtonProps={exitButtonProps}
      className={styles.introduction}
    >
      <div className={styles.explanation}>
        {t.rich('use_deck_slots', { block: <StyledText oddStyle="level4HeaderRegular" /> })}
      </div>
      <DeckConfigurator
        deckConfig={deckConfig}
        editableCutoutIds={[]}
        handleClickAdd={doNothing}
        handleClickRemove={doNothing}
        additionalStaticFixtures={[
          { location: 'cutoutB2', label: t('tip_rack') },
          { location: 'cutoutC2', label: t('source') },
          { location: 'cutoutD2', label: t('destination') },
        ]}
      />
    </WizardScreen>
  );
}
