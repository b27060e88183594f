/*
 * Lists the labware that the commands call for, with a row and a small menu for each entry. The
 * table counts the labware and passes ready values to the rows; a row gives its definition on to
 * the menu. Each menu keeps its own state and opens the full labware details through a portal, so
 * the table knows nothing of which details are open.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefIsStandard, getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { LabwareDetails } from '#renderer/labware/details/LabwareDetails.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getRequiredLabwareQuantities } from '#renderer/run-setup/labware-quantities.ts';
import styles from './ProtocolLabwareDetails.module.css';

/** How many of each labware the protocol needs. */
export function ProtocolLabwareDetails({ commands }: { commands: readonly RunTimeCommand[] }): ReactElement {
  const { t } = useTranslation('protocol_details');
  // Recounted only when the commands array is a different one. The hook stands before the return
  // for an empty list, so that the order of hooks does not depend on the data.
  const quantities = useMemo(() => getRequiredLabwareQuantities(commands), [commands]);
  if (quantities.length === 0) return <InfoScreen content={t('no_labware_specified')} />;
  // The row key joins the definition's URI with the lid name, so the same labware can have one row
  // with a lid and another without. With the URI alone those two would have equal keys.
  return (
    <div className={styles.table}>
      <div className={styles.header}>
        <StyledText
          desktopStyle="bodyDefaultRegular"
          className={styles.name_header}
          data-testid="ProtocolLabwareDetails_labware_name"
        >
          {t('labware_name')}
        </StyledText>
        <StyledText
          desktopStyle="bodyDefaultRegular"
          className={styles.quantity}
          data-testid="ProtocolLabwareDetails_quantity"
        >
          {t('quantity')}
        </StyledText>
      </div>
      <div className={styles.rows}>
        {quantities.map(({ labwareDef, quantity, lidDisplayName }) => (
          <ProtocolLabwareDetailItem
            key={`${getLabwareDefURI(labwareDef)} ${lidDisplayName}`}
            isStandard={getLabwareDefIsStandard(labwareDef)}
            displayName={labwareDef.metadata.displayName}
            quantity={quantity}
            labware={{ definition: labwareDef }}
            lidDisplayName={lidDisplayName}
          />
        ))}
      </div>
    </div>
  );
}

interface ProtocolLabwareDetailItemProps {
  /** One of the maker's own definitions. */
  isStandard: boolean;
  /**
   * Taken by the table from the definition's metadata, though the row could also reach it through
   * labware.
   */
  displayName: string;
  quantity: number;
  /**
   * The object form is what LabwareDetails receives in the end; the row passes it along unchanged.
   */
  labware: { definition: LabwareDefinition };
  /**
   * Undefined or empty leaves out the second line under the name.
   */
  lidDisplayName?: string;
}

/**
 * One row of the table. It does no lookups: the table has already worked out the name, the
 * quantity and whether the check mark belongs there.
 */
export function ProtocolLabwareDetailItem({
  isStandard,
  displayName,
  quantity,
  labware,
  lidDisplayName,
}: ProtocolLabwareDetailItemProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  return (
    <div className={styles.row}>
      <div className={styles.name}>
        {isStandard && <Icon name="check-decagram" size="1rem" color={COLORS.blue50} flexShrink={0} />}
        <div>
          <StyledText desktopStyle="bodyDefaultRegular">{displayName}</StyledText>
          {lidDisplayName && (
            <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
              {t('with_lid_name', { lid: lidDisplayName })}
            </StyledText>
          )}
        </div>
      </div>
      <StyledText desktopStyle="bodyDefaultRegular" className={styles.quantity}>
        {quantity}
      </StyledText>
      <div className={styles.menu}>
        <LabwareDetailOverflowMenu labware={labware} />
      </div>
    </div>
  );
}

/**
 * The menu of one row, with a single entry that opens the labware details. Its prop type is picked
 * from the row's, so the two cannot drift apart.
 */
export function LabwareDetailOverflowMenu({
  labware,
}: Pick<ProtocolLabwareDetailItemProps, 'labware'>): ReactElement {
  const { t } = useTranslation('protocol_details');
  // Held per row, so opening one definition leaves the other rows alone. The details are mounted
  // only while this is true, so they start with fresh component state each time they are opened.
  const [isDefinitionShown, setIsDefinitionShown] = useState(false);
  // The props from PopupMenu are spread first, so that the label and menuOf set here win over any
  // of the same name. The portal puts the details outside the table's DOM, yet React events in
  // them still bubble through this component's parents.
  return (
    <>
      <PopupMenu
        entries={[{ text: t('go_to_labware_definition'), onClick: () => setIsDefinitionShown(true) }]}
      >
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            aria-label={labware.definition.metadata.displayName}
            menuOf={labware.definition.metadata.displayName}
          />
        )}
      </PopupMenu>
      {isDefinitionShown &&
        createPortal(
          <LabwareDetails labware={labware} onClose={() => setIsDefinitionShown(false)} />,
          getModalPortalEl(),
        )}
    </>
  );
}
