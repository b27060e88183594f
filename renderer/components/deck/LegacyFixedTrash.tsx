import type { ReactElement } from 'react';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import { COLORS } from '../styles/tokens.ts';
import { WasteBox } from './WasteBox.tsx';

/** The fixed trash of the older deck, named. Deck maps show it in place of the layer that outlines it. */
export function LegacyFixedTrash(): ReactElement {
  return (
    <RobotCoordsForeignObject
      x={266.5}
      y={272.8}
      width={125}
      height={80}
      layoutBoxProps={{ width: '100%', height: '100%' }}
    >
      <WasteBox name="trash_bin" isUpright iconColor={COLORS.grey30} backgroundColor={COLORS.grey50} />
    </RobotCoordsForeignObject>
  );
}
