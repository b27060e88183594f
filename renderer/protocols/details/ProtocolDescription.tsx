/*
 * Shows a text whole, or just its beginning with a button that switches between the two forms.
 */
import { type ReactElement, useState } from 'react';
import { BasicButton } from '#components/buttons/BasicButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * Measured in UTF-16 units, as length and slice do. A text of exactly 220 is shown whole and gets
 * no button; one of 221 loses its last unit and gets the dots and the button.
 */
const DESCRIPTION_PREVIEW_LENGTH = 220;

/** What the author says of the protocol; a long text is cut until the user wants to read it. */
export function ProtocolDescription({ description }: { description: string }): ReactElement {
  const { t } = useTranslation('protocol_details');
  const [isCollapsed, setIsCollapsed] = useState(true);
  const isLong = description.length > DESCRIPTION_PREVIEW_LENGTH;
  // Kept apart from isLong so that the button remains after expanding. If it depended on isCut, an
  // expanded text could not be collapsed again.
  const isCut = isLong && isCollapsed;

  return (
    <StyledText as="div" desktopStyle="bodyDefaultRegular" color={COLORS.grey60} overflowWrap="anywhere">
      {isCut ? `${description.slice(0, DESCRIPTION_PREVIEW_LENGTH)}... ` : `${description} `}
      {isLong && (
        <BasicButton underLine onClick={() => setIsCollapsed(!isCollapsed)}>
          {formatText(t(isCollapsed ? 'read_more' : 'read_less'), 'capitalize')}
        </BasicButton>
      )}
    </StyledText>
  );
}
