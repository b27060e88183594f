/*
 * Draws a module on the deck map as nested SVG groups. The outer group places it at its slot and
 * handles the mouse, the next turns the picture for the right side, and the innermost shifts it by
 * the corner offset for the given deck and slot. The module type, found from the model, decides
 * both the picture and whether it may turn. The status panel and the children are siblings of the
 * turning group and are placed from the labware position instead.
 */
import type { ReactElement, ReactNode } from 'react';
import type { ModuleType } from '#definitions/constants.ts';
import { IDENTITY_MATRIX, multiplyMatrices } from '#definitions/geometry/matrix.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import { AlignToModuleChildSlot } from '../space/AlignToModuleChildSlot.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './modules.module.css';
import {
  AbsorbanceReader,
  HeaterShaker,
  MagneticBlock,
  MagneticModule,
  TemperatureModule,
  VacuumModule,
} from './pictures.tsx';
import { type LidMotorState, Thermocycler } from './Thermocycler.tsx';
import { ZevoStacker } from './ZevoStacker.tsx';

/** What a picture shows of a module's state. */
export interface ModuleInnerProps {
  /**
   * Of a thermocycler, as is the block temperature below; when left out, the lid is drawn open.
   */
  lidMotorState?: LidMotorState;
  blockTargetTemp?: number | null;
  /** Of a temperature module. */
  targetTemperature?: number | null;
  /** Of a heater-shaker. */
  targetTemp?: number | null;
}

/** These are built for one side of the deck. */
const MODULES_THAT_NEVER_TURN: readonly ModuleType[] = [
  'absorbanceReaderType',
  'zevoStackerModuleType',
  'vacuumModuleType',
];

export interface ModuleProps {
  def: ModuleDefinition;
  /** Where its slot begins. */
  x: number;
  y: number;
  /** The side of the deck, towards which the module's controls face. */
  orientation?: 'left' | 'right';
  innerProps?: ModuleInnerProps;
  /** Stands beside the labware. */
  statusInfo?: ReactNode;
  children?: ReactNode;
  /** "offsetToSlot" moves the children to the module's place for labware. */
  childrenPositioningMode?: 'offsetToSlot' | 'passThrough';
  /**
   * Handed to both callbacks, and together with targetDeckId it selects the slot's transform; one
   * without the other changes no offset.
   */
  targetSlotId?: string;
  targetDeckId?: string;
  setSelectedSlot?: (slotId: string | undefined) => void;
  /**
   * Gets the slot's id on entering and null on leaving; undefined means that the module was given
   * no targetSlotId.
   */
  setHoveredSlot?: (slotId: string | null | undefined) => void;
}

export function Module({
  def,
  x,
  y,
  orientation = 'left',
  innerProps = {},
  statusInfo,
  children,
  childrenPositioningMode,
  targetSlotId,
  targetDeckId,
  setSelectedSlot,
  setHoveredSlot,
}: ModuleProps): ReactElement {
  const moduleType = getModuleType(def.model);
  // One callback is enough for the pointer cursor, even if it only follows hovering.
  const isClickable = setSelectedSlot != null || setHoveredSlot != null;
  // The status panel and the children stay outside the turning group, or their text and labware
  // would be upside down on the right side.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the pages offer the same by keyboard, in lists
    <g
      transform={`translate(${x}, ${y})`}
      data-test={`Module_${moduleType}`}
      onMouseEnter={() => setHoveredSlot?.(targetSlotId)}
      onMouseLeave={() => setHoveredSlot?.(null)}
      onClick={() => setSelectedSlot?.(targetSlotId)}
      cursor={isClickable ? 'pointer' : 'auto'}
    >
      <g transform={getTurn(def, moduleType, orientation)}>
        <g transform={getPictureOffset(def, targetDeckId, targetSlotId)} fill={COLORS.grey10}>
          {drawPicture(def, moduleType, innerProps)}
        </g>
      </g>
      {statusInfo != null && <StatusPanel def={def} orientation={orientation} statusInfo={statusInfo} />}
      {childrenPositioningMode === 'offsetToSlot' ? (
        <AlignToModuleChildSlot
          deckId={targetDeckId ?? null}
          slotId={targetSlotId ?? null}
          moduleDefinition={def}
        >
          {children}
        </AlignToModuleChildSlot>
      ) : (
        children
      )}
    </g>
  );
}

