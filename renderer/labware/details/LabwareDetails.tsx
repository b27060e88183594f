/*
 * Shows a side panel with the details of one labware: pictures, load name, well counts,
 * measurements and manufacturer. The well groups of the definition steer the layout. Labware with
 * one plain group is described once at the top, labware with several is described group by group,
 * and groups with a category of their own are mainly left to InsertDetails. The title adds a badge
 * for standard definitions and a file row with a menu where the labware comes with a file name and
 * date.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { useDialogTitleId } from '#components/overlays/dialog-title.ts';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { getLabwareDefIsStandard } from '#definitions/labware/uri.ts';
import { getWellGroupSummaries } from '#definitions/labware/well-groups.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CustomLabwareOverflowMenu } from '../CustomLabwareOverflowMenu.tsx';
import { formatFileDate } from '../file-date.ts';
import type { LabwareItem } from '../labware-item.ts';
import { getWellLabel } from '../well-label.ts';
import { Gallery } from './Gallery.tsx';
import { InsertDetails } from './InsertDetails.tsx';
import styles from './LabwareDetails.module.css';
import { LoadName } from './LoadName.tsx';
import { ManufacturerDetails } from './ManufacturerDetails.tsx';
import { Dimensions, WellDimensions, WellSpacing } from './measurements.tsx';
import { WellCount, WellProperties } from './wells.tsx';

/**
 * Used by the panel and by its title, since both can close it.
 */
interface LabwareDetailsProps {
  labware: LabwareItem;
  onClose: () => void;
}

/** All that is worth knowing of a labware before it is used in a protocol. */
export function LabwareDetails({ labware, onClose }: LabwareDetailsProps): ReactElement {
  const { definition } = labware;
  // Lids and most adapters have a group without wells, and nothing to tell of it.
  const groups = getWellGroupSummaries(definition).filter(({ wellCount }) => wellCount > 0);
  // The first category found on a group stands for the whole labware. It is undefined if no group
  // has one, and then the insert section at the end is left out.
  const insertCategory = groups.find(({ metadata }) => metadata.displayCategory)?.metadata.displayCategory;
  // Counted after the filter above: groups with 0 and 96 wells leave one group, so the labware is
  // regular.
  const isIrregular = groups.length > 1;
  // True as soon as one column holds two or more wells. An ordering of [['A1'], ['A2']] is a
  // single row, [['A1', 'B1']] is not.
  const isMultiRow = definition.ordering.some(column => column.length > 1);
  const { displayCategory, displayVolumeUnits } = definition.metadata;
  const wellLabel = getWellLabel(definition);

  // The total well count is shown in each case, but the properties below it only for a single
  // group without a category. InsertDetails gets the definition and summarises its groups again,
  // without the filter used here.
  return (
    <Slideout isExpanded title={<Title labware={labware} onClose={onClose} />} onCloseClick={onClose}>
      <div className={styles.contents}>
        <Gallery definition={definition} />
        <LoadName loadName={definition.parameters.loadName} />
        <div>
          <WellCount wellLabel={wellLabel} count={Object.keys(definition.wells).length} />
          {!insertCategory && !isIrregular && groups[0] && (
            <WellProperties
              wellProperties={groups[0]}
              wellLabel={wellLabel}
              displayVolumeUnits={displayVolumeUnits}
            />
          )}
          <Dimensions definition={definition} irregular={isIrregular} insertCategory={insertCategory} />
          {groups.map((group, index) => {
            // Renamed because displayCategory already holds the category of the labware, which is
            // what the components below are given.
            const { displayName, displayCategory: groupCategory } = group.metadata;
            // Shared by the three components below. The suffix tells the groups apart in the
            // measurement headings: a displayName that shortens to "Large" gives " - Large", and a
            // group without a name adds nothing.
            const groupProps = {
              wellProperties: group,
              wellLabel: getWellLabel(group, definition),
              category: displayCategory,
              labelSuffix: displayName ? ` - ${shortenName(displayName)}` : '',
            };
            // A lone plain group gets only dimensions and spacing here, since its count and
            // properties are already above. Several plain groups each repeat count and properties,
            // because the figures differ by group. A group with a category shows just its spacing,
            // as InsertDetails covers its properties and dimensions.
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: the groups of a definition never change
              <div key={index}>
                {!groupCategory && isIrregular && (
                  <>
                    <WellCount wellLabel={groupProps.wellLabel} count={group.wellCount} />
                    <WellProperties {...groupProps} displayVolumeUnits={displayVolumeUnits} />
                  </>
                )}
                {!groupCategory && <WellDimensions {...groupProps} labwareParams={definition.parameters} />}
                <WellSpacing {...groupProps} isMultiRow={isMultiRow} />
              </div>
            );
          })}
          <ManufacturerDetails brand={definition.brand} />
        </div>
        {insertCategory && <InsertDetails definition={definition} />}
      </div>
    </Slideout>
  );
}

/**
 * The heading takes its id from useDialogTitleId so that the dialog can be labelled by it. Text
 * keys without a prefix come from labware_details, the first namespace in the list.
 */
function Title({ labware, onClose }: LabwareDetailsProps): ReactElement {
  const { t } = useTranslation(['labware_details', 'branded', 'shared']);
  // The file row needs both modified and filename. They are compared with undefined, so another
  // falsy value would still count as present. The menu gets onClose as its onDelete, which closes
  // the panel when the labware it shows is deleted.
  const { definition, modified, filename } = labware;
  return (
    <div className={styles.title}>
      <div className={styles.name_row}>
        <StyledText as="h2" id={useDialogTitleId()} desktopStyle="bodyLargeSemiBold" overflowWrap="anywhere">
          {getLabwareDisplayName(definition)}
        </StyledText>
        <Btn type="button" className={styles.close_button} aria-label={t('shared:exit')} onClick={onClose}>
          <Icon name="close" size="1.5rem" />
        </Btn>
      </div>
      {getLabwareDefIsStandard(definition) && (
        <div className={styles.badge}>
          <Icon name="check-decagram" size="1rem" color={COLORS.blue50} />
          <StyledText as="span" desktopStyle="captionRegular">
            {t('branded:quillmark_def')}
          </StyledText>
        </div>
      )}
      {modified !== undefined && filename !== undefined && (
        <div className={styles.file}>
          <StyledText as="span" desktopStyle="captionRegular">
            {`${t('last_updated')} ${formatFileDate(modified)}`}
          </StyledText>
          <CustomLabwareOverflowMenu
            filename={filename}
            labwareName={getLabwareDisplayName(definition)}
            onDelete={onClose}
          />
        </div>
      )}
    </div>
  );
}
