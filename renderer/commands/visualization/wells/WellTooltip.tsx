/*
 * Shows a small table of a well's liquids while the pointer is over that well. The component draws
 * no wells itself: it calls its child function with two handlers and the colours, and the child
 * attaches them to its own elements. Entering a well stores its rectangle, name and contents in
 * one state; the rectangle goes to the placement hook and the rest to the table, which is drawn in
 * a portal. Leaving puts the empty state back, which removes the tooltip.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { createPortal } from 'react-dom';
import { LiquidIcon } from '#components/icons/LiquidIcon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AIR, type LiquidContents } from '#renderer/step-generation/robot-state/types.ts';
import { formatLiquidShare, formatTooltipVolume } from './tooltip-texts.ts';
import { type ReferenceRect, useWellTooltipPlacement } from './useWellTooltipPlacement.ts';
import styles from './WellTooltip.module.css';
import { swatchColors } from './well-contents.ts';

/**
 * Keyed by liquid id, as LiquidContents is, so names and colours are looked up with the id of a
 * table row.
 */
type TextByLiquid = Readonly<Record<string, string>>;

/**
 * The three fields are set and cleared together; a null tooltipWellName alone decides that nothing
 * is shown.
 */
interface TooltipState {
  referenceRect: ReferenceRect | null;
  tooltipWellName: string | null;
  tooltipWellIngreds: LiquidContents | null;
}

const WELL_TOOLTIP_EMPTY_STATE: TooltipState = {
  referenceRect: null,
  tooltipWellName: null,
  tooltipWellIngreds: null,
};

export interface WellTooltipChildProps {
  liquidDisplayColors: TextByLiquid;
  makeHandleMouseEnterWell: (
    wellName: string,
    ingreds: LiquidContents,
  ) => (event: { currentTarget: Element }) => void;
  handleMouseLeaveWell: () => void;
}

export interface WellTooltipProps {
  children: (props: WellTooltipChildProps) => ReactNode;
  /** The names to show. */
  ingredNames: TextByLiquid;
  liquidDisplayColors: TextByLiquid;
}

/** Tells what is in the well under the pointer. The handlers go to the drawing that is its child. */
export function WellTooltip({ children, ingredNames, liquidDisplayColors }: WellTooltipProps): ReactElement {
  const [{ referenceRect, tooltipWellName, tooltipWellIngreds }, setState] =
    useState(WELL_TOOLTIP_EMPTY_STATE);
  // The element is held in state rather than in a ref object, because its mounting has to cause
  // another render in which the placement hook receives it.
  const [tooltip, setTooltip] = useState<HTMLElement | null>(null);
  const style = useWellTooltipPlacement(tooltip, referenceRect);

  const makeHandleMouseEnterWell: WellTooltipChildProps['makeHandleMouseEnterWell'] =
    (wellName, ingreds) =>
    ({ currentTarget }) => {
      const { left, top, width, height } = currentTarget.getBoundingClientRect();
      // An empty record leaves the state as it is, so no tooltip opens; one that is still open
      // goes away only through the leave handler.
      if (Object.keys(ingreds).length === 0) return;
      // A new rectangle object on each entry makes the placement hook compute a new anchor, as its
      // memo compares by identity.
      setState({
        referenceRect: { left, top, width, height },
        tooltipWellName: wellName,
        tooltipWellIngreds: ingreds,
      });
    };
  const handleMouseLeaveWell = () => setState(WELL_TOOLTIP_EMPTY_STATE);

  return (
    <>
      {children({ liquidDisplayColors, makeHandleMouseEnterWell, handleMouseLeaveWell })}
      {tooltipWellName !== null &&
        createPortal(
          <div ref={setTooltip} role="tooltip" className={styles.tooltip} style={style}>
            <LiquidTable
              wellName={tooltipWellName}
              ingreds={tooltipWellIngreds ?? {}}
              ingredNames={ingredNames}
              liquidDisplayColors={liquidDisplayColors}
            />
          </div>,
          getTopPortalEl(),
        )}
    </>
  );
}

function LiquidTable({
  wellName,
  ingreds,
  ingredNames,
  liquidDisplayColors,
}: Omit<WellTooltipProps, 'children'> & { wellName: string; ingreds: LiquidContents }): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  // Air is left out before counting, so 12.3456 of one liquid plus 5 of air is one row reading
  // 12.35, without share or total.
  const liquids = Object.entries(ingreds).filter(([id]) => id !== AIR);
  // Volumes of 10 and 30 add up to 40, which gives the shares 25% and 75%.
  const total = liquids.reduce((sum, [, { volume }]) => sum + volume, 0);
  const hasSeveral = liquids.length > 1;
  return (
    <>
      <table>
        <tbody>
          {liquids.map(([id, { volume }]) => (
            <tr key={id}>
              <td>
                <LiquidIcon color={liquidDisplayColors[id] ?? swatchColors(id)} size="xSmall" />
              </td>
              <td>
                <StyledText desktopStyle="captionSemiBold">{ingredNames[id]}</StyledText>
              </td>
              {hasSeveral && (
                <td>
                  <StyledText desktopStyle="captionRegular">({formatLiquidShare(volume, total)})</StyledText>
                </td>
              )}
              <td className={styles.volume}>
                <StyledText desktopStyle="captionRegular">
                  {t('well_volume', { volume: formatTooltipVolume(volume) })}
                </StyledText>
              </td>
            </tr>
          ))}
        </tbody>
      </table>
      {hasSeveral && (
        <div className={styles.total}>
          <StyledText desktopStyle="captionRegular">{`${wellName} Total Volume`}</StyledText>
          <StyledText desktopStyle="captionRegular">
            {t('well_volume', { volume: formatTooltipVolume(total) })}
          </StyledText>
        </div>
      )}
    </>
  );
}
