import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { WellSelection } from '#components/wells/WellSelection.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import { LeftColumnLabwareInfo } from './kit/LeftColumnLabwareInfo.tsx';
import { RecoveryTwoColumnContentWrapper } from './kit/RecoveryContentWrapper.tsx';

/** Which tips the pipette shall take. With some of its nozzles only, it takes them where it did before. */
export function SelectTips(props: RecoveryRouteProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const { failedPipetteUtils, failedLabwareUtils, routeUpdateActions, recoveryCommands, isOnDevice } = props;
  const { isPartialTipConfigValid, failedPipetteInfo } = failedPipetteUtils;
  const [isModalOpen, setIsModalOpen] = useState(false);

  async function pickUpTips(): Promise<void> {
    if (await routeUpdateActions.moveRobot(recoveryCommands.pickUpTips, 'robot-picking-up-tips')) {
      await routeUpdateActions.proceedNextStep();
    }
  }
  const hasChangeButton = isOnDevice && !isPartialTipConfigValid;
  return (
    <>
      <RecoveryTwoColumnContentWrapper
        footerDetails={{
          primaryBtnTextOverride: t('pick_up_tips'),
          primaryBtnDisabled: !failedLabwareUtils.areTipsSelected,
          primaryBtnOnClick: () => void pickUpTips(),
          secondaryBtnOnClick: routeUpdateActions.goBackPrevStep,
          ...(hasChangeButton && {
            tertiaryBtnText: t('change_location'),
            tertiaryBtnDisabled: failedPipetteInfo?.data.channels === 96,
            tertiaryBtnOnClick: () => setIsModalOpen(true),
          }),
        }}
      >
        <LeftColumnLabwareInfo
          {...props}
          title={t('select_tip_pickup_location')}
          type="location"
          layout="default"
          bannerText={t(
            isPartialTipConfigValid
              ? 'replace_tips_and_select_loc_partial_tip'
              : 'replace_tips_and_select_location',
          )}
        />
        <TipSelection {...props} allowTipSelection={!isOnDevice && !isPartialTipConfigValid} />
      </RecoveryTwoColumnContentWrapper>
      {isModalOpen && <TipSelectionModal {...props} closeModal={() => setIsModalOpen(false)} />}
    </>
  );
}

type TipSelectionProps = Pick<RecoveryRouteProps, 'failedLabwareUtils' | 'failedPipetteUtils'>;

/** The touchscreen's grid has room enough for fingers only in a dialog of its own. */
function TipSelectionModal({
  closeModal,
  ...props
}: TipSelectionProps & { closeModal: () => void }): ReactElement {
  const { t } = useTranslation('error_recovery');
  return createPortal(
    <OddModal
      header={{ title: t('change_tip_pickup_location'), hasExitIcon: true }}
      onOutsideClick={() => {
        if (props.failedLabwareUtils.areTipsSelected) closeModal();
      }}
    >
      <TipSelection {...props} allowTipSelection={!props.failedPipetteUtils.isPartialTipConfigValid} />
    </OddModal>,
    getTopPortalEl(),
  );
}

function TipSelection({
  failedLabwareUtils: { tipSelectorDef, selectedTipLocations, selectTips, deselectTips },
  failedPipetteUtils: { failedPipetteInfo, relevantActiveNozzleLayout },
  allowTipSelection,
}: TipSelectionProps & { allowTipSelection: boolean }): ReactElement {
  return (
    <WellSelection
      definition={tipSelectorDef}
      selectedPrimaryWells={selectedTipLocations ?? {}}
      selectWells={selectTips}
      deselectWells={deselectTips}
      channels={failedPipetteInfo?.data.channels ?? 1}
      pipetteNozzleDetails={
        relevantActiveNozzleLayout === null
          ? undefined
          : {
              activeNozzleCount: relevantActiveNozzleLayout.activeNozzles.length,
              nozzleConfig: relevantActiveNozzleLayout.config,
            }
      }
      allowSelect={allowTipSelection}
      allowMultiDrag={false}
    />
  );
}