/**
 * Picks the picture and passes on only the state that it can show.
 */
function drawPicture(
  { model }: ModuleDefinition,
  moduleType: ModuleType,
  { lidMotorState = 'open', ...state }: ModuleInnerProps,
): ReactElement {
  // There is no default case, so with strict null checks the compiler rejects a module type that
  // has no picture here.
  switch (moduleType) {
    case 'magneticBlockType':
      return <MagneticBlock />;
    case 'magneticModuleType':
      return <MagneticModule />;
    case 'thermocyclerModuleType':
      return (
        <Thermocycler lidMotorState={lidMotorState} blockTargetTemp={state.blockTargetTemp} model={model} />
      );
    case 'heaterShakerModuleType':
      return <HeaterShaker targetTemp={state.targetTemp} />;
    case 'temperatureModuleType':
      return <TemperatureModule targetTemperature={state.targetTemperature} />;
    case 'absorbanceReaderType':
      return <AbsorbanceReader />;
    case 'zevoStackerModuleType':
      return <ZevoStacker />;
    case 'vacuumModuleType':
      return <VacuumModule />;
  }
}

/** Turns the picture about the middle of the slot, so that the controls face away from the deck on both sides. */
function getTurn(
  { dimensions }: ModuleDefinition,
  moduleType: ModuleType,
  orientation: 'left' | 'right',
): string | undefined {
  // The pictures are drawn for the left side, so only the right one needs a turn; undefined leaves
  // the transform attribute out.
  if (orientation === 'left' || MODULES_THAT_NEVER_TURN.includes(moduleType)) return undefined;
  // The footprint may be missing from a definition, in which case the overall size stands in for
  // it.
  const { footprintXDimension = dimensions.xDimension, footprintYDimension = dimensions.yDimension } =
    dimensions;
  // A half turn about the centre maps the footprint onto itself: 128 by 86 gives rotate(180, 64,
  // 43), and the corner at 0, 0 lands at 128, 86.
  return `rotate(180, ${footprintXDimension / 2}, ${footprintYDimension / 2})`;
}

/**
 * Gives the shift from the slot's corner to the module's corner, adjusted by the slot's matrix
 * where the definition has one.
 */
function getPictureOffset(
  { cornerOffsetFromSlot, slotTransforms }: ModuleDefinition,
  deckId: string | undefined,
  slotId: string | undefined,
): string {
  // A deck or slot that the definition doesn't list ends as undefined too, and so falls back to
  // the identity matrix below.
  const slotTransform = deckId && slotId ? slotTransforms[deckId]?.[slotId] : undefined;
  const { x, y, z } = cornerOffsetFromSlot;
  // The offset is a column of four with a closing 1, which lets the matrix's last column add a
  // translation. Only the x and y rows are used. With the identity matrix, -22.125 and 0 come out
  // as they went in.
  const [[offsetX], [offsetY]] = multiplyMatrices(slotTransform?.cornerOffsetFromSlot ?? IDENTITY_MATRIX, [
    [x],
    [y],
    [z],
    [1],
  ]) as [[number], [number]];
  return `translate(${offsetX}, ${offsetY})`;
}

/**
 * Sits against the labware's outer edge, on the side that orientation names, and is as deep as the
 * place for the labware.
 */
function StatusPanel({
  def: { dimensions, labwareOffset },
  orientation,
  statusInfo,
}: Required<Pick<ModuleProps, 'def' | 'orientation' | 'statusInfo'>>): ReactElement {
  const {
    labwareInterfaceXDimension: seatWidth = dimensions.xDimension,
    labwareInterfaceYDimension: seatHeight = dimensions.yDimension,
  } = dimensions;
  // Half the labware's width: for a seat 128 wide the panel is 64 wide and begins 64 before the
  // labware on the left, or 128 after its start on the right.
  const width = seatWidth / 2;
  return (
    <RobotCoordsForeignObject
      x={labwareOffset.x + (orientation === 'left' ? -width : seatWidth)}
      y={labwareOffset.y}
      width={width}
      height={seatHeight}
      foreignObjectProps={{ alignItems: 'center' }}
      layoutBoxProps={{ width: '100%' }}
    >
      <div className={styles.status_panel}>{statusInfo}</div>
    </RobotCoordsForeignObject>
  );
}
