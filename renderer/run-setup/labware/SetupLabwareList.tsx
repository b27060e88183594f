/*
 * Lists the starting labware in rows, first the stacks on the deck and then the groups that wait
 * off the deck. Both kinds come from one hook that reads the analysis. A press on a row stores its
 * place and its stack, and this opens the detail window; closing the window clears them. Deck rows
 * also receive the attached modules, so only they can show latch controls and securing
 * instructions.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { VACUUM_MODULE_TYPE } from '#definitions/constants.ts';
import { VACUUM_DOCK_AREA } from '#definitions/deck/constants.ts';
import { getSlotDisplayNameForArea } from '#definitions/deck/lookups.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { getLabwareStackList, OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleRenderInfoForProtocol } from '../readiness/module-matching.ts';
import { LabwareListItem } from './LabwareListItem.tsx';
import styles from './SetupLabware.module.css';
import { SlotDetailModal } from './SlotDetailModal.tsx';
import { type LocatedStack, useStartingLabware } from './starting-labware.ts';

export interface SetupLabwareListProps {
  /** By module id. */
  attachedModuleInfo: Record<string, ModuleRenderInfoForProtocol>;
  /**
   * The rows and the detail window both work from this one analysis, so what they show agrees.
   */
  protocolAnalysis: ProtocolAnalysis;
  isZevo: boolean;
  /**
   * Passed to the rows as the lock on module controls.
   */
  hasStarted: boolean;
}

/** The labware of a protocol, a row for each place. */
export function SetupLabwareList({
  attachedModuleInfo,
  protocolAnalysis,
  isZevo,
  hasStarted,
}: SetupLabwareListProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // Null means that no window is open. The stack is kept together with its place, because one
  // place may have several stacks and the name alone would not tell which was pressed.
  const [selectedStack, setSelectedStack] = useState<LocatedStack | null>(null);
  const { stacks, offDeckItems, labwareByLiquidId } = useStartingLabware(protocolAnalysis);
  // Looks at the modules of the protocol, not at those attached, so the result holds without a
  // connected module.
  const hasVacuumModule = protocolAnalysis.modules.some(
    ({ model }) => getModuleType(model) === VACUUM_MODULE_TYPE,
  );
  // Null without a vacuum module. No location equals null, so no row gets the override then; with
  // the module, the row at the dock area shows the vacuum module's icon although the module is not
  // in that stack.
  const vacuumDock = hasVacuumModule ? getSlotDisplayNameForArea(VACUUM_DOCK_AREA) : null;

  // An off-deck row shows one representative item with the quantity of its group, but a press
  // hands over all items of the group. Five equal plates thus make one row marked with 5 and open
  // a window that counts 5. Its key is the id of the representative, while the deck rows use their
  // index.
  return (
    <div className={styles.list}>
      <div className={styles.header}>
        <StyledText desktopStyle="bodyDefaultRegular">{formatText(t('location'), 'capitalize')}</StyledText>
        <StyledText desktopStyle="bodyDefaultRegular">{t('labware_name')}</StyledText>
      </div>
      {getLabwareStackList(stacks).map(({ location, stack }, index) => (
        <LabwareListItem
          // biome-ignore lint/suspicious/noArrayIndexKey: a place may hold several stacks, and the list never changes
          key={index}
          slotName={location}
          stackedItems={stack}
          attachedModuleInfo={attachedModuleInfo}
          areModulesLocked={hasStarted}
          isZevo
          labwareByLiquidId={labwareByLiquidId}
          moduleTypeOverride={location === vacuumDock ? VACUUM_MODULE_TYPE : undefined}
          onClick={() => setSelectedStack({ slotName: location, stack })}
        />
      ))}
      {offDeckItems.map(({ representativeItem, stackedItems, quantity }) => (
        <LabwareListItem
          key={representativeItem.labwareId}
          slotName={OFF_DECK}
          stackedItems={[representativeItem]}
          offDeckQuantity={quantity}
          isZevo={isZevo}
          onClick={() => setSelectedStack({ slotName: OFF_DECK, stack: stackedItems })}
        />
      ))}
      {selectedStack && (
        <SlotDetailModal
          slotName={selectedStack.slotName}
          stackedItems={selectedStack.stack}
          labwareByLiquidId={labwareByLiquidId}
          mostRecentAnalysis={protocolAnalysis}
          isZevo={isZevo}
          closeModal={() => setSelectedStack(null)}
        />
      )}
    </div>
  );
}
