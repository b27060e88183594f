/*
 * Defines a gallery page that shows each labware picture over its name and renders the same sample
 * notes with and without the brand-neutral flag. The pictures are read from the list of names, so
 * one added to the table turns up here without a change.
 */
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { getLabwarePicture, LABWARE_PICTURE_NAMES } from './labware-pictures.ts';
import { ReleaseNotes } from './ReleaseNotes.tsx';

/**
 * The backticks are escaped because the sample is itself a template literal; the renderer receives
 * plain backticks.
 */
const NOTES = `# Version 9.1

The window opens faster. See the [full notes](https://example.com).

## New

- Protocols can be *sorted*
- Runs show \`tips\` left
  1. on the desktop
  2. on the touchscreen

---

### Known limits

\`\`\`
robot --restart
\`\`\`
`;

export default {
  title: 'Diagrams and release notes',
  stories: {
    'Measurements of labware': () => (
      <LayoutBox flexWrap="wrap" gap="1rem">
        {LABWARE_PICTURE_NAMES.map(name => (
          <LayoutBox key={name} flexDirection="column" alignItems="center">
            <img src={getLabwarePicture(name)} alt={name} width={250} />
            <StyledText fontSize="0.625rem">{name}</StyledText>
          </LayoutBox>
        ))}
      </LayoutBox>
    ),
    'Release notes': () => (
      <Box width="30rem">
        <ReleaseNotes source={NOTES} />
      </Box>
    ),
    'Release notes without a brand': () => <ReleaseNotes source={NOTES} isOEMMode />,
  },
} satisfies GalleryPage;
