/*
 * Lays out the text components as a gallery page with one story for each family: desktop,
 * touchscreen, legacy, and code with links. The first two take their samples from
 * `STYLED_TEXT_STYLES`, so a style added to that table appears without a change here. The legacy
 * tags and link styles are written out by hand and have to be extended in place.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { linkTextClass, STYLED_TEXT_STYLES } from '../styles/text-styles.ts';
import { CodeBlock } from './CodeBlock.tsx';
import { LayoutBox } from './LayoutBox.tsx';
import { LegacyStyledText } from './LegacyStyledText.tsx';
import { Link } from './Link.tsx';
import { StyledText } from './StyledText.tsx';

/**
 * `Object.keys` is typed as plain strings; the cast restores the names that `desktopStyle`
 * accepts.
 */
const desktopStyles = Object.keys(STYLED_TEXT_STYLES.desktop) as (keyof typeof STYLED_TEXT_STYLES.desktop)[];
/**
 * These names go to `oddStyle` instead, so each sample gets its touchscreen class whatever screen
 * the gallery runs on.
 */
const touchscreenStyles = Object.keys(
  STYLED_TEXT_STYLES.touchscreen,
) as (keyof typeof STYLED_TEXT_STYLES.touchscreen)[];

/**
 * `satisfies` checks the page's shape while keeping its exact type. The legacy samples use
 * `forwardedAs` because `as` would draw the bare element instead of going through `Text`. Each tag
 * appears without a weight, at 600 and at 700, since the weight also helps choose the class.
 */
export default {
  title: 'Text',
  stories: {
    'Desktop styles': () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        {desktopStyles.map(style => (
          <StyledText key={style} desktopStyle={style}>
            {style}
          </StyledText>
        ))}
      </LayoutBox>
    ),
    'Touchscreen styles': () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        {touchscreenStyles.map(style => (
          <StyledText key={style} oddStyle={style}>
            {style}
          </StyledText>
        ))}
      </LayoutBox>
    ),
    'Legacy styles': () => (
      <LayoutBox flexDirection="column" gap="0.5rem">
        {(['h1', 'h2', 'h3', 'h4', 'h6', 'p', 'label'] as const).map(tag => (
          <LayoutBox key={tag} gap="1.5rem" alignItems="baseline">
            <LegacyStyledText forwardedAs={tag}>{tag}</LegacyStyledText>
            <LegacyStyledText forwardedAs={tag} fontWeight={600}>{`${tag} semi-bold`}</LegacyStyledText>
            <LegacyStyledText forwardedAs={tag} fontWeight={700}>{`${tag} bold`}</LegacyStyledText>
          </LayoutBox>
        ))}
      </LayoutBox>
    ),
    'Code and links': () => (
      <LayoutBox flexDirection="column" gap="1rem" maxWidth="24rem">
        <CodeBlock>pipette.aspirate(volume=120, location=plate["A1"], flow_rate=94)</CodeBlock>
        <Link href="#text">A bare link</Link>
        {(['link', 'mutedLink', 'smallMutedLink'] as const).map(style => (
          <Link key={style} href="#text" className={linkTextClass(style)}>
            {style}
          </Link>
        ))}
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
