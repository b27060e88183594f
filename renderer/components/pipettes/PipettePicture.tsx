/*
 * Draws a pipette as one SVG out of plain shapes, chosen by `kind`. The 96-channel kind has its
 * own drawing in a wider view box; for the others `SmallPipette` splits the kind into category and
 * size and sets a body from `BODIES` over one nozzle or a row of eight. The pieces meet by fixed
 * coordinates: nozzle parts start at y 186 and are painted first, so that the body, which ends at
 * 188 or 190, covers their upper edge. Moving one piece means moving its neighbours.
 */
import type { CSSProperties, ReactElement } from 'react';
import type { PipetteCategory } from '#definitions/pipettes/types.ts';
import { DETAIL, drawRectangle } from '../space/shapes.ts';
import { COLORS } from '../styles/tokens.ts';

/** What the pictures tell apart; all 96-channel pipettes look the same. */
export type PipetteKind = `${PipetteCategory}-${'single' | 'multi'}` | 'ninety-six';

/** Thicker than in deck drawings: pipettes are shown small. */
const OUTLINE = { stroke: COLORS.black90, strokeWidth: 3, strokeLinejoin: 'round' } as const;

/**
 * Half of the 160 units that a small pipette's view box is wide. The bodies are centred on it by
 * their own numbers, such as 44 + 72 / 2, so a change here alone would shift only the nozzle row
 * and the dot on the ZEVO body.
 */
const CENTER = 80;

export interface PipettePictureProps {
  kind: PipetteKind;
  label: string;
  style?: CSSProperties;
}

/** A pipette from the side, as it hangs on its mount. */
export function PipettePicture({ kind, label, style }: PipettePictureProps): ReactElement {
  return (
    <svg
      viewBox={kind === 'ninety-six' ? '0 0 280 300' : '0 0 160 300'}
      height="100%"
      style={style}
      role="img"
      aria-label={label}
    >
      {kind === 'ninety-six' ? <NinetySixChannels /> : <SmallPipette kind={kind} />}
    </svg>
  );
}

function SmallPipette({ kind }: { kind: Exclude<PipetteKind, 'ninety-six'> }): ReactElement {
  // "GEN2-multi" gives "GEN2" and "multi". The cast holds only while no category has a hyphen in
  // its name.
  const [category, size] = kind.split('-') as [PipetteCategory, 'single' | 'multi'];
  const Body = BODIES[category];
  return (
    <>
      {size === 'single' ? <SingleNozzle /> : <Nozzles count={8} center={CENTER} top={212} width={136} />}
      <Body />
    </>
  );
}

/**
 * The `Record` type makes a category without a body a compile error.
 */
const BODIES: Record<PipetteCategory, () => ReactElement> = {
  GEN1: () => (
    <>
      <rect x={62} y={4} width={36} height={22} fill={COLORS.grey35} {...OUTLINE} />
      <rect x={44} y={24} width={72} height={164} rx={3} fill={COLORS.grey10} {...OUTLINE} />
      <rect x={56} y={44} width={48} height={70} fill={COLORS.grey30} {...DETAIL} />
      <path d="M56 136h48M56 148h48M56 160h48" {...DETAIL} strokeWidth={3} />
    </>
  ),
  GEN2: () => (
    <>
      <path d="M62 4h36l18 26v158H44V30Z" fill={COLORS.grey10} {...OUTLINE} />
      <path d="M44 128h72v26H44z" fill={COLORS.grey50} {...OUTLINE} />
      <rect x={60} y={48} width={40} height={60} rx={6} fill={COLORS.white} {...DETAIL} />
    </>
  ),
  ZEVO: () => (
    <>
      <rect x={42} y={4} width={76} height={184} rx={18} fill={COLORS.white} {...OUTLINE} />
      <rect x={42} y={64} width={76} height={84} fill={COLORS.grey20} {...OUTLINE} />
      <rect x={62} y={28} width={36} height={8} rx={4} fill={COLORS.blue50} />
      <circle cx={CENTER} cy={168} r={7} fill={COLORS.grey35} {...DETAIL} />
    </>
  ),
};

function SingleNozzle(): ReactElement {
  return (
    <>
      <path d="M52 186h56l-16 30h-24z" fill={COLORS.grey35} {...OUTLINE} />
      <path d="M70 216h20v38h-20z" fill={COLORS.white} {...OUTLINE} />
      <path d="M74 254h12v40h-12z" fill={COLORS.grey35} {...OUTLINE} />
    </>
  );
}

/** The front row of nozzles below their block. */
function Nozzles({
  count,
  center,
  top,
  width,
}: {
  count: number;
  center: number;
  top: number;
  width: number;
}): ReactElement {
  // Eight nozzles over 136 units stand 17 apart, twelve over 228 stand 19 apart.
  const pitch = width / count;
  // Half a pitch puts a nozzle in the middle of its share, and 4 is half its own width: the first
  // of eight starts at 80 - 68 + 8.5 - 4 = 16.5. The tops lie 2 units inside the block, which is
  // painted over them.
  const nozzles = Array.from({ length: count }, (_, index) =>
    drawRectangle({
      x: center - width / 2 + (index + 0.5) * pitch - 4,
      y: top + 36,
      width: 8,
      height: 46,
    }),
  );
  return (
    <>
      <path d={nozzles.join('')} fill={COLORS.grey35} {...OUTLINE} strokeWidth={2} />
      <path d={`M${center - 30} ${top - 26}h60l16 28h-92z`} fill={COLORS.grey35} {...OUTLINE} />
      <rect
        x={center - width / 2}
        y={top}
        width={width}
        height={38}
        rx={4}
        fill={COLORS.white}
        {...OUTLINE}
      />
    </>
  );
}

/**
 * The two posts bridge the gap from the body's edge at y 190 to the block at 212. They stand clear
 * of the sloped neck between them, which is 92 wide at its foot.
 */
function NinetySixChannels(): ReactElement {
  return (
    <>
      <Nozzles count={12} center={140} top={212} width={228} />
      <rect x={30} y={4} width={220} height={186} rx={18} fill={COLORS.white} {...OUTLINE} />
      <rect x={30} y={64} width={220} height={84} fill={COLORS.grey20} {...OUTLINE} />
      <rect x={110} y={28} width={60} height={8} rx={4} fill={COLORS.blue50} />
      <path d="M44 190v22M236 190v22" {...OUTLINE} strokeWidth={8} />
    </>
  );
}
