/*
 * Lists the well groups of a labware definition, each with its name, well properties, dimensions
 * and, if known, its manufacturer. It summarises the groups from the definition itself and hands
 * each one to the same components that describe a whole labware.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getWellGroupSummaries } from '#definitions/labware/well-groups.ts';
import { getWellLabel } from '../well-label.ts';
import styles from './LabwareDetails.module.css';
import { ManufacturerDetails } from './ManufacturerDetails.tsx';
import { WellDimensions } from './measurements.tsx';
import { WellProperties } from './wells.tsx';

/** What stands in a rack or block, such as its tubes. */
export function InsertDetails({ definition }: { definition: LabwareDefinition }): ReactElement[] {
  // Volume units and category are taken from the labware, not the group, so they are the same for
  // each group in the list.
  const { displayCategory, displayVolumeUnits } = definition.metadata;
  // The result is an array with one block per group, empty if there are none. Groups without wells
  // are not filtered out here, unlike in LabwareDetails.
  return getWellGroupSummaries(definition).map((group, index) => {
    const wellLabel = getWellLabel(group, definition);
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: the groups of a definition never change
      <div key={index} className={styles.insert}>
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
          {group.metadata.displayName}
        </StyledText>
        <WellProperties
          wellProperties={group}
          wellLabel={wellLabel}
          displayVolumeUnits={displayVolumeUnits}
        />
        <WellDimensions
          wellProperties={group}
          wellLabel={wellLabel}
          category={displayCategory}
          labwareParams={definition.parameters}
        />
        {group.brand && <ManufacturerDetails brand={group.brand} />}
      </div>
    );
  });
}
