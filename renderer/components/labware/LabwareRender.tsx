/*
 * Draws a labware as a stack of SVG layers: the static drawing at the bottom, then strokes, fills,
 * disabled, highlighted and selected wells, missing tips and labels. Labware with its own picture
 * goes to `AdapterInSlot` instead and gets none of these layers. Fills and marks stay out of
 * `StaticLabware`, and the callbacks pass through `useLatestCallback`, so that a page can render
 * again without drawing all wells anew.
 */
import type { MouseEventHandler, ReactElement, Ref } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { AdapterInSlot, moveToCorner, type PositioningMode } from './AdapterInSlot.tsx';
import { hasOwnPicture } from './adapters/LabwareAdapter.tsx';
import { StaticLabware } from './StaticLabware.tsx';
import { useLatestCallback } from './useLatestCallback.ts';
import { WellLabels, type WellLabelsProps } from './WellLabels.tsx';
import type { TipState } from './well-icons/tip-states.ts';
import { FilledWells, StrokedWells, WellsInDisplayState } from './well-overlays.tsx';
import type { OnWellMouseEvent, WellFill, WellGroup } from './well-types.ts';

/**
 * Only the definition is required; an overlay whose property is left out is not drawn.
 */
export interface LabwareRenderProps extends Partial<Omit<WellLabelsProps, 'definition'>> {
  definition: LabwareDefinition;
  positioningMode?: PositioningMode;
  gRef?: Ref<SVGGElement>;
  highlight?: boolean;
  highlightShadow?: boolean;
  showBorder?: boolean;
  /** Of the outline and of every well. */
  fill?: string;
  labwareStroke?: string;
  /** Shows what the wells hold. */
  wellFill?: WellFill;
  /** The outline of the filled wells. */
  strokeColor?: string;
  /**
   * One colour per well name; lies below the fills.
   */
  wellStroke?: WellFill;
  /**
   * Each group becomes a layer of its own.
   */
  disabledWells?: readonly WellGroup[];
  highlightedWells?: WellGroup;
  selectedWells?: WellGroup;
  /**
   * Lies above the fills and the other marks of a well.
   */
  missingTips?: WellGroup;
  statusByWellName?: Readonly<Record<string, TipState>>;
  /**
   * Counts from 0; the number shown is one higher.
   */
  selectedTipsByIndex?: Readonly<Record<string, number>>;
  /**
   * Gets the name of the well, not the event.
   */
  handleClickWell?: (wellName: string) => void;
  /**
   * The one callback that labware with its own picture uses too.
   */
  onLabwareClick?: MouseEventHandler;
  onMouseEnterWell?: OnWellMouseEvent;
  onMouseLeaveWell?: OnWellMouseEvent;
  /**
   * Has an effect only on labware with its own picture, placed by "offsetInSlot".
   */
  shouldRotateAdapterOrientation?: boolean;
}

/** A labware from above, with everything that pages show in and around its wells. */
export function LabwareRender({
  definition,
  positioningMode = 'passThrough',
  gRef,
  highlight,
  highlightShadow,
  showBorder,
  fill,
  labwareStroke,
  wellFill,
  strokeColor,
  wellStroke,
  disabledWells = [],
  highlightedWells,
  selectedWells,
  missingTips,
  wellLabelOption,
  wellLabelColor,
  highlightedWellLabels,
  statusByWellName,
  selectedTipsByIndex,
  shouldRotateAdapterOrientation,
  ...callbacks
}: LabwareRenderProps): ReactElement {
  // Pages may pass a new arrow function with each render; wrapping keeps that from counting as a
  // change to the static drawing. The four calls stand before the early return below, since React
  // needs the same hooks in the same order in each render, even when the definition changes from a
  // plate to an adapter.
  const onLabwareClick = useLatestCallback(callbacks.onLabwareClick);
  const onMouseEnterWell = useLatestCallback(callbacks.onMouseEnterWell);
  const onMouseLeaveWell = useLatestCallback(callbacks.onMouseLeaveWell);
  const handleClickWell = useLatestCallback(callbacks.handleClickWell);

  if (hasOwnPicture(definition)) {
    return (
      <AdapterInSlot
        definition={definition}
        positioningMode={positioningMode}
        gRef={gRef}
        highlight={highlight}
        highlightShadow={highlightShadow}
        onClick={onLabwareClick}
        shouldRotateAdapterOrientation={shouldRotateAdapterOrientation}
      />
    );
  }
  // SVG paints in document order, so moving a layer here changes what covers what. The offset sits
  // on the outer group and moves the layers together, which keeps them aligned with the wells. A
  // disabled group's key is its joined well names, such as "A5,B5", so no two groups may hold the
  // same wells in the same order.
  return (
    <g ref={gRef} transform={positioningMode === 'offsetInSlot' ? moveToCorner(definition) : undefined}>
      <StaticLabware
        definition={definition}
        highlight={highlight}
        highlightShadow={highlightShadow}
        onLabwareClick={onLabwareClick}
        onMouseEnterWell={onMouseEnterWell}
        onMouseLeaveWell={onMouseLeaveWell}
        fill={fill}
        showBorder={showBorder}
        borderStroke={labwareStroke}
        statusByWellName={statusByWellName}
        selectedTipsByIndex={selectedTipsByIndex}
        handleClickWell={handleClickWell}
      />
      {wellStroke && <StrokedWells definition={definition} strokeByWell={wellStroke} />}
      {wellFill && <FilledWells definition={definition} fillByWell={wellFill} strokeColor={strokeColor} />}
      {disabledWells.map(wells => (
        <WellsInDisplayState
          key={Object.keys(wells).join()}
          definition={definition}
          wells={wells}
          wellContents="disabledWell"
        />
      ))}
      {highlightedWells && (
        <WellsInDisplayState
          definition={definition}
          wells={highlightedWells}
          wellContents="highlightedWell"
        />
      )}
      {selectedWells && (
        <WellsInDisplayState definition={definition} wells={selectedWells} wellContents="selectedWell" />
      )}
      {missingTips && (
        <WellsInDisplayState definition={definition} wells={missingTips} wellContents="tipMissing" />
      )}
      {wellLabelOption && definition.metadata.displayCategory !== 'adapter' && (
        <WellLabels
          definition={definition}
          wellLabelOption={wellLabelOption}
          wellLabelColor={wellLabelColor}
          highlightedWellLabels={highlightedWellLabels}
        />
      )}
    </g>
  );
}
