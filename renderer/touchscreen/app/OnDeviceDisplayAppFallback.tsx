/*
 * Reports a drawing error, writes it to the log and offers a restart button. Reporting and logging
 * happen on their own when the fallback appears, while the restart waits for the user. The error's
 * message goes along with both the log entry and the restart action.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { appRestart, sendLog } from '#contract/actions/shell.ts';
import { useReportError } from '#core/analytics/crash-reports.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Stands in place of the whole touchscreen when drawing it has failed. A restart is the only way on. */
export function OnDeviceDisplayAppFallback({ error }: { error: Error }): ReactElement {
  const { t } = useTranslation(['app_settings', 'branded']);
  const dispatch = useAppDispatch();
  useReportError(error);

  // An effect event reads the current error and dispatch without being a dependency, which lets
  // the effect below keep an empty list.
  const logError = useEffectEvent(() => {
    dispatch(sendLog(`ODD app encountered a fatal error: ${error.message}`));
  });
  // Logs once per mount; a redraw with the same or another error adds no further entry.
  useEffect(() => logError(), []);

  return (
    <OddModal header={{ title: t('error_boundary_title'), iconName: 'qm-alert', iconColor: COLORS.red50 }}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">{t('error_boundary_description')}</StyledText>
        <MediumButton
          width="100%"
          buttonType="alert"
          buttonText={t('restart_touchscreen')}
          onClick={() => dispatch(appRestart(error.message))}
        />
      </LayoutBox>
    </OddModal>
  );
}
