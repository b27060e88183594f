import Markdown from 'markdown-to-jsx';
import { type ComponentProps, Fragment, type ReactElement } from 'react';
import { Box } from '../primitives/Box.tsx';
import { LegacyStyledText, type LegacyStyledTextProps } from '../primitives/LegacyStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './release-notes.module.css';

const OPTIONS: ComponentProps<typeof Markdown>['options'] = {
  wrapper: Fragment,
  // The notes come from the network.
  disableParsingRawHTML: true,
  overrides: {
    li: (props: LegacyStyledTextProps) => <LegacyStyledText {...props} as="li" />,
    p: ParagraphText,
    h2: (props: LegacyStyledTextProps) => <LegacyStyledText {...props} as="h3" />,
    a: (props: ComponentProps<'a'>) => <a {...props} target="_blank" rel="noopener noreferrer" />,
    hr: () => <Box borderBottom={`1px solid ${COLORS.grey30}`} marginY="1rem" data-testid="divider" />,
  },
};

export interface ReleaseNotesProps {
  /** Markdown. */
  source?: string | null;
  /** The notes name the maker, so a brand-neutral window leaves them out. */
  isOEMMode?: boolean;
}

export function ReleaseNotes({ source, isOEMMode = false }: ReleaseNotesProps): ReactElement {
  return (
    <div className={styles.release_notes}>
      {source && !isOEMMode ? (
        <Markdown options={OPTIONS}>{source}</Markdown>
      ) : (
        <ParagraphText>We recommend upgrading to the latest version.</ParagraphText>
      )}
    </div>
  );
}

function ParagraphText(props: LegacyStyledTextProps): ReactElement {
  return <LegacyStyledText {...props} as="p" />;
}
