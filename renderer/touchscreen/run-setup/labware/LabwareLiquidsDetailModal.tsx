/*
 * Draws a dialog, through a portal, that pairs a picture of one labware with the cards of the
 * liquids in it. The liquids are first narrowed to those with an entry for this labware, and
 * picture and cards both work from that lookup. The selected liquid id is the one piece of state:
 * it decides which wells are highlighted and which are disabled, and the card list gets its
 * setter.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getWellsWithLiquid } from '#core/helpers/analysis.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  getLabwareWellColors,
  getLiquidsByIdForLabware,
  getLiquidsWithMixedGroups,
  type LiquidVolumesByLiquid,
} from '#definitions/protocol/liquids.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { LiquidCardList } from '#renderer/run-setup/labware/LiquidCardList.tsx';
import { StandaloneLabware } from '#renderer/run-setup/labware/StandaloneLabware.tsx';
import styles from './labware.module.css';

export interface LabwareLiquidsDetailModalProps {
  labwareId: string;
  labwareByLiquidId: LiquidVolumesByLiquid;
  labwareDisplayName: string;
  labwareDefinition: LabwareDefinition;
  /** Counted from below; only where a stack holds different labware. */
  stackPosition?: number;
  mostRecentAnalysis: ProtocolAnalysis;
  closeModal: () => void;
}

/** Which liquids belong into which wells of one labware. */
export function LabwareLiquidsDetailModal({
  labwareId,
  labwareByLiquidId,
  labwareDisplayName,
  labwareDefinition,
  stackPosition,
  mostRecentAnalysis: { commands, liquids },
  closeModal,
}: LabwareLiquidsDetailModalProps): ReactElement {
  const liquidsByIdForLabware = getLiquidsByIdForLabware(labwareId, labwareByLiquidId);
  // The filter keeps the order it is given: of liquids a, b and c, with entries for c and a, it
  // leaves a, c.
  const liquidsInLoadOrder = getLiquidsWithMixedGroups(liquids, commands).filter(
    ({ id }) => liquidsByIdForLabware[id] !== undefined,
  );
  // The first liquid in load order starts out selected. The fallback keeps the state a string when
  // the list is empty.
  const [selectedLiquidId, setSelectedLiquidId] = useState(liquidsInLoadOrder[0]?.id ?? '');
  // Worked out anew on each render, so it follows the selection: with a, b and c listed and b
  // selected, the wells of a and c are disabled.
  const otherLiquidIds = liquidsInLoadOrder.map(({ id }) => id).filter(id => id !== selectedLiquidId);
  return createPortal(
    <OddModal
      modalSize="large"
      header={{
        title: labwareDisplayName,
        tagText: stackPosition === undefined ? undefined : String(stackPosition),
        hasExitIcon: true,
      }}
      onOutsideClick={closeModal}
      className={styles.liquids}
    >
      <StandaloneLabware
        definition={labwareDefinition}
        width="33rem"
        wellFill={getLabwareWellColors(labwareId, liquids, labwareByLiquidId, commands)}
        highlightedWells={getWellsWithLiquid(liquidsByIdForLabware, selectedLiquidId)}
        disabledWells={getWellsWithLiquid(liquidsByIdForLabware, otherLiquidIds)}
      />
      <LiquidCardList
        selectedLabwareDefinition={labwareDefinition}
        {...{ selectedLiquidId, setSelectedLiquidId, liquidsInLoadOrder, liquidsByIdForLabware }}
      />
    </OddModal>,
    getTopPortalEl(),
  );
}
