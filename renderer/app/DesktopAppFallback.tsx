/*
 * Draws what takes the place of content that failed to render: a modal for the whole window, a
 * plain section for a single page. Both hand the error to the same inner component, which reports
 * it, shows its message and offers the reload. That reload first leaves the failed path and then
 * asks the shell to load the window anew.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { reloadUi } from '#contract/actions/shell.ts';
import { useReportError } from '#core/analytics/crash-reports.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './DesktopApp.module.css';

/** Stands in place of the whole window when drawing it has failed. A reload is the only way on. */
export function DesktopAppFallback({ error }: { error: Error }): ReactElement {
  const { t } = useTranslation('app_settings');
  return (
    <Modal type="warning" title={t('error_boundary_title')}>
      <Failure error={error} />
    </Modal>
  );
}

/** Stands in place of one page. The navigation leads on to all others. */
export function PageFallback({ error }: { error: Error }): ReactElement {
  const { t } = useTranslation('app_settings');
  return (
    <section className={styles.failed_page}>
      <StyledText as="h1" desktopStyle="headingSmallBold">
        {t('error_boundary_title')}
      </StyledText>
      <Failure error={error} />
    </section>
  );
}

/**
 * Needs the store and the router above it, so a boundary that uses either fallback has to stand
 * inside both.
 */
function Failure({ error }: { error: Error }): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  // Called here and not in the two fallbacks, so that each failure shown is reported in one place.
  useReportError(error);

  // The order counts: if the reload came first, the window could come back at the path that
  // failed. Replacing the entry also keeps that path out of the history.
  function reload(): void {
    // Another page than the one that failed.
    navigate('/', { replace: true });
    // The error's message goes along as the reason for the reload.
    dispatch(reloadUi(error.message));
  }

  return (
    <LayoutBox flexDirection="column" gap="1rem">
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('error_boundary_desktop_app_description')}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultSemiBold" overflowWrap="anywhere">
        {error.message}
      </StyledText>
      <PrimaryButton variant="warning" alignSelf="flex-end" onClick={reload}>
        {t('reload_app')}
      </PrimaryButton>
    </LayoutBox>
  );
}
