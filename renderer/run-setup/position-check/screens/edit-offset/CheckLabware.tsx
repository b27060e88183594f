/*
 * Lets the user jog the probe to the labware and shows the resulting offset live. The offset in
 * force and the initial position come from the store, while the jogged position is local state
 * that the answers to jogs update. The shown offset is computed from these three on each render.
 * Confirming leads straight on to saving the position on the touchscreen, but to a success screen
 * first on the desktop. Going back and starting over both involve the robot, so their state
 * changes wait for its commands.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { BasicButton } from '#components/buttons/BasicButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { goBackHandleLwSubstep, proceedHandleLwSubstep } from '#core/store/position-check/reducer.ts';
import { addPoints, ORIGIN_POINT, type Point, subtractPoints } from '#definitions/geometry/point.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import { JogControls } from '#renderer/wizards/jog/JogControls.tsx';
import type { Jog } from '#renderer/wizards/jog/jog-table.ts';
import { releaseFocus } from '#renderer/wizards/jog/release-focus.ts';
import { OffsetTag } from '../../offset-labels.tsx';
import { selectMostRecentVectorForSelection, selectSelectedWorkingOffset } from '../../selectors.ts';
import { LPCContentContainer } from '../LPCContentContainer.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './edit-offset.module.css';
import { LPCLabwareJogRender } from './LPCLabwareJogRender.tsx';
import { type MeasuredPlace, usePlaceTexts } from './place.ts';

/** The probe is moved until it touches the top of the first well. How far that was is the offset. */
export function CheckLabware({
  header,
  location,
  pipette,
  confirmPosition,
}: MeasuredPlace & { header: string; confirmPosition: () => void }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, isOnDevice, commandUtils } = useLPCWizard();
  // The offset this measurement builds on; null when neither the place nor a default supplies one.
  const startingVector = useAppSelector(state => selectMostRecentVectorForSelection(state, runId));
  const initialPosition = useAppSelector(
    state => selectSelectedWorkingOffset(state, runId)?.initialPosition ?? null,
  );
  // The initial position serves as the starting value on mounting only; later changes come through
  // setJoggedPosition.
  const [joggedPosition, setJoggedPosition] = useState(initialPosition);
  const [isJogOpen, setIsJogOpen] = useState(false);

  // The answer to a jog carries the new position. With null the last known one stays, so the shown
  // offset does not jump back to its start.
  const jog: Jog = (axis, direction, step) =>
    commandUtils.handleJog(axis, direction, step, position => {
      if (position !== null) setJoggedPosition(position);
    });
  // The screen also comes back after others, and the probe may have moved before.
  const readPosition = useEffectEvent(() => jog('x', 1, 0));
  // A jog by 0 moves nothing but reports where the probe is, which corrects the starting value
  // taken from the store. Without it, a returning screen would show the offset as if nobody had
  // jogged.
  useEffect(() => readPosition(), []);

  async function startOver(): Promise<void> {
    try {
      // The shown position goes back only after the robot has done so. If the command fails, the
      // assignment is skipped and the display keeps the position last reported.
      await commandUtils.resetJog(location, pipette.id, startingVector);
      setJoggedPosition(initialPosition);
    } catch {
      // The screen that follows tells what is the matter.
    }
  }

  const goBack = () =>
    commandUtils.whileMoving(async () => {
      // The steps run in this order within one movement: the collected jogs are reported, the
      // modules on the deck are reset for this place, and then the substep changes. If the reset
      // fails, the dispatch is not reached and the check stays at this substep.
      commandUtils.flushJogAudit();
      await commandUtils.handleResetLwModulesOnDeck(location);
      dispatch(goBackHandleLwSubstep(runId));
    });

  // The touchscreen has no success screen in between, so the position is confirmed here. On the
  // desktop confirmPosition is left to the continue button of the next screen; calling it here as
  // well would confirm twice.
  function confirm(): void {
    commandUtils.flushJogAudit();
    if (isOnDevice) confirmPosition();
    else dispatch(proceedHandleLwSubstep(runId, true));
  }

  // Built once and placed in one of two spots below: beside the instruction on the touchscreen,
  // above the jog controls on the desktop. Starting over is offered on the desktop alone.
  const liveOffset = (
    <div className={styles.offset}>
      <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {t('labware_offset_data')}
      </StyledText>
      <OffsetTag kind="vector" {...getLiveOffset(startingVector, initialPosition, joggedPosition)} />
      {!isOnDevice && (
        <div className={styles.start_over}>
          <StyledText desktopStyle="bodyDefaultRegular">{t('jog_too_far')}</StyledText>
          <BasicButton
            underLine
            onClick={event => {
              releaseFocus(event);
              void startOver();
            }}
          >
            {t('start_over')}
          </BasicButton>
        </div>
      )}
    </div>
  );
  return (
    <LPCContentContainer
      header={header}
      button={{ text: t('confirm_offset'), onClick: confirm }}
      onClickBack={() => void goBack()}
      height="39.25rem"
    >
      <div className={styles.columns}>
        <div className={styles.check}>
          <CheckInstruction location={location} />
          {isOnDevice && (
            <>
              {liveOffset}
              <SmallButton
                buttonType="secondary"
                buttonText={t('move_pipette')}
                onClick={() => setIsJogOpen(true)}
              />
            </>
          )}
        </div>
        <LPCLabwareJogRender pipetteName={pipette.pipetteName} />
      </div>
      {!isOnDevice && (
        <>
          {liveOffset}
          <JogControls jog={jog} className={styles.jog} />
        </>
      )}
      {isJogOpen &&
        createPortal(<JogControlsModal jog={jog} close={() => setIsJogOpen(false)} />, getTopPortalEl())}
    </LPCContentContainer>
  );
}

