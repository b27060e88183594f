/*
 * Lays out a wizard screen as a navigation bar above the content. It keeps no state: the caller
 * decides what the buttons do and when continuing is possible.
 */
import type { ReactElement, ReactNode } from 'react';
import type { SmallButtonProps } from '#components/touchscreen/SmallButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../touchscreen/chrome/ChildNavigation.tsx';
import styles from './wizard.module.css';

export interface WizardScreenFrameProps {
  title: string;
  /** The first screen has no way back. */
  onBack?: () => void;
  /**
   * Called on the button in the bar. The frame doesn't move the wizard itself, so the caller has
   * to.
   */
  onContinue: () => void;
  isContinueDisabled?: boolean;
  /** Beside the button that continues. */
  secondaryButtonProps: SmallButtonProps;
  /**
   * Takes the place of the default screen class and isn't added to it, so a caller's class has to
   * bring the whole layout.
   */
  className?: string;
  children: ReactNode;
}

/** What the screens of the wizard have in common. */
export function WizardScreen({
  title,
  onBack,
  onContinue,
  isContinueDisabled = false,
  secondaryButtonProps,
  className = styles.screen,
  children,
}: WizardScreenFrameProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <>
      <ChildNavigation
        header={title}
        top="0.75rem"
        onClickBack={onBack}
        buttonText={formatText(t('continue'), 'capitalize')}
        onClickButton={onContinue}
        buttonIsDisabled={isContinueDisabled}
        secondaryButtonProps={secondaryButtonProps}
      />
      <div className={className}>{children}</div>
    </>
  );
}
