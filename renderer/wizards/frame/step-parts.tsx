import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Instruction, type SceneName } from '#components/scenes/Instruction.tsx';

/** What to do in this step, in one paragraph or several. */
export function StepText({ children }: { children: ReactNode }): ReactElement {
  return (
    <StyledText
      as="div"
      desktopStyle="bodyDefaultRegular"
      oddStyle="bodyTextRegular"
      display="flex"
      flexDirection="column"
      gap="0.5rem"
    >
      {children}
    </StyledText>
  );
}

/** It reaches into the gap above the buttons, so that steps with and without pictures are of one height. */
const PICTURE_SIZE = { width: '100%', height: '18rem', marginBottom: '-1.25rem' };

export function StepPicture({ scene }: { scene: SceneName }): ReactElement {
  return <Instruction scene={scene} data-testid={scene} style={PICTURE_SIZE} />;
}
