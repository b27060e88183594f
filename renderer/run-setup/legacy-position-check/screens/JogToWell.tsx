/*
 * Shows the screen on which the user jogs a pipette to the first well and sees the offset that
 * results. Jogs go to the robot through `check.jog`, whose `onPosition` writes the reported
 * position into state, and the offset is worked out anew from it at each render. A tip rack is
 * approached with the bare nozzle and other labware with a tip, which decides the texts and the
 * pictures. Going back and confirming are left to `check`.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { PipetteRender } from '#components/pipettes/PipetteRender.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { LevelPicture } from '#components/scenes/pictures/LevelPicture.tsx';
import { CenterLabwareInSlot } from '#components/space/CenterLabwareInSlot.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import { addPoints, type Point, subtractPoints } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { JogControls } from '#renderer/wizards/jog/JogControls.tsx';
import type { JogAxis, JogDirection } from '#renderer/wizards/jog/jog-table.ts';
import type { LegacyPlacementStep } from '../legacy-lpc-steps.ts';
import { getOffsetVector } from '../measured-offsets.ts';
import type { LegacyCheck } from '../useLegacyCheck.ts';
import { CheckTile } from './CheckTile.tsx';
import styles from './screens.module.css';

interface JogToWellProps {
  check: LegacyCheck;
  step: LegacyPlacementStep;
  header: string;
  labwareDef: LabwareDefinition;
  /**
   * Where the pipette stood before the user jogged it; it is the zero from which jogs are counted.
   */
  initialPosition: Point;
}

/** The user moves the nozzle, or the tip on it, to the top of the first well. */
export function JogToWell({
  check,
  step,
  header,
  labwareDef,
  initialPosition,
}: JogToWellProps): ReactElement {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  // React uses the argument on the first render only. A new `initialPosition` does not reset the
  // state unless the component is mounted anew.
  const [position, setPosition] = useState(initialPosition);
  const { pipetteId } = step;
  const pipetteName = check.analysis.pipettes.find(({ id }) => id === pipetteId)?.pipetteName ?? '';
  const isTipRack = labwareDef.parameters.isTiprack;

  // The position is not added up here but taken from what comes back through `onPosition`, so a
  // jog that brings no position leaves the shown offset unchanged.
  function jog(axis: JogAxis, direction: JogDirection, distance: number): void {
    check.jog({ pipetteId, axis, direction, step: distance, onPosition: setPosition });
  }
  // A step of nothing tells where the pipette is.
  const readPosition = useEffectEvent(() => jog('x', 1, 0));
  // Runs on mounting only. The effect event sees the current props without being a dependency, so
  // later renders do not send the reading jog again.
  useEffect(() => readPosition(), []);

  // What was known at the launch plus what was jogged since: with 0.5 known and a move from 132.3
  // to 132.5, the x shown is 0.7. The offset at the launch has to be added because the robot
  // already applied it on the way to `initialPosition`.
  const offset = addPoints(
    getOffsetVector(check.offsetsAtLaunch, step),
    subtractPoints(position, initialPosition),
  );
  // False also for a pipette whose name has no specs, and then only A1 is marked.
  const isMultiChannel = getPipetteNameSpecs(pipetteName)?.channels === 8;
  // The first entry of `ordering` is the first column, so eight channels mark A1 to H1 on a
  // 96-well labware, one well under each nozzle.
  const wells = isMultiChannel ? (labwareDef.ordering[0] ?? []) : ['A1'];

  // Confirming hands over the step and `initialPosition` but not the position in state, which
  // serves only the display here.
  return (
    <CheckTile
      header={header}
      body={
        <>
          {t.rich(
            'ensure_nozzle_position_desktop',
            { block: <p />, bold: <strong /> },
            {
              tip_type: t(isTipRack ? 'pipette_nozzle' : 'pipette_tip'),
              item_location: t(isTipRack ? 'check_tip_location' : 'check_well_location'),
            },
          )}
          <LiveOffsetValue {...offset} />
        </>
      }
      picture={
        <>
          <RobotWorkSpace viewBox="-10 -10 150 105" width="100%" minWidth="0">
            {() => (
              <CenterLabwareInSlot definition={labwareDef}>
                <LabwareRender
                  definition={labwareDef}
                  positioningMode="passThrough"
                  wellStroke={Object.fromEntries(wells.map(well => [well, COLORS.blue50]))}
                  wellLabelOption="SHOW_LABEL_OUTSIDE"
                  highlightedWellLabels={{ wells }}
                />
                <PipetteRender labwareDef={labwareDef} pipetteName={pipetteName} />
              </CenterLabwareInSlot>
            )}
          </RobotWorkSpace>
          <figure className={styles.level}>
            <div
              role="img"
              aria-label={t(isTipRack ? 'level_with_tip' : 'level_with_labware')}
              style={{ width: 89, height: isTipRack ? 145 : 125 }}
            >
              <LevelPicture at={isTipRack ? 'tip' : 'labware'} hasTip={!isTipRack} />
            </div>
            {!isTipRack && (
              <figcaption>
                <StyledText desktopStyle="captionRegular">{t('align_tip_to_top_of_labware')}</StyledText>
              </figcaption>
            )}
          </figure>
        </>
      }
      footer={
        <>
          <NeedHelpLink href={LABWARE_OFFSETS_HELP_URL} />
          <WizardButton look="secondary" text={t('shared:go_back')} onClick={() => check.goBack(step)} />
          <WizardButton
            text={t('shared:confirm_position')}
            onClick={() => check.confirmPosition(step, initialPosition)}
          />
        </>
      }
    >
      <JogControls jog={jog} className={styles.jog} />
    </CheckTile>
  );
}

/**
 * Rounds for the display alone; the offset it is given keeps its full precision.
 */
function LiveOffsetValue(offset: Point): ReactElement {
  const { t } = useTranslation('labware_position_check');
  return (
    <div>
      <StyledText as="div" desktopStyle="bodyDefaultSemiBold">
        {formatText(t('labware_offset_data'), 'capitalize')}
      </StyledText>
      <div className={styles.live_offset}>
        <Icon name="reticle" size="1rem" />
        {(['x', 'y', 'z'] as const).map(axis => (
          <span key={axis}>
            <strong>{axis.toUpperCase()}</strong> {showTenths(offset[axis])}
          </span>
        ))}
      </div>
    </div>
  );
}

/** Without "-0.0". */
function showTenths(distance: number): string {
  // `toFixed` alone would write -0.04 as "-0.0". Rounded to tenths first it becomes negative zero,
  // and adding 0 makes that a plain zero, so "0.0" is shown; 0.26 becomes "0.3".
  return (Math.round(distance * 10) / 10 + 0).toFixed(1);
}
