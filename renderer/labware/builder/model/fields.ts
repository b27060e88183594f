/** The answers in the labware builder, as they were typed or chosen; null where there is none yet. */
export interface LabwareFields {
  labwareType: LabwareType | null;
  tubeRackInsertLoadName: string | null;
  aluminumBlockType: string | null;
  aluminumBlockChildType: string | null;
  handPlacedTipFit: string | null;
  footprintXDimension: string | null;
  footprintYDimension: string | null;
  labwareZDimension: string | null;
  stackedLabwareZDimension: string | null;
  gridRows: string | null;
  gridColumns: string | null;
  gridSpacingX: string | null;
  gridSpacingY: string | null;
  gridOffsetX: string | null;
  gridOffsetY: string | null;
  hasLpcQuirk: YesNo;
  homogeneousWells: YesNo | null;
  regularRowSpacing: YesNo | null;
  regularColumnSpacing: YesNo | null;
  wellVolume: string | null;
  wellBottomShape: 'flat' | 'u' | 'v' | null;
  wellDepth: string | null;
  wellShape: 'circular' | 'rectangular' | null;
  wellDiameter: string | null;
  wellXDimension: string | null;
  wellYDimension: string | null;
  brand: string | null;
  /** Several stand between commas. */
  brandId: string | null;
  /** The maker of the tubes in a rack. */
  groupBrand: string | null;
  groupBrandId: string | null;
  loadName: string | null;
  displayName: string | null;
  /** The height of the labware on each, by the adapter's load name or the module's model. */
  compatibleAdapters: Record<string, string | number>;
  compatibleModules: Record<string, string | number>;
}

export type LabwareType = 'wellPlate' | 'reservoir' | 'tubeRack' | 'aluminumBlock' | 'tipRack';
export type YesNo = 'true' | 'false';
export type LabwareField = keyof LabwareFields;

export const QUILLMARK_BRAND = 'Quillmark';

const FIELD_LABELS: Record<LabwareField, string> = {
  labwareType: 'What type of labware are you creating?',
  tubeRackInsertLoadName: 'Which tube rack?',
  aluminumBlockType: 'Which aluminum block?',
  aluminumBlockChildType: 'What labware is on top of your aluminum block?',
  handPlacedTipFit: 'Fit',
  footprintXDimension: 'Length',
  footprintYDimension: 'Width',
  labwareZDimension: 'Height',
  stackedLabwareZDimension: 'Stacked Labware Height',
  gridRows: 'Number of rows',
  gridColumns: 'Number of columns',
  gridSpacingX: 'X Spacing (Xs)',
  gridSpacingY: 'Y Spacing (Ys)',
  gridOffsetX: 'X Offset (Xo)',
  gridOffsetY: 'Y Offset (Yo)',
  hasLpcQuirk: 'Do you want to exclude this labware from Labware Position Check?',
  homogeneousWells: 'Are all your wells the same shape and size?',
  regularRowSpacing: 'Are all of your rows evenly spaced?',
  regularColumnSpacing: 'Are all of your columns evenly spaced?',
  wellVolume: 'Volume',
  wellBottomShape: 'Bottom shape',
  wellDepth: 'Depth',
  wellShape: 'Well shape',
  wellDiameter: 'Diameter',
  wellXDimension: 'Well X',
  wellYDimension: 'Well Y',
  brand: 'Brand',
  brandId: 'Manufacturer/Catalog #',
  groupBrand: 'Tube Brand',
  groupBrandId: 'Manufacturer/Catalog #',
  loadName: 'API Load Name',
  displayName: 'Display Name',
  compatibleAdapters: 'Is this labware compatible with an adapter?',
  compatibleModules: 'Is this labware compatible with a module?',
};

export function getDefaultFormValues(): LabwareFields {
  const unanswered = Object.fromEntries(Object.keys(FIELD_LABELS).map(field => [field, null]));
  return {
    ...(unanswered as unknown as LabwareFields),
    hasLpcQuirk: 'false',
    wellBottomShape: 'flat',
    wellShape: 'circular',
    compatibleAdapters: {},
    compatibleModules: {},
  };
}

/** What a field is called for the labware that is being described. */
export function getFieldLabel(field: LabwareField, values: LabwareFields): string {
  const noun = getWellNoun(values);
  if (field === 'homogeneousWells') return `Are all your ${noun}s the same shape and size?`;
  if (field === 'wellShape') return `${noun.charAt(0).toUpperCase()}${noun.slice(1)} shape`;
  if (field === 'brand' && values.labwareType === 'tubeRack') return 'Rack Brand';
  if (field === 'wellXDimension' && isTubeLike(values)) return 'Tube X';
  if (field === 'wellYDimension' && isTubeLike(values)) return 'Tube Y';
  return FIELD_LABELS[field];
}

export function getWellNoun(values: LabwareFields): 'tip' | 'tube' | 'well' {
  if (values.labwareType === 'tipRack') return 'tip';
  return isTubeLike(values) ? 'tube' : 'well';
}

export function isTubeLike(values: LabwareFields): boolean {
  const { labwareType, aluminumBlockType, aluminumBlockChildType } = values;
  if (labwareType !== 'aluminumBlock') return labwareType === 'tubeRack';
  return (
    aluminumBlockType === '96well' &&
    (aluminumBlockChildType === 'tubes' || aluminumBlockChildType === 'pcrTubeStrip')
  );
}

export function isCustomTubeRack(values: LabwareFields): boolean {
  return values.labwareType === 'tubeRack' && values.tubeRackInsertLoadName === 'customTubeRack';
}

/** Also a tube rack of which nothing more is known yet. */
export function isQuillmarkTubeRack(values: LabwareFields): boolean {
  return values.labwareType === 'tubeRack' && !isCustomTubeRack(values);
}
