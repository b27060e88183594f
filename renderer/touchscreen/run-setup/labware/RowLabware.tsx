/*
 * Draws one row of the labware list: a button that tells the place, the module and the labware
 * there, and next to it a latch control if a heater-shaker is matched. The stack is split into its
 * first module, which gives the icon and the attached match, and its labware items, which are
 * grouped with quantities. Each group is then drawn with its names and its tags for quantity and
 * liquids.
 */
import type { ReactElement } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { HEATERSHAKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import type { LiquidVolumesByLiquid } from '#definitions/protocol/liquids.ts';
import {
  getFirstModuleInStack,
  groupLabwareWithQuantities,
  isLabwareItem,
  type LabwareWithQuantity,
  OFF_DECK,
  type StackItem,
} from '#definitions/protocol/stacks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleRenderInfoForProtocol } from '#renderer/run-setup/readiness/module-matching.ts';
import { LabwareLatch } from './LabwareLatch.tsx';
import styles from './labware.module.css';

export interface RowLabwareProps {
  /** By module id. */
  attachedProtocolModules: Record<string, ModuleRenderInfoForProtocol>;
  /** A location of the deck, or "offDeck". */
  slotName: string;
  /**
   * For an off-deck group this holds just the representative item, so the real number has to come
   * in as the off-deck quantity.
   */
  stackedItems: readonly StackItem[];
  labwareByLiquidId: LiquidVolumesByLiquid;
  /** How many of them stand beside the robot. */
  offDeckQuantity?: number;
  onClick: () => void;
}

/** What stands in one place. */
export function RowLabware({
  attachedProtocolModules,
  slotName,
  stackedItems,
  labwareByLiquidId,
  offDeckQuantity,
  onClick,
}: RowLabwareProps): ReactElement {
  const { t } = useTranslation('protocol_command_text');
  const module = getFirstModuleInStack(stackedItems);
  // Empty when the stack has no module, when its id has no entry, or when the entry has no match.
  // The row then goes without the latch control.
  const attached = module && attachedProtocolModules[module.moduleId]?.attachedModuleMatch;
  // Modules and other items that aren't labware are taken out first, so they add neither names nor
  // quantities.
  const groups = groupLabwareWithQuantities(stackedItems.filter(isLabwareItem), labwareByLiquidId);
  // Group quantities of 1 and 1, or a single 3, count as stacked; a single 1 does not. The
  // off-deck quantity plays no part here and shows up in the quantity tag instead.
  const isStacked = groups.length > 1 || groups.some(({ quantity }) => quantity > 1);
  // The latch control is a sibling of the button, not a child, so a press on it doesn't also open
  // the stack.
  return (
    <div className={styles.row}>
      <ListButton type="noActive" className={styles.row_button} onClick={onClick}>
        <span className={styles.location}>
          <RobotInfoLabel deckLabel={slotName === OFF_DECK ? t('off_deck').toUpperCase() : slotName} />
          {module && (
            <RobotInfoLabel
              iconName={MODULE_ICON_NAME_BY_TYPE[getModuleType(module.moduleModel)]}
              svgSize="1.25rem"
            />
          )}
          {isStacked && <RobotInfoLabel iconName="stacked" svgSize="1.25rem" />}
        </span>
        <span className={styles.groups}>
          {groups.map(group => (
            <LabwareGroup key={group.labwareId} group={group} quantity={offDeckQuantity ?? group.quantity} />
          ))}
        </span>
        <Icon name="more" size="3rem" flex="none" />
      </ListButton>
      {attached?.moduleType === HEATERSHAKER_MODULE_TYPE && <LabwareLatch matchedHeaterShaker={attached} />}
    </div>
  );
}

/**
 * Takes two quantities on purpose. The separate one is shown to the user and may be the off-deck
 * number, while the one inside the group picks the wording for liquids. With 3 off deck, a group
 * quantity of 1 and 2 liquids, the tags give a quantity of 3 and the number of liquids, 2. With a
 * group quantity of 2, the second tag speaks of multiple layouts instead.
 */
function LabwareGroup({
  group: { displayName, definitionName, lidDisplayName, quantity: groupQuantity, liquids },
  quantity,
}: {
  group: LabwareWithQuantity;
  quantity: number;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // The comparisons with 0 yield booleans, which React leaves out; a bare number would print a 0
  // in the row. The wrapper around the tags appears only if at least one tag will be in it.
  return (
    <span className={styles.group}>
      <StyledText as="span" oddStyle="bodyTextSemiBold">
        {displayName}
      </StyledText>
      {definitionName && (
        <StyledText as="span" oddStyle="bodyTextRegular" className={styles.minor}>
          {definitionName}
        </StyledText>
      )}
      {lidDisplayName && (
        <StyledText as="span" oddStyle="bodyTextRegular" className={styles.minor}>
          {lidDisplayName}
        </StyledText>
      )}
      {(quantity > 1 || liquids > 0) && (
        <span className={styles.tags}>
          {quantity > 1 && <Tag type="default" text={t('labware_quantity', { quantity })} />}
          {liquids > 0 && (
            <Tag
              type="default"
              text={
                groupQuantity > 1
                  ? t('multiple_liquid_layouts')
                  : t('number_of_liquids', { number: liquids, count: liquids })
              }
            />
          )}
        </span>
      )}
    </span>
  );
}
