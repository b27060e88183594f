/*
 * Builds the names a labware gets while the user has given none. The form's text answers are first
 * turned into numbers and a trimmed brand, and the shared builders of the definitions make the
 * name from those. Tube racks are the exception: their display name is put together here, from the
 * tube count, both brands and the volume. A Quillmark tube rack has its brand put in before
 * naming, whatever the brand field holds.
 */
import { readNumber } from '#core/helpers/numeric-input.ts';
import {
  buildDefaultDisplayName,
  buildDefaultLoadName,
  type NamingFields,
} from '#definitions/labware/builder.ts';
import { isQuillmarkTubeRack, type LabwareFields, QUILLMARK_BRAND } from './fields.ts';

/** The name under which protocols load the labware, unless the user gives another one. */
export function getDefaultLoadName(values: LabwareFields): string {
  return buildDefaultLoadName(getNamingFields(withKnownBrand(values)));
}

export function getDefaultDisplayName(values: LabwareFields): string {
  return values.labwareType === 'tubeRack'
    ? getTubeRackDisplayName(withKnownBrand(values))
    : buildDefaultDisplayName(getNamingFields(values));
}

function withKnownBrand(values: LabwareFields): LabwareFields {
  return isQuillmarkTubeRack(values) ? { ...values, brand: QUILLMARK_BRAND } : values;
}

function getNamingFields(values: LabwareFields): NamingFields {
  // A blank, unreadable or zero count becomes 1 and such a volume 0, so a half-filled form still
  // yields a name.
  return {
    gridRows: readNumber(values.gridRows) || 1,
    gridColumns: readNumber(values.gridColumns) || 1,
    displayCategory: values.labwareType ?? '',
    displayVolumeUnits: 'µL',
    brandName: values.brand?.trim() || undefined,
    totalLiquidVolume: readNumber(values.wellVolume) || 0,
  };
}

function getTubeRackDisplayName(values: LabwareFields): string {
  const { gridRows, gridColumns, totalLiquidVolume } = getNamingFields(values);
  const { brand, groupBrand } = values;
  // Rounds to two decimals, and Number drops trailing zeros: 1500 µL gives 1.5, and 50000 µL gives
  // 50 rather than 50.00.
  const millilitres = Number((totalLiquidVolume / 1000).toFixed(2));
  return `${brand ?? 'Generic'} ${gridRows * gridColumns} Tube Rack with ${groupBrand ?? 'Generic'} ${millilitres} mL`;
}
