/*
 * Lists the liquids of a protocol with their colour, name and description, or shows a notice when
 * there are none. The entries are not the given liquids as such but what getLiquidsWithMixedGroups
 * makes of them together with the commands. The component keeps no state and works the list out
 * anew on each render.
 */
import { Fragment, type ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LiquidIcon } from '#components/icons/LiquidIcon.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getLiquidsWithMixedGroups } from '#definitions/protocol/liquids.ts';
import type { Liquid, RunTimeCommand } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './tab-contents.module.css';

interface ProtocolLiquidsDetailsProps {
  commands: readonly RunTimeCommand[];
  liquids: readonly Liquid[];
}

export function ProtocolLiquidsDetails({ commands, liquids }: ProtocolLiquidsDetailsProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  // Both the notice and the list go by this result, so they cannot contradict each other.
  const entries = getLiquidsWithMixedGroups(liquids, commands);
  // A divider precedes each entry but the first, so three liquids get two dividers and a single
  // one gets none. The Fragment carries the key because an entry may consist of two siblings, the
  // divider and the liquid.
  return (
    <div className={styles.scrolling_column} data-testid="LiquidsDetailsTab">
      {entries.length === 0 && (
        <div className={styles.nothing}>
          <Icon
            name="qm-alert"
            size="1.25rem"
            color={COLORS.grey60}
            aria-label="ProtocolLIquidsDetails_noLiquidsIcon"
          />
          <StyledText desktopStyle="bodyDefaultSemiBold">
            {formatText(t('liquids_not_in_protocol'), 'capitalize')}
          </StyledText>
        </div>
      )}
      {entries.map(({ id, displayName, description, displayColor }, index) => (
        <Fragment key={id}>
          {index > 0 && <Divider marginY="0.75rem" />}
          <div className={styles.liquid}>
            <LiquidIcon color={displayColor} />
            <div>
              <StyledText desktopStyle="bodyDefaultSemiBold">{displayName}</StyledText>
              <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
                {description}
              </StyledText>
            </div>
          </div>
        </Fragment>
      ))}
    </div>
  );
}
