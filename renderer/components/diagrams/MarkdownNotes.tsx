/*
 * Renders Markdown as React elements, replacing some of the parsed tags with the app's own
 * components.
 */
import Markdown from 'markdown-to-jsx';
import { type ComponentProps, Fragment, type ReactElement } from 'react';
import { Box } from '../primitives/Box.tsx';
import { LegacyStyledText, type LegacyStyledTextProps } from '../primitives/LegacyStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';

/**
 * Built once at module level, so each render passes the same object.
 */
const OPTIONS: ComponentProps<typeof Markdown>['options'] = {
  wrapper: Fragment,
  // The notes come from the network.
  disableParsingRawHTML: true,
  overrides: {
    li: (props: LegacyStyledTextProps) => <LegacyStyledText {...props} as="li" />,
    p: (props: LegacyStyledTextProps) => <LegacyStyledText {...props} as="p" />,
    // The fixed props come after the spread and therefore win. A level-two heading in the source
    // ends up as an h3.
    h2: (props: LegacyStyledTextProps) => <LegacyStyledText {...props} as="h3" />,
    a: (props: ComponentProps<'a'>) => <a {...props} target="_blank" rel="noopener noreferrer" />,
    hr: () => <Box borderBottom={`1px solid ${COLORS.grey30}`} marginY="1rem" data-testid="divider" />,
  },
};

export function MarkdownNotes({ source }: { source: string }): ReactElement {
  return <Markdown options={OPTIONS}>{source}</Markdown>;
}
