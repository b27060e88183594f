/*
 * Draws labware by a picture of its own instead of by its wells. A table leads from load names to
 * picture components, and hasOwnPicture tells from a definition whether this way of drawing
 * applies. LabwareAdapter chooses the picture, with GenericLid as the fallback, and lays the
 * highlight around it.
 */
import type { ComponentType, ReactElement } from 'react';
import { isLidDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { COLORS } from '../../styles/tokens.ts';
import { LabwareOutline } from '../LabwareOutline.tsx';
import {
  AluminumFlatBottomPlate,
  AutoSealingLid,
  DeckRiser,
  DeepWellAdapter,
  FlatBottomAdapter,
  GenericLid,
  TipRackAdapter,
  UniversalFlatAdapter,
  UniversalFlatAdapterTypeB,
  VacuumManifoldCollar,
} from './pictures.tsx';
import { QuillmarkVacuumManifoldSpacer } from './QuillmarkVacuumManifoldSpacer.tsx';
import type { AdapterPictureProps, LidDimensions } from './shapes.tsx';

/**
 * Used both as a key of the table and as the exception in LabwareAdapter, so the two must stay the
 * same.
 */
const AUTO_SEALING_LID = 'quillmark_zuved_pcr_auto_sealing_lid';

/** Labware that its wells, if it has any, would not show well. */
export const LABWARE_RENDER_BY_LOAD_NAME: Readonly<Record<string, ComponentType<AdapterPictureProps>>> = {
  quillmark_96_deep_well_adapter: DeepWellAdapter,
  quillmark_96_flat_bottom_adapter: FlatBottomAdapter,
  quillmark_aluminum_flat_bottom_plate: AluminumFlatBottomPlate,
  quillmark_zevo_96_tiprack_adapter: TipRackAdapter,
  quillmark_universal_flat_adapter: UniversalFlatAdapter,
  quillmark_universal_flat_adapter_type_b: UniversalFlatAdapterTypeB,
  [AUTO_SEALING_LID]: AutoSealingLid,
  quillmark_zevo_deck_riser: DeckRiser,
  quillmark_vacuum_manifold_collar_short: VacuumManifoldCollar,
  quillmark_vacuum_manifold_collar_tall: VacuumManifoldCollar,
  'quillmark_vacuum_manifold_spacer_3.2mm': QuillmarkVacuumManifoldSpacer,
  'quillmark_vacuum_manifold_spacer_5.2mm': QuillmarkVacuumManifoldSpacer,
  'quillmark_vacuum_manifold_spacer_7.25mm': QuillmarkVacuumManifoldSpacer,
  'quillmark_vacuum_manifold_spacer_12.8mm': QuillmarkVacuumManifoldSpacer,
};

/**
 * Testing own keys keeps a name inherited from Object.prototype, such as toString, from counting
 * as an entry. Lids need no entry because GenericLid can draw them.
 */
export function hasOwnPicture(definition: LabwareDefinition): boolean {
  return (
    Object.hasOwn(LABWARE_RENDER_BY_LOAD_NAME, definition.parameters.loadName) || isLidDefinition(definition)
  );
}

export interface LabwareAdapterProps {
  labwareLoadName: string;
  /** Gives the highlight its outline. */
  definition?: LabwareDefinition;
  highlight?: boolean;
  highlightShadow?: boolean;
  isLid?: boolean;
  /**
   * When left out, each picture falls back to its own default size.
   */
  lidDimensions?: LidDimensions;
}

export function LabwareAdapter({
  labwareLoadName,
  definition,
  highlight = false,
  highlightShadow,
  isLid = false,
  lidDimensions,
}: LabwareAdapterProps): ReactElement {
  // A lid gets GenericLid even if the table has an entry for its name; the auto-sealing lid alone
  // keeps its own picture.
  const Picture =
    isLid && labwareLoadName !== AUTO_SEALING_LID
      ? GenericLid
      : (LABWARE_RENDER_BY_LOAD_NAME[labwareLoadName] ?? GenericLid);
  const outline = { definition, highlight: true, fill: COLORS.transparent };
  const isHighlighted = highlight && definition != null;
  // The outline is drawn under and over the picture. The shadow belongs to the lower one, and the
  // transparent fill of the upper one leaves the picture visible.
  return (
    <>
      {isHighlighted && <LabwareOutline {...outline} highlightShadow={highlightShadow} />}
      <Picture lidDimensions={lidDimensions} />
      {isHighlighted && <LabwareOutline {...outline} />}
    </>
  );
}
