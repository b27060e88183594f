import type { ReactElement, ReactNode } from 'react';
import { Chip, type ChipType } from '#components/choices/Chip.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';

/** What belongs to one part of a module, such as its lid. */
export function StatusGroup({ title, children }: { title?: string; children: ReactNode }): ReactElement {
  return (
    <LayoutBox flexDirection="column" alignItems="flex-start" gap="0.25rem">
      {title && (
        <StyledText as="p" desktopStyle="captionRegular" color={COLORS.grey60}>
          {title}
        </StyledText>
      )}
      {children}
    </LayoutBox>
  );
}

export function StatusLine({ children }: { children: ReactNode }): ReactElement {
  return (
    <StyledText as="p" desktopStyle="captionRegular">
      {children}
    </StyledText>
  );
}

interface StatusChipProps {
  text: string;
  type: ChipType;
  hasIcon?: boolean;
  isChanging?: boolean;
}

export function StatusChip({ text, type, hasIcon, isChanging }: StatusChipProps): ReactElement {
  return (
    <Chip
      chipSize="small"
      iconName="connection-status"
      text={upperCaseFirst(text)}
      type={type}
      hasIcon={hasIcon}
      pulseIcon={isChanging}
    />
  );
}

const CHANGING_STATUSES: readonly string[] = ['cooling', 'heating', 'speeding up', 'slowing down'];

/** A temperature or speed on its way to where it shall be. */
export function RegulationChip({ status }: { status: string }): ReactElement {
  const isChanging = CHANGING_STATUSES.includes(status);
  const isWorking = isChanging || status === 'holding at target';
  const type = isWorking ? 'info' : status === 'idle' ? 'neutral' : 'warning';
  return <StatusChip text={status} type={type} isChanging={isChanging} />;
}