/**
 * With a starting offset of (1, 0, 0), an initial position of (10, 10, 10) and a jogged one of
 * (10.5, 10, 9), the distance is (0.5, 0, -1) and the result (1.5, 0, -1).
 */
function getLiveOffset(starting: Point | null, initial: Point | null, jogged: Point | null): Point {
  // While either position is unknown there is no distance to add, so the starting offset is shown
  // unchanged.
  const distance = initial && jogged ? subtractPoints(jogged, initial) : ORIGIN_POINT;
  return addPoints(starting ?? ORIGIN_POINT, distance);
}

/**
 * The wording follows two choices: the device, as the controls are reached differently, and
 * whether the labware is a tip rack, where the probe is aligned with a tip instead of a well.
 */
function CheckInstruction({ location }: Pick<MeasuredPlace, 'location'>): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { isOnDevice } = useLPCWizard();
  const { slot, item, isTiprack } = usePlaceTexts(location);
  return (
    <>
      <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level4HeaderSemiBold">
        {t('check_item_in_location', { item, location: slot })}
      </StyledText>
      <StepText>
        {t.rich(
          isOnDevice ? 'ensure_probe_position_odd' : 'ensure_probe_position_desktop',
          { block: <p />, bold: <strong /> },
          { item_location: t(isTiprack ? 'check_tip_location' : 'check_well_location') },
        )}
      </StepText>
    </>
  );
}

/**
 * It shares the jog function of the screen behind it, so positions reached here update the offset
 * shown there, and closing it loses nothing.
 */
function JogControlsModal({ jog, close }: { jog: Jog; close: () => void }): ReactElement {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  return (
    <OddModal modalSize="large" header={{ title: t('move_to_a1_position') }}>
      <JogControls jog={jog} isOnDevice />
      <SmallButton
        width="100%"
        marginTop="1.5rem"
        buttonText={formatText(t('shared:close'), 'capitalize')}
        onClick={close}
      />
    </OddModal>
  );
}
