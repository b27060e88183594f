/*
 * Shows a question with two radio buttons and a button to continue. The answer lives in the
 * parent: a choice is reported through onSelect and comes back as isYes.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '#renderer/wizards/frame/GenericWizardTile.tsx';

interface SimpleChoiceScreenProps {
  question: string;
  /**
   * One of the two buttons is always selected, so the user can continue without touching either.
   */
  isYes: boolean;
  onSelect: (isYes: boolean) => void;
  /**
   * Gets no answer passed along; the parent uses the one it already holds.
   */
  onContinue: () => void;
}

/** Asks for a yes or a no. */
export function SimpleChoiceScreen({
  question,
  isYes,
  onSelect,
  onContinue,
}: SimpleChoiceScreenProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  return (
    <GenericWizardTile
      header={question}
      bodyText={(['yes', 'no'] as const).map(choice => (
        <RadioButton
          key={choice}
          buttonLabel={t(choice)}
          buttonValue={choice}
          isSelected={isYes === (choice === 'yes')}
          onChange={() => onSelect(choice === 'yes')}
        />
      ))}
      proceedButtonText={t('shared:continue')}
      proceed={onContinue}
    />
  );
}
