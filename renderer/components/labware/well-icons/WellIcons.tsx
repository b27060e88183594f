/*
 * Draws the state of a tip, well or nozzle as a small SVG icon. TipStateIcon and WellStateIcon
 * turn a state into one of the icons and return null for a state they do not draw. Round icons
 * live in a box of 20 by 20 that is scaled to size, while icons of other wells take their box from
 * getWellIconDimensions. The base shape carries data-wellname, and the marks over it ignore the
 * pointer, so that a hit lands on the named element.
 */
import type { ReactElement, ReactNode } from 'react';
import { COLORS } from '../../styles/tokens.ts';
import { getWellIconDimensions, type TipState, type WellIconParent, type WellMap } from './tip-states.ts';
import styles from './well-icons.module.css';

interface NamedWellProps {
  /** Drag selection finds the well by it. */
  wellName: string;
  /**
   * Applies to round icons; a rectangular well is as large as wellMap says, whatever is passed
   * here.
   */
  size?: string;
}

const EMPTY_FILL = '#CBCCCC';
/** From the centre of a circle with radius 9 to its diagonal. */
const DIAGONAL = 9 * Math.SQRT1_2;

export function NewTip({ size = '20', wellName }: NamedWellProps): ReactElement {
  // The inner circle inherits fill none from IconSvg, so it is a ring with the base colour showing
  // through.
  return (
    <IconSvg width={size} height={size}>
      <circle cx={10} cy={10} r={10} fill={COLORS.blue35} data-wellname={wellName} />
      <circle cx={10} cy={10} r={5} stroke={COLORS.grey50} strokeWidth={2} pointerEvents="none" />
    </IconSvg>
  );
}

export function UsedTip({ size = '20', wellName }: NamedWellProps): ReactElement {
  // The dot reaches 4.5 + 1.5 = 6 from the centre, the same as the outer edge of the ring in
  // NewTip.
  return (
    <IconSvg width={size} height={size}>
      <circle cx={10} cy={10} r={10} fill={COLORS.blue35} data-wellname={wellName} />
      <circle
        cx={10}
        cy={10}
        r={4.5}
        fill={COLORS.grey50}
        stroke={COLORS.grey50}
        strokeWidth={3}
        pointerEvents="none"
      />
    </IconSvg>
  );
}

function InaccessibleTip({ size = '20', wellName }: NamedWellProps): ReactElement {
  // A radius of 9 leaves room in the box for the stroke, half of which lies outside the circle.
  return (
    <IconSvg width={size} height={size}>
      <circle cx={10} cy={10} r={9} fill={COLORS.grey20} stroke={COLORS.grey40} data-wellname={wellName} />
      <path d="M6.5 6.5l7 7M13.5 6.5l-7 7" stroke={COLORS.grey50} strokeWidth={2} pointerEvents="none" />
    </IconSvg>
  );
}

export interface SelectedWellProps extends NamedWellProps {
  wellMap: WellMap;
  textInsideTip?: string;
  isUsed?: boolean;
  isError?: boolean;
  isSelected?: boolean;
  showStroke?: boolean;
}

export function SelectedWell({
  wellMap,
  wellName,
  size,
  textInsideTip,
  isUsed = false,
  isError = false,
  isSelected = true,
  showStroke = false,
}: SelectedWellProps): ReactElement {
  // Text takes the place of the stroke: a well that shows text is drawn without one even if
  // showStroke is set.
  const isStroked = showStroke && textInsideTip == null;
  const shape = {
    fill: getSelectedFill(isError, isUsed, isSelected),
    ...(isStroked && { stroke: COLORS.black90, strokeWidth: 2 }),
    'data-wellname': wellName,
  };
  const text = textInsideTip != null && (
    <text
      x={10}
      y={11}
      textAnchor="middle"
      dominantBaseline="middle"
      fill={COLORS.white}
      className={styles.selected_tip_text}
      pointerEvents="none"
    >
      {textInsideTip}
    </text>
  );
  // A1 decides the shape for the whole labware, and a map without A1 takes the rectangular branch.
  // With a stroke of 2 the radius drops to 9, so the outer edge still ends at 10, where the box
  // ends.
  if (wellMap.A1?.shape === 'circular') {
    return (
      <IconSvg width={size} height={size}>
        <circle cx={10} cy={10} r={isStroked ? 9 : 10} {...shape} />
        {text}
      </IconSvg>
    );
  }
  const { width, height } = getWellIconDimensions(wellMap);
  const corner = isStroked ? 1 : 0;
  return (
    <IconSvg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
      <rect x={corner} y={corner} width={width} height={height} {...shape} />
      {text}
    </IconSvg>
  );
}

