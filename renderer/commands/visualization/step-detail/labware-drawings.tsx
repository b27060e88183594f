/*
 * Draws the rack and the labware on the cards of a step, each scaled to its own bounding box. The
 * rack is a still picture with a count of its tips. The labware reacts to mouse and keyboard: both
 * go through one pair of handlers, which set the highlighted well and open or close the tooltip
 * together. Liquid names and colors are looked up by liquid id in maps built from the protocol's
 * liquids.
 */
import { type ReactElement, useState } from 'react';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { TIP_DISPLAY_STATE_BY_STATUS } from '#components/labware/well-icons/tip-states.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { formatViewBox } from '#components/space/view-box.ts';
import { COLORS } from '#components/styles/tokens.ts';
import { WellsByKeyboard } from '#components/wells/WellsByKeyboard.tsx';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { Liquid } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AIR, type LiquidContents, type RobotState } from '#renderer/step-generation/robot-state/types.ts';
import { formatTooltipVolume } from '../wells/tooltip-texts.ts';
import { WellTooltip } from '../wells/WellTooltip.tsx';
import {
  getMissingTipsForTiprack,
  getWellContentsByLabware,
  getWellFillColors,
} from '../wells/well-contents.ts';
import styles from './step-detail.module.css';

/** A rack with the tips that are left in it. */
export function TiprackDrawing({
  labwareId,
  definition,
  robotState: { tipState },
}: {
  labwareId: string;
  definition: LabwareDefinition;
  robotState: RobotState;
}): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // A rack without a recorded state counts as having no entries, so 0 tips remain.
  const tips = tipState.tipracks[labwareId] ?? {};
  // Counts each status but EMPTY, so a tip that was used and put back would still count if its
  // status differs from EMPTY.
  const remaining = Object.values(tips).filter(tip => tip !== 'EMPTY').length;
  // The renderer gets the tips in two forms: which ones are missing, and the display state of each
  // well.
  return (
    <>
      <RobotWorkSpace viewBox={getViewBox(definition)}>
        {() => (
          <LabwareRender
            definition={definition}
            missingTips={getMissingTipsForTiprack(tipState, labwareId)}
            statusByWellName={Object.fromEntries(
              Object.entries(tips).map(([wellName, tip]) => [wellName, TIP_DISPLAY_STATE_BY_STATUS[tip]]),
            )}
          />
        )}
      </RobotWorkSpace>
      <div className={styles.row}>
        <StyledText desktopStyle="captionRegular" className={styles.secondary}>
          {t('tips_remaining')}
        </StyledText>
        <StyledText desktopStyle="captionRegular">{t('remaining_tips', { remaining })}</StyledText>
      </div>
    </>
  );
}

/** A labware with its liquids, of which a tooltip tells. */
export function LabwareDrawing({
  labwareId,
  definition,
  robotState: { liquidState },
  liquids,
  selectedWell,
}: {
  labwareId: string;
  definition: LabwareDefinition;
  robotState: RobotState;
  liquids: readonly Liquid[];
  selectedWell: string | undefined;
}): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // Kept apart from selectedWell, which comes from the step, so that hovering doesn't change the
  // selection.
  const [hoveredWell, setHoveredWell] = useState<string | null>(null);
  const colorByLiquid = getColorByLiquid(liquids);
  // Undefined if this labware has no recorded liquids; the handlers below then fall back to empty
  // contents.
  const contents = getWellContentsByLabware(liquidState.labware, definition)[labwareId];
  const nameByLiquid = Object.fromEntries(liquids.map(({ id, displayName }) => [id, displayName]));
  // Builds the spoken text for a well that is reached by keyboard, as counterpart to the tooltip.
  // Air is left out; a well with two liquids gives its name and two parts, joined by commas, and
  // an empty one just its name.
  function describeWell(wellName: string, ingreds: LiquidContents): string {
    const parts = Object.entries(ingreds)
      .filter(([id]) => id !== AIR)
      .map(([id, { volume }]) =>
        [nameByLiquid[id], t('well_volume', { volume: formatTooltipVolume(volume) })].join(' '),
      );
    return [t('well_name', { wellName }), ...parts].join(', ');
  }
  // The renderer takes groups of wells as objects keyed by name. Null and undefined both mean no
  // well, and a name that the definition lacks gives no group either.
  const toGroup = (wellName: string | null | undefined) =>
    wellName != null && Object.hasOwn(definition.wells, wellName) ? { [wellName]: null } : undefined;
  return (
    <WellTooltip ingredNames={nameByLiquid} liquidDisplayColors={colorByLiquid}>
      {({ makeHandleMouseEnterWell, handleMouseLeaveWell }) => {
        // Called with an element rather than an event, because the keyboard has no mouse event to
        // offer.
        function enterWell(wellName: string, element: Element): void {
          setHoveredWell(wellName);
          // The tooltip's handler expects an event, so the element is wrapped as its
          // currentTarget, which gives the tooltip something to be placed at.
          makeHandleMouseEnterWell(wellName, contents?.[wellName]?.ingreds ?? {})({ currentTarget: element });
        }
        // Undoes both effects of enterWell; leaving one out would keep a highlight or a tooltip
        // behind.
        function leaveWell(): void {
          setHoveredWell(null);
          handleMouseLeaveWell();
        }
        // The keyboard wrapper surrounds the drawing and shares its definition, so both work on
        // the same wells.
        return (
          <WellsByKeyboard
            definition={definition}
            describe={wellName => describeWell(wellName, contents?.[wellName]?.ingreds ?? {})}
            onEnterWell={enterWell}
            onLeaveWell={leaveWell}
          >
            <RobotWorkSpace viewBox={getViewBox(definition)}>
              {() => (
                <LabwareRender
                  definition={definition}
                  wellFill={contents && getWellFillColors(contents, colorByLiquid)}
                  selectedWells={toGroup(selectedWell)}
                  highlightedWells={toGroup(hoveredWell)}
                  onMouseEnterWell={({ wellName, event }) => enterWell(wellName, event.currentTarget)}
                  onMouseLeaveWell={leaveWell}
                />
              )}
            </RobotWorkSpace>
          </WellsByKeyboard>
        );
      }}
    </WellTooltip>
  );
}

/**
 * Also used for the side view of the well, which keeps the colors of both drawings alike. The ||
 * replaces an empty color as well as a missing one, so each liquid gets a color that can be drawn.
 */
export function getColorByLiquid(liquids: readonly Liquid[]): Record<string, string> {
  return Object.fromEntries(liquids.map(({ id, displayColor }) => [id, displayColor || COLORS.blue50]));
}

/**
 * Starts at minX and minY rather than at 0, as a labware's outline may begin away from its origin
 * and would otherwise be cut off.
 */
function getViewBox(definition: LabwareDefinition): string {
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  return formatViewBox({ x: minX, y: minY, width: xDimension, height: yDimension });
}
