/*
 * Draws a thermocycler from above, in the shape of its generation and with its lid open or closed.
 * Thermocycler settles the unknown lid first, then picks the picture by model and turns the target
 * temperature into a light colour. Both pictures build on the same block and lids and differ in
 * measures and trim. SVG paints in document order, so the lid comes last in order to cover the
 * block when it is closed.
 */
import type { ReactElement } from 'react';
import type { ModuleModel } from '#definitions/constants.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import { RobotCoordsForeignDiv } from '../space/RobotCoordsForeignDiv.tsx';
import { DETAIL, drawCircle, drawGrid, OUTLINE } from '../space/shapes.ts';
import { COLORS } from '../styles/tokens.ts';
import styles from './modules.module.css';
import { Seat, StatusLight } from './pictures.tsx';
import { getTemperatureLight } from './temperature-light.ts';

export type LidMotorState = 'open' | 'closed' | 'unknown';

export interface ThermocyclerProps {
  lidMotorState: LidMotorState;
  /**
   * With null or nothing the light is off.
   */
  blockTargetTemp?: number | null;
  model: ModuleModel;
}

export function Thermocycler({ lidMotorState, blockTargetTemp, model }: ThermocyclerProps): ReactElement {
  // An unknown lid replaces the whole picture with a plain panel of the module's size, so neither
  // block nor light shows.
  if (lidMotorState === 'unknown') {
    const { xDimension, yDimension } = getModuleDefinition(model).dimensions;
    return (
      <RobotCoordsForeignDiv width={xDimension} height={yDimension} innerDivProps={{ height: '100%' }}>
        <div className={styles.unknown_lid} />
      </RobotCoordsForeignDiv>
    );
  }
  // Any model but the first generation gets the second one's picture.
  const Picture = model === 'thermocyclerModuleV1' ? ThermocyclerGEN1 : ThermocyclerGEN2;
  return <Picture lidMotorState={lidMotorState} ledLightColor={getTemperatureLight(blockTargetTemp)} />;
}

/**
 * The lid is known by now, so the pictures need to tell only two states apart.
 */
export interface ThermocyclerPictureProps {
  lidMotorState: 'open' | 'closed';
  ledLightColor: string;
}

/**
 * Both lids end at the same back edge: 178 + 74 and 66 + 186 are 252. A change to one needs the
 * same change to the other.
 */
export function ThermocyclerGEN1({ lidMotorState, ledLightColor }: ThermocyclerPictureProps): ReactElement {
  return (
    <>
      <rect x={0.5} y={0.5} width={171} height={258.7} rx={5} {...OUTLINE} />
      <path d="M26 14h120M26 22h120M26 30h120M26 38h120" {...DETAIL} strokeWidth={2} strokeLinecap="round" />
      <StatusLight x={56} y={52} width={60} height={5} color={ledLightColor} />
      <Block y={82.6} />
      {lidMotorState === 'open' ? <OpenLid y={178} height={74} /> : <ClosedLid y={66} height={186} />}
    </>
  );
}

/**
 * Here the lids share the back edge at 237, from 164 + 73 and 56 + 181.
 */
export function ThermocyclerGEN2({ lidMotorState, ledLightColor }: ThermocyclerPictureProps): ReactElement {
  return (
    <>
      <rect x={0.5} y={0.5} width={171} height={244.2} rx={14} {...OUTLINE} />
      <path d="M14 32h144" {...DETAIL} />
      <StatusLight x={26} y={42} width={120} height={5} color={ledLightColor} />
      <circle cx={86} cy={17} r={6} fill={COLORS.grey20} {...DETAIL} />
      <Block y={68.8} />
      {lidMotorState === 'open' ? <OpenLid y={164} height={73} /> : <ClosedLid y={56} height={181} />}
    </>
  );
}

/**
 * Puts the wells in the middle of the housing: 22.1 + 63.9 is 86, and so is 0.5 + 171 / 2.
 */
const BLOCK_X = 22.1;

/**
 * The wells' centre is counted from the seat's corner, so both move together when y changes.
 */
function Block({ y }: { y: number }): ReactElement {
  return (
    <>
      <Seat x={BLOCK_X} y={y} />
      <path
        d={drawGrid({ centerX: BLOCK_X + 63.9, centerY: y + 42.7, size: 6, isRound: true })}
        fill={COLORS.grey35}
        {...DETAIL}
      />
    </>
  );
}

/** Stands upright behind the block, so that little more than its edge is seen. */
function OpenLid({ y, height }: { y: number; height: number }): ReactElement {
  return (
    <>
      <rect x={8} y={y} width={156} height={height} rx={6} fill={COLORS.grey20} {...OUTLINE} />
      <rect x={20} y={y + 5} width={132} height={12} rx={3} fill={COLORS.grey50} {...DETAIL} />
      <path d={`M20 ${y + 28}h132M20 ${y + height - 12}h132`} {...DETAIL} />
    </>
  );
}

/**
 * The inner panel leaves 22 in front and 40 behind: a lid of 186 at y = 66 gets a panel from 88 to
 * 212, and the two circles lie behind it at 234.
 */
function ClosedLid({ y, height }: { y: number; height: number }): ReactElement {
  return (
    <>
      <rect x={8} y={y} width={156} height={height} rx={8} fill={COLORS.grey20} {...OUTLINE} />
      <rect x={18} y={y + 22} width={136} height={height - 62} rx={6} fill={COLORS.grey10} {...DETAIL} />
      <rect x={61} y={y + 7} width={50} height={8} rx={4} fill={COLORS.grey50} {...DETAIL} />
      <path d={drawCircle(30, y + height - 18, 4) + drawCircle(142, y + height - 18, 4)} {...DETAIL} />
    </>
  );
}
