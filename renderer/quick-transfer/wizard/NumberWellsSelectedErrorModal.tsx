/*
 * Explains the rule on the number of selected wells in a modal that a portal lifts out of the
 * screen that opened it. It has no state of its own: the caller decides whether it is rendered and
 * supplies the count and the unit names for the text.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface NumberWellsSelectedErrorModalProps {
  /**
   * Called with false only; showing the modal is the caller's part.
   */
  setShowNumberWellsSelectedErrorModal: (isShown: boolean) => void;
  /** How many wells the liquid comes from. */
  wellCount: number;
  /**
   * Both unit names must come translated, as they go into the text unchanged.
   */
  selectionUnit: string;
  selectionUnits: string;
}

export function NumberWellsSelectedErrorModal({
  setShowNumberWellsSelectedErrorModal,
  ...counted
}: NumberWellsSelectedErrorModalProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  return createPortal(
    <OddModal
      header={{
        title: t('well_selection'),
        iconName: 'information',
        iconColor: COLORS.black90,
        hasExitIcon: true,
      }}
      onOutsideClick={() => setShowNumberWellsSelectedErrorModal(false)}
    >
      <StyledText oddStyle="bodyTextRegular">
        {t('number_wells_selected_error_learn_more', counted)}
      </StyledText>
    </OddModal>,
    getTopPortalEl(),
  );
}
