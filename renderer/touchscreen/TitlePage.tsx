/*
 * Shows a translated title in one of two frames. A page that the navigation bar leads to gets that
 * bar and a heading; any other gets a header with a back button.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { TextKey } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from './chrome/ChildNavigation.tsx';
import { Navigation } from './chrome/Navigation.tsx';

export interface TitlePageProps {
  title: TextKey<'top_navigation'>;
  /** Whether the navigation bar leads here. */
  isTopLevel?: boolean;
}

/** A page that holds its title alone. */
export function TitlePage({ title, isTopLevel = false }: TitlePageProps): ReactElement {
  const { t } = useTranslation('top_navigation');
  const navigate = useNavigate();
  // Back leads to the dashboard by a fixed path, whatever page the user came from.
  if (!isTopLevel) return <ChildNavigation header={t(title)} onClickBack={() => navigate('/dashboard')} />;
  return (
    <>
      <Navigation />
      <StyledText as="h1" oddStyle="level3HeaderBold" paddingX="2.5rem">
        {t(title)}
      </StyledText>
    </>
  );
}
