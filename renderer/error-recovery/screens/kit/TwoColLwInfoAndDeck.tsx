/*
 * Shows a screen for work by hand on the deck: labware details and a banner on the left, a drawing
 * of the deck on the right. The selected recovery option drives both halves: `useTexts` derives
 * the title and banner from it, and the component picks the kind of drawing. The footer's buttons
 * lead to the next and the previous step of the route.
 */
import type { ReactElement } from 'react';
import { MoveLabwareOnDeck } from '#components/deck/MoveLabwareOnDeck.tsx';
import { createLogger } from '#core/helpers/logger.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeckMapContent } from '#renderer/runs/interventions/kit/DeckMapContent.tsx';
import type { RecoveryRouteProps } from '../../core/recovery-props.ts';
import { LeftColumnLabwareInfo } from './LeftColumnLabwareInfo.tsx';
import { RecoveryTwoColumnContentWrapper } from './RecoveryContentWrapper.tsx';

const log = createLogger('error recovery');

/**
 * Stands in for both texts when the option has no case in `useTexts`. It isn't translated.
 */
const UNEXPECTED_OPTION = 'UNEXPECTED RECOVERY OPTION';

/** Which labware the user shall move or replace by hand, and where it stands on the deck. */
export function TwoColLwInfoAndDeck(
  props: RecoveryRouteProps & { bannerTextOverride?: string },
): ReactElement {
  const { routeUpdateActions, deckMapUtils, currentRecoveryOptionUtils } = props;
  const { labwareMove } = deckMapUtils;
  const { title, bannerText } = useTexts(props);
  // Only this option moves labware from one place to another, so it alone gets the arrow between
  // two locations and the animated move. If `labwareMove` is missing, the right side falls back to
  // the plain deck map, while the left side keeps its arrow.
  const isMove = currentRecoveryOptionUtils.selectedRecoveryOption === 'manual-move-labware-and-skip';
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{
        primaryBtnOnClick: routeUpdateActions.proceedNextStep,
        secondaryBtnOnClick: routeUpdateActions.goBackPrevStep,
      }}
    >
      <LeftColumnLabwareInfo
        {...props}
        title={title}
        bannerText={props.bannerTextOverride ?? bannerText}
        layout="default"
        type={isMove ? 'location-arrow-location' : 'location'}
      />
      {isMove && labwareMove ? <MoveLabwareOnDeck {...labwareMove} /> : <DeckMapContent {...deckMapUtils} />}
    </RecoveryTwoColumnContentWrapper>
  );
}

/**
 * Calls `useTranslation`, so it is bound by the rules of hooks and must run on each render of the
 * component, before any early return.
 */
function useTexts({
  currentRecoveryOptionUtils: { selectedRecoveryOption },
  failedPipetteUtils: { failedPipetteInfo, isPartialTipConfigValid },
  failedLabwareUtils,
}: RecoveryRouteProps): { title: string; bannerText: string } {
  const { t } = useTranslation('error_recovery');
  switch (selectedRecoveryOption) {
    case 'manual-move-labware-and-skip':
      return { title: t('manually_move_lw_on_deck'), bannerText: t('ensure_lw_is_accurately_placed') };
    case 'manual-replace-and-retry':
      return { title: t('manually_replace_lw_on_deck'), bannerText: t('ensure_lw_is_accurately_placed') };
    // These four options share one case because each of them asks for fresh tips before going on.
    case 'home-and-retry':
    case 'retry-new-tips':
    case 'manual-fill-well-and-retry-new-tips':
    case 'skip-to-next-step-new-tips': {
      const slot = failedLabwareUtils.relevantPickUpTipLwLocs.displayNameCurrentLoc;
      const location = failedLabwareUtils.relevantPickUpTipWellName;
      // Decides between naming the slot alone and naming the slot with a well. A 96-channel
      // pipette without a valid partial tip configuration gets the whole-rack title. With such a
      // configuration, or with 8 channels, the title names the location too. Missing pipette info
      // compares as undefined to 96, so it also leads to the title with the location.
      const isWholeRack = failedPipetteInfo?.data.channels === 96 && !isPartialTipConfigValid;
      return {
        title: isWholeRack
          ? t('replace_with_new_tip_rack', { slot })
          : t('replace_used_tips_in_rack_location', { slot, location }),
        bannerText: t(
          isPartialTipConfigValid
            ? 'replace_tips_and_select_loc_partial_tip'
            : 'replace_tips_and_select_location',
        ),
      };
    }
    default:
      // Reached as well when no option is selected. It runs during rendering, so a screen that
      // renders again logs again.
      log.error(`TwoColLwInfoAndDeck: Unexpected recovery option: ${selectedRecoveryOption}.`);
      return { title: UNEXPECTED_OPTION, bannerText: UNEXPECTED_OPTION };
  }
}
