/*
 * Shows a labware's load name as a button that copies it, with a short confirmation by the icon. A
 * click writes the full name to the clipboard, not the shortened one on display, and sets
 * `isCopied` once the write has succeeded. That flag alone decides whether the tooltip is visible,
 * and the effect takes it back after a delay.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useTooltip } from '#components/pointer/useTooltip.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { shortenName } from '#definitions/shorten-name.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './LabwareDetails.module.css';

const COPIED_MS = 2000;

/** The name under which protocols load a labware; a click copies it. */
export function LoadName({ loadName }: { loadName: string }): ReactElement {
  const { t } = useTranslation('labware_details');
  const [isCopied, setIsCopied] = useState(false);
  const [targetProps, tooltipProps] = useTooltip({ placement: 'top-start' });

  // Runs only when the flag changes, so a second click does not prolong the notice: with copies at
  // 0 and 1500 ms it still goes at 2000. The cleanup stops the timer if the component unmounts
  // first.
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setIsCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [isCopied]);

  return (
    <div>
      <StyledText desktopStyle="captionRegular" className={styles.caption}>
        {t('api_name')}
      </StyledText>
      <Btn
        type="button"
        className={styles.load_name}
        aria-label={t('copy')}
        onClick={() => void navigator.clipboard.writeText(loadName).then(() => setIsCopied(true))}
      >
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {shortenName(loadName)}
        </StyledText>
        <span {...targetProps}>
          <Icon name="copy-text" size="0.75rem" />
        </span>
      </Btn>
      <Tooltip tooltipProps={{ ...tooltipProps, visible: isCopied }} width="3.25rem">
        {t('copied')}
      </Tooltip>
    </div>
  );
}
