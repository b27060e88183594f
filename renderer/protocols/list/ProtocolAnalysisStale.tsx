/*
 * Shows a warning with a link inside the translated sentence that requests a new analysis. The
 * banner doesn't hide itself; it goes once its parent sees another status.
 */
import type { MouseEvent, ReactElement } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { analyzeStoredProtocol } from '#contract/actions/protocols.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** For an analysis of an earlier version, which lacks what pages show today. */
export function ProtocolAnalysisStale({ protocolKey }: { protocolKey: string }): ReactElement {
  const { t } = useTranslation('protocol_list');
  const dispatch = useAppDispatch();

  function reanalyze(event: MouseEvent): void {
    // The banner sits in a card that opens the protocol when clicked. Without stopping the event
    // here, asking for a new analysis could also lead away from the list.
    event.preventDefault();
    event.stopPropagation();
    dispatch(analyzeStoredProtocol(protocolKey));
  }

  return (
    <Banner type="warning" marginRight="1.5rem">
      <StyledText as="span" desktopStyle="bodyDefaultRegular">
        {t('protocol_analysis_outdated')}{' '}
        {t.rich('reanalyze_to_view', {
          analysisLink: <Btn type="button" textDecoration="underline" onClick={reanalyze} />,
        })}
      </StyledText>
    </Banner>
  );
}
