/*
 * Shows each icon of the table twice, large above its name and small at text size, and then the
 * liquid swatches in several colours and sizes, one with an error and one that can be clicked.
 * Both icon stories read their names from `ICONS`, so a new entry appears in them without a change
 * here.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { Icon, type IconName } from './Icon.tsx';
import { ICONS } from './icon-table.ts';
import { LiquidIcon } from './LiquidIcon.tsx';

export default {
  title: 'Icons',
  stories: {
    // `Object.keys` returns plain strings, hence the cast; only "qm-spinner" turns here.
    All: () => (
      <LayoutBox flexWrap="wrap" gap="0.5rem">
        {(Object.keys(ICONS) as IconName[]).map(name => (
          <LayoutBox key={name} flexDirection="column" alignItems="center" gap="0.5rem" width="7.5rem">
            <Icon name={name} size="2.5rem" spin={name === 'qm-spinner'} />
            <StyledText fontSize="0.625rem" lineHeight="0.75rem" textAlign="center">
              {name}
            </StyledText>
          </LayoutBox>
        ))}
      </LayoutBox>
    ),
    'Text size': () => (
      <LayoutBox flexWrap="wrap" gap="0.75rem">
        {(Object.keys(ICONS) as IconName[]).map(name => (
          <Icon key={name} name={name} size="1rem" />
        ))}
      </LayoutBox>
    ),
    'Liquid swatches': () => (
      <LayoutBox gap="1rem" alignItems="center">
        <LiquidIcon color="#50d5ff" size="xSmall" />
        <LiquidIcon color="#50d5ff" />
        <LiquidIcon color="#ff80f5" size="medium" />
        <LiquidIcon color="#7b44c7" size="medium" hasError />
        <LiquidIcon color="#ff4888" size="medium" onClick={() => {}} />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
