import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { OddInfoScreen, type OddInfoScreenProps } from '../../chrome/OddInfoScreen.tsx';

/** A notice that fills the wizard. Only the wizard's exit leads on. */
export function WizardNotice(props: OddInfoScreenProps): ReactElement {
  return (
    <LayoutBox height="29.5rem" padding="2rem">
      <OddInfoScreen {...props} height="100%" />
    </LayoutBox>
  );
}
