import type { ReactElement, ReactNode } from 'react';
import type { SceneName } from '#components/scenes/Instruction.tsx';
import { DescriptionContent } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { RecoveryTwoColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';
import type { RecoveryFooterButtonsProps } from './kit/RecoveryFooterButtons.tsx';
import { RightColumnAnimation } from './kit/RightColumnAnimation.tsx';

export interface InstructionViewProps extends Pick<RecoveryRouteProps, 'routeUpdateActions'> {
  headline: string;
  message: ReactNode;
  notificationHeader?: string;
  scene: SceneName;
  /** Only for pictures that say more than the text. */
  sceneLabel?: string;
  /** Goes on to the next step unless told otherwise. */
  primaryButton?: Partial<RecoveryFooterButtonsProps>;
}

/** What the user has to do by hand, in words and in a picture. */
export function InstructionView({
  routeUpdateActions: { proceedNextStep, goBackPrevStep },
  scene,
  sceneLabel,
  primaryButton,
  ...texts
}: InstructionViewProps): ReactElement {
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{
        primaryBtnOnClick: proceedNextStep,
        secondaryBtnOnClick: goBackPrevStep,
        ...primaryButton,
      }}
    >
      <DescriptionContent {...texts} />
      <RightColumnAnimation scene={scene} label={sceneLabel} />
    </RecoveryTwoColumnContentWrapper>
  );
}
