/*
 * The building blocks that the module status views share: a titled column, a caption line and
 * three layers of chips. RegulationChip derives colour and motion from a status and passes them to
 * ModuleStatusChip, which translates the status and hands the text to StatusChip, which draws it.
 * A view may enter at whichever layer fits: the lowest if it has its own text, the highest if the
 * status describes something being heated, cooled or spun.
 */
import type { ReactElement, ReactNode } from 'react';
import { Chip, type ChipType } from '#components/choices/Chip.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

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

/**
 * hasIcon and isChanging may be left out; they then reach the chip as undefined and its own
 * defaults apply.
 */
interface StatusChipProps {
  text: string;
  type: ChipType;
  hasIcon?: boolean;
  isChanging?: boolean;
}

/**
 * The first letter is raised here, for translated texts and raw robot words alike, so callers pass
 * their text as it is.
 */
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

/** The robot's own words for what a module does. */
const STATUS_TEXTS = {
  closed: 'module_is_closed',
  cooling: 'module_is_cooling',
  disengaged: 'module_is_disengaged',
  engaged: 'module_is_engaged',
  error: 'module_is_error',
  heating: 'module_is_heating',
  'holding at target': 'module_is_holding_at_target',
  idle: 'module_is_idle',
  measuring: 'module_is_measuring',
  open: 'module_is_open',
  'slowing down': 'module_is_slowing_down',
  'speeding up': 'module_is_speeding_up',
  unknown: 'module_is_unknown',
} as const;

/** Says it in the user's language. What only a newer robot knows stays as it is. */
export function ModuleStatusChip({
  status,
  ...look
}: { status: string } & Omit<StatusChipProps, 'text'>): ReactElement {
  const { t } = useTranslation('device_details');
  // Object.hasOwn looks at the table's own keys only. With the "in" operator a word such as
  // 'toString' would pass as known through the prototype. As a type guard it also lets the status
  // index the table.
  const isKnown = (word: string): word is keyof typeof STATUS_TEXTS => Object.hasOwn(STATUS_TEXTS, word);
  return <StatusChip {...look} text={isKnown(status) ? t(STATUS_TEXTS[status]) : status} />;
}

/**
 * Typed as plain strings so that includes accepts any status, also one this list doesn't know.
 */
const CHANGING_STATUSES: readonly string[] = ['cooling', 'heating', 'speeding up', 'slowing down'];

/** A temperature or speed on its way to where it shall be. */
export function RegulationChip({ status }: { status: string }): ReactElement {
  const isChanging = CHANGING_STATUSES.includes(status);
  const isWorking = isChanging || status === 'holding at target';
  // 'heating' gives a pulsing info chip, 'holding at target' a steady info chip, and 'idle' a
  // neutral one. All else, such as 'error' or an unfamiliar word, becomes a warning.
  const type = isWorking ? 'info' : status === 'idle' ? 'neutral' : 'warning';
  return <ModuleStatusChip status={status} type={type} isChanging={isChanging} />;
}
