/*
 * Shows a turning spinner above a heading in a modal. It takes no props, keeps no state and gives
 * the modal neither a button nor a handler for clicks outside, so it stays until the component
 * that renders it takes it away.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Covers the page while the robot stops a run. */
export function CancelingRunModal(): ReactElement {
  const { t } = useTranslation('run_details');
  return (
    <OddModal>
      <LayoutBox flexDirection="column" alignItems="center" gap="2rem" padding="2rem">
        <Icon name="qm-spinner" size="3.75rem" spin aria-label="CancelingRunModal_icon" />
        <StyledText as="h2" oddStyle="level4HeaderBold">
          {formatText(t('canceling_run_dot'), 'capitalize')}
        </StyledText>
      </LayoutBox>
    </OddModal>
  );
}
