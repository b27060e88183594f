/*
 * Shows the external link in two settings, alone and within a sentence, where its icon and spacing
 * have to fit into running text.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import { ExternalLink } from './ExternalLink.tsx';

export default {
  title: 'External link',
  stories: {
    Alone: () => <ExternalLink href="#help">Robot not in the list?</ExternalLink>,
    'In a text': () => (
      <StyledText desktopStyle="bodyDefaultRegular">
        The steps are told in the <ExternalLink href="#help">set-up instructions</ExternalLink> of your robot.
      </StyledText>
    ),
  },
} satisfies GalleryPage;
