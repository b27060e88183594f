import type { ReactElement, ReactNode } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Instruction, type SceneName } from '#components/scenes/Instruction.tsx';
import { NINETY_SIX_CHANNEL_WEIGHT } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';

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

export function StepPicture({ scene }: { scene: SceneName }): ReactElement {
  return <Instruction scene={scene} data-testid={scene} style={{ width: '100%', height: '18rem' }} />;
}

export function HeavyPipetteWarning(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  return <Banner type="warning">{t('pipette_heavy', { weight: NINETY_SIX_CHANNEL_WEIGHT })}</Banner>;
}

export function InMotion(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  return <SimpleWizardInProgressBody description={t('stand_back')} />;
}
