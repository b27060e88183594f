/*
 * Renders the header of a protocol's page: a back button, a status chip, the title and the button
 * that starts the setup. The props carry the data, and a null chip text or title is drawn as a
 * skeleton in its place until the parent passes a string. The header's own state is limited to
 * whether a long title is shown whole, which a tap on the title toggles. Starting the setup is
 * left to the parent's callback, and the parent's flags also lock the button.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { useNavigate } from 'react-router';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './details.module.css';
import { ProtocolDetailsHeaderChipSkeleton, ProtocolDetailsHeaderTitleSkeleton } from './skeletons.tsx';

/** Longer titles show shortened, with their beginning and end. */
const MAX_TITLE_LENGTH = 92;
/**
 * Applied to titles above MAX_TITLE_LENGTH, so one of 92 characters stays as it is while one of 93
 * is cut with 80 as its target. The gap between the two limits keeps a title from being cut for
 * the sake of a few characters.
 */
const SHORT_TITLE_LENGTH = 80;
const KEPT_BEGINNING = 60;

interface ProtocolHeaderProps {
  title: string | null;
  /** Null while it isn't known how the protocol stands. */
  chipText: string | null;
  isReady: boolean;
  isScrolled: boolean;
  isProtocolFetching: boolean;
  /** Whether the setup is on its way already. */
  startSetup: boolean;
  handleRunProtocol: () => void;
}

/** Stays at the top of the page. */
export function ProtocolHeader({
  title,
  chipText,
  isReady,
  isScrolled,
  isProtocolFetching,
  startSetup,
  handleRunProtocol,
}: ProtocolHeaderProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const navigate = useNavigate();
  const [isWhole, setIsWhole] = useState(false);
  // Either flag disables the button and shows the spinner, so a second tap can't call
  // handleRunProtocol while a setup is starting or the protocol is being fetched.
  const isBusy = startSetup || isProtocolFetching;
  // The null check has to come before the length is read. Shortening affects the visible text
  // alone, as the aria-label keeps the full title.
  const isShortened = !isWhole && title !== null && title.length > MAX_TITLE_LENGTH;
  return (
    <header className={clsx(styles.header, isScrolled && styles.above_page)}>
      <Btn
        type="button"
        className={styles.back}
        aria-label="Back to previous page"
        onClick={() => void navigate('/protocols')}
      >
        <Icon name="back" size="3rem" />
      </Btn>
      <div className={styles.header_texts}>
        {chipText === null ? (
          <ProtocolDetailsHeaderChipSkeleton />
        ) : (
          <Chip type={isReady ? 'success' : 'warning'} width="max-content" text={chipText} />
        )}
        {title === null ? (
          <ProtocolDetailsHeaderTitleSkeleton />
        ) : (
          <StyledText
            as="h1"
            oddStyle="level2HeaderBold"
            className={styles.title}
            aria-label={title}
            onClick={() => setIsWhole(!isWhole)}
          >
            {isShortened ? truncateString(title, SHORT_TITLE_LENGTH, KEPT_BEGINNING) : title}
          </StyledText>
        )}
      </div>
      <SmallButton
        flex="none"
        buttonCategory="rounded"
        buttonText={t('start_setup')}
        iconName={isBusy ? 'qm-spinner' : undefined}
        iconPlacement={isBusy ? 'endIcon' : undefined}
        disabled={isBusy}
        onClick={handleRunProtocol}
      />
    </header>
  );
}
