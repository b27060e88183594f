/*
 * Draws one row of the setup list: the place, an icon for its module, the labware grouped by kind,
 * and at the end the controls that a module needs before the run. The stack is read twice, once
 * for its first module and once for its labware items, and the module type found decides which
 * control follows. Pressing the main part of the row calls back to the parent, while the latch
 * control and the link to instructions act on their own. The link keeps its own open state, so the
 * parent knows nothing of its window.
 */
import { type ReactElement, useState } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { MODULE_ICON_NAME_BY_TYPE } from '#components/icons/ModuleIcon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import {
  HEATERSHAKER_MODULE_TYPE,
  MAGNETIC_MODULE_TYPE,
  type ModuleType,
  THERMOCYCLER_MODULE_TYPE,
  THERMOCYCLER_MODULE_V2,
} from '#definitions/constants.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import type { LiquidVolumesByLiquid } from '#definitions/protocol/liquids.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import {
  getFirstModuleInStack,
  groupLabwareWithQuantities,
  isLabwareItem,
  type LabwareWithQuantity,
  OFF_DECK,
  type StackItem,
} from '#definitions/protocol/stacks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleRenderInfoForProtocol } from '../readiness/module-matching.ts';
import styles from './LabwareListItem.module.css';
import { LatchControl } from './LatchControl.tsx';
import { type ManuallySecuredModuleType, SecureLabwareModal } from './SecureLabwareModal.tsx';
import { StandaloneLabware } from './StandaloneLabware.tsx';

/**
 * Most of these are optional because callers use the row in different ways. Off-deck rows give a
 * quantity and no module information, while deck rows give module information and liquids.
 */
export interface LabwareListItemProps {
  /** A location of the deck, or "offDeck". */
  slotName: string;
  stackedItems: readonly StackItem[];
  /**
   * Replaces the counted quantity of each group in the row. Callers that set it pass a single
   * representative item, so the count of the stack itself would be too low.
   */
  offDeckQuantity?: number;
  /** By module id; only where users may secure labware on modules. */
  attachedModuleInfo?: Record<string, ModuleRenderInfoForProtocol>;
  /** Whether the run moves the modules itself. */
  areModulesLocked?: boolean;
  isZevo: boolean;
  labwareByLiquidId?: LiquidVolumesByLiquid;
  /** Shows pictures of the labware. */
  definitionsByURI?: LabwareDefinitionsByUri;
  /** Where labware belongs to a module without standing on it. */
  moduleTypeOverride?: ModuleType;
  onClick: () => void;
}

/** What stands in one place. */
export function LabwareListItem({
  slotName,
  stackedItems,
  offDeckQuantity,
  attachedModuleInfo,
  areModulesLocked = false,
  isZevo,
  labwareByLiquidId,
  definitionsByURI,
  moduleTypeOverride,
  onClick,
}: LabwareListItemProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // Only the label is translated; the comparison needs the untranslated constant.
  const slotLabel = slotName === OFF_DECK ? t('off_deck').toUpperCase() : slotName;
  const module = getFirstModuleInStack(stackedItems);
  // A module that is really in the stack wins over the override, which serves only stacks without
  // one.
  const moduleType = module ? getModuleType(module.moduleModel) : moduleTypeOverride;
  // Modules are filtered out first, since only labware items can be grouped. Without liquid
  // volumes the grouping still runs.
  const groups = groupLabwareWithQuantities(stackedItems.filter(isLabwareItem), labwareByLiquidId);
  // Two different labwares count as stacked, and so do two of the same kind in one group. The
  // off-deck quantity plays no part: one representative item with a quantity of 3 gets a quantity
  // tag but no stack icon.
  const isStacked = groups.length > 1 || groups.some(({ quantity }) => quantity > 1);

  // The latch control and the link stand beside the list button, not inside it, because they hold
  // buttons themselves and a press on them must not open the details of the row. Both need module
  // information. The latch also needs a module in the stack, since its id is the key to the
  // attached one; with no match it receives null and is disabled. A thermocycler gets the link
  // unless it is of the second generation model.
  return (
    <div className={styles.row}>
      <ListButton type="noActive" className={styles.main} onClick={onClick}>
        <span className={styles.location}>
          {isZevo ? (
            <RobotInfoLabel deckLabel={slotLabel} />
          ) : (
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
              {slotLabel}
            </StyledText>
          )}
          {moduleType && <RobotInfoLabel iconName={MODULE_ICON_NAME_BY_TYPE[moduleType]} />}
          {isStacked && <RobotInfoLabel iconName="stacked" />}
        </span>
        <span className={styles.groups}>
          {groups.map(group => (
            <LabwareGroup
              key={group.labwareId}
              group={group}
              quantity={offDeckQuantity ?? group.quantity}
              definition={definitionsByURI?.[group.definitionUri]}
            />
          ))}
        </span>
        <Icon name="more" size="1rem" flexShrink={0} />
      </ListButton>
      {attachedModuleInfo && module && moduleType === HEATERSHAKER_MODULE_TYPE && (
        <LatchControl
          slotName={slotLabel}
          module={attachedModuleInfo[module.moduleId]?.attachedModuleMatch ?? null}
          isLocked={areModulesLocked}
        />
      )}
      {attachedModuleInfo &&
        (moduleType === MAGNETIC_MODULE_TYPE ||
          (moduleType === THERMOCYCLER_MODULE_TYPE && module?.moduleModel !== THERMOCYCLER_MODULE_V2)) && (
          <SecureLabwareLink type={moduleType} />
        )}
    </div>
  );
}

/**
 * Takes two quantities that may differ. The one passed separately is shown to the user, while the
 * one inside the group decides how liquids are described: a group of 2 or more gets a general text
 * on several layouts, and a single labware gets its number of liquids.
 */
function LabwareGroup({
  group: { displayName, definitionName, lidDisplayName, quantity: groupQuantity, liquids },
  quantity,
  definition,
}: {
  group: LabwareWithQuantity;
  quantity: number;
  /**
   * Undefined when the caller gave no definitions or the URI is not among them; the picture is
   * then left out and the names remain.
   */
  definition: LabwareDefinitionsByUri[string] | undefined;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  return (
    <span className={styles.group}>
      {definition && (
        <span className={styles.picture}>
          <StandaloneLabware definition={definition} />
        </span>
      )}
      <span className={styles.names}>
        <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
          {displayName}
        </StyledText>
        {definitionName && (
          <StyledText as="span" desktopStyle="bodyDefaultRegular" className={styles.minor}>
            {definitionName}
          </StyledText>
        )}
        {lidDisplayName && (
          <StyledText as="span" desktopStyle="bodyDefaultRegular" className={styles.minor}>
            {t('with_lid', { lidDisplayName })}
          </StyledText>
        )}
      </span>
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
    </span>
  );
}

/**
 * Accepts only the module types that have instructions, so the condition in the row must narrow
 * the type before this is used.
 */
function SecureLabwareLink({ type }: { type: ManuallySecuredModuleType }): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // Held here so that each row opens its own window; the window is mounted only while this is
  // true.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className={styles.attention}>
      <Btn type="button" className={styles.instructions_link} onClick={() => setIsOpen(true)}>
        <Icon name="information" size="0.75rem" />
        <span className={linkTextClass('link')}>{t('secure_labware_instructions')}</span>
      </Btn>
      {isOpen && <SecureLabwareModal type={type} onCloseClick={() => setIsOpen(false)} />}
    </div>
  );
}
