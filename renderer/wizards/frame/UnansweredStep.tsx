import type { ReactElement, ReactNode } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { Silence } from '../run/useSilence.ts';
import { SimpleWizardBody } from './SimpleWizardBody.tsx';
import { WizardButton } from './WizardButton.tsx';

/** In place of a step that the robot has not answered. Trying again leads back to it. */
export function UnansweredStep({
  silence: { error, tryAgain },
  describe = text => text,
}: {
  silence: Silence;
  /** Adds what the user must know before they leave. */
  describe?: (text: string) => ReactNode;
}): ReactElement {
  const { t } = useTranslation('shared');
  const text = useFailureText()(error);
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.yellow50}
      header={t('connection_lost')}
      subHeader={describe(text ?? '')}
    >
      <WizardButton text={t('try_again')} onClick={tryAgain} />
    </SimpleWizardBody>
  );
}
