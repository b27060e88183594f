/*
 * Lists the choices that the labware builder offers, each with the value that is stored as the
 * answer and the key of its text. The values are more than labels: the autofills are looked up by
 * them, and the checks in the model compare with them, so a value can't be renamed here alone.
 */
import type { LabwarePictureName } from '#components/diagrams/labware-pictures.ts';
import type { TextKey } from '#renderer/localization/keys.ts';

export interface BuilderOption {
  /**
   * Typed as a plain string, so the compiler doesn't notice when a value no longer fits the type
   * of its field.
   */
  value: string;
  text: TextKey<'labware_builder'>;
  picture?: LabwarePictureName;
  /** Shown, but not to be had. */
  isDisabled?: boolean;
}

type Options = readonly BuilderOption[];

export const LABWARE_TYPE_OPTIONS: Options = [
  { value: 'wellPlate', text: 'type_well_plate' },
  { value: 'reservoir', text: 'type_reservoir' },
  { value: 'tubeRack', text: 'type_tube_rack' },
  { value: 'aluminumBlock', text: 'type_aluminum_block' },
  { value: 'tipRack', text: 'type_tip_rack' },
];

/**
 * The values are the keys of TUBE_RACK_AUTOFILLS, apart from the disabled one, which has no entry
 * there.
 */
export const TUBE_RACK_INSERT_OPTIONS: Options = [
  { value: '6tubes', text: 'rack_6_tubes', picture: 'rack-6-tubes' },
  { value: '15tubes', text: 'rack_15_tubes', picture: 'rack-15-tubes' },
  { value: '24tubesSnapCap', text: 'rack_24_tubes', picture: 'rack-24-tubes' },
  { value: '10tubes', text: 'rack_10_tubes', picture: 'rack-10-tubes', isDisabled: true },
  { value: 'customTubeRack', text: 'rack_custom', picture: 'rack-custom' },
];

/**
 * Here too the disabled choice is the one without an entry in ALUMINUM_BLOCK_AUTOFILLS.
 */
export const ALUMINUM_BLOCK_TYPE_OPTIONS: Options = [
  { value: '96well', text: 'block_96_well', picture: 'block-96-wells' },
  { value: '24well', text: 'block_24_well', picture: 'block-24-wells' },
  { value: 'flat', text: 'block_flat', picture: 'block-flat', isDisabled: true },
];

export const ALUMINUM_BLOCK_CHILD_TYPE_OPTIONS: Options = [
  { value: 'tubes', text: 'block_tubes' },
  { value: 'pcrTubeStrip', text: 'block_pcr_strip' },
  { value: 'pcrPlate', text: 'block_pcr_plate' },
];

export const WELL_SHAPE_OPTIONS: Options = [
  { value: 'circular', text: 'shape_circular', picture: 'well-circular' },
  { value: 'rectangular', text: 'shape_rectangular', picture: 'well-rectangular' },
];

export const WELL_BOTTOM_SHAPE_OPTIONS: Options = [
  { value: 'flat', text: 'bottom_flat', picture: 'well-flat' },
  { value: 'u', text: 'bottom_u', picture: 'well-round' },
  { value: 'v', text: 'bottom_v', picture: 'well-v' },
];

/**
 * Strings rather than booleans, because the form stores YesNo answers as text.
 */
export const YES_NO_OPTIONS: Options = [
  { value: 'true', text: 'yes' },
  { value: 'false', text: 'no' },
];

export const TIP_FIT_OPTIONS: Options = [
  { value: 'snug', text: 'fit_snug' },
  { value: 'loose', text: 'fit_loose' },
];
