/*
 * Shows the labware and the name of the failed well beside a map of the deck, and waits for the
 * user to fill the well by hand. It does not check that this was done: the button simply goes on
 * to the next step.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeckMapContent } from '#renderer/runs/interventions/kit/DeckMapContent.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { LeftColumnLabwareInfo } from './kit/LeftColumnLabwareInfo.tsx';
import { RecoveryTwoColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';

/** Has the user fill the well in which the robot found no liquid. */
export function FillWell(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  // The same screen serves the routes with the same tips and with new ones, so it leaves the next
  // step to routeUpdateActions and names none itself.
  const { routeUpdateActions, deckMapUtils, failedLabwareUtils } = props;
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{
        primaryBtnOnClick: routeUpdateActions.proceedNextStep,
        secondaryBtnOnClick: routeUpdateActions.goBackPrevStep,
      }}
    >
      <LeftColumnLabwareInfo
        {...props}
        title={t('manually_fill_liquid_in_well', { well: failedLabwareUtils.failedWellName })}
        type="location"
        layout="default"
      />
      <DeckMapContent {...deckMapUtils} />
    </RecoveryTwoColumnContentWrapper>
  );
}