/**
 * An error outranks use, and use outranks selection, so isSelected matters only when the other two
 * are false.
 */
function getSelectedFill(isError: boolean, isUsed: boolean, isSelected: boolean): string {
  if (isError) return COLORS.red50;
  if (isUsed) return COLORS.yellow50;
  return isSelected ? COLORS.blue50 : COLORS.blue35;
}

export interface EmptyWellProps extends NamedWellProps {
  wellMap: WellMap;
  parentType: WellIconParent;
}

export function EmptyWell({ size, wellMap, wellName, parentType }: EmptyWellProps): ReactElement {
  const stroke = parentType === 'labware' ? COLORS.grey50 : COLORS.black90;
  const shape = { fill: EMPTY_FILL, stroke, strokeWidth: 2, 'data-wellname': wellName };
  if (wellMap.A1?.shape === 'circular') {
    // The slash ends on the circle: 9 times 0.7071 is about 6.36, so it runs from 3.64 to 16.36 on
    // both axes.
    const start = 10 - DIAGONAL;
    const end = 10 + DIAGONAL;
    return (
      <IconSvg width={size} height={size}>
        <circle cx={10} cy={10} r={9} {...shape} />
        <path d={`M${start} ${start}L${end} ${end}`} stroke={stroke} strokeWidth={2} pointerEvents="none" />
      </IconSvg>
    );
  }
  const { width, height } = getWellIconDimensions(wellMap);
  return (
    <IconSvg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
      <rect width={width} height={height} {...shape} />
      <path d={`M0 0L${width} ${height}`} stroke={stroke} strokeWidth={1} pointerEvents="none" />
    </IconSvg>
  );
}

export interface TipStateIconProps extends NamedWellProps {
  type: TipState | undefined;
  /** Shown on a selected tip. */
  text?: string;
  wellMap: WellMap;
}

export function TipStateIcon({
  type,
  size,
  text,
  wellMap,
  wellName,
}: TipStateIconProps): ReactElement | null {
  // The text goes only to the three selected states; a new or used tip does not show it.
  const selected = { size, wellMap, wellName, textInsideTip: text };
  switch (type) {
    case 'new':
      return <NewTip size={size} wellName={wellName} />;
    case 'used':
      return <UsedTip size={size} wellName={wellName} />;
    case 'selected':
      return <SelectedWell {...selected} />;
    case 'selected_used':
      return <SelectedWell {...selected} isUsed />;
    case 'selected_error':
      return <SelectedWell {...selected} isError />;
    case 'no':
      // The fixed parentType gives an empty place in a rack the grey stroke rather than the black
      // one.
      return <EmptyWell size={size} wellMap={wellMap} wellName={wellName} parentType="labware" />;
    case 'inaccessible':
      return <InaccessibleTip size={size} wellName={wellName} />;
    default:
      return null;
  }
}

export interface WellStateIconProps extends EmptyWellProps {
  type: TipState | undefined;
  showStroke?: boolean;
}

/**
 * Inaccessible here means the struck-through EmptyWell, whereas TipStateIcon draws a crossed disc
 * for the same state. The parentType matters for this state alone.
 */
export function WellStateIcon({
  type,
  showStroke = false,
  parentType,
  ...well
}: WellStateIconProps): ReactElement | null {
  switch (type) {
    case 'selected':
      return <SelectedWell {...well} showStroke={showStroke} />;
    case 'unselected':
      return <SelectedWell {...well} showStroke={showStroke} isSelected={false} />;
    case 'selected_error':
      // The red fill comes from isError, which is tested before isSelected, and showStroke is not
      // passed on for this state.
      return <SelectedWell {...well} isSelected={false} isError />;
    case 'inaccessible':
      return <EmptyWell {...well} parentType={parentType} />;
    default:
      return null;
  }
}

/**
 * The fill of none is inherited, so each shape that should be solid must set its own. The icon is
 * hidden from assistive technology, and in StaticLabware the svg around it carries the well's
 * name.
 */
function IconSvg({
  width,
  height,
  viewBox = '0 0 20 20',
  children,
}: {
  width?: string;
  height?: string;
  viewBox?: string;
  children: ReactNode;
}): ReactElement {
  return (
    <svg width={width} height={height} viewBox={viewBox} fill="none" aria-hidden="true">
      {children}
    </svg>
  );
}
