/*
 * Turns the location and vector of a stored offset into something readable. The location text is
 * put together from slot, module and adapter, with a separate translation for each combination, so
 * that word order is left to the language. The vector becomes a row of three labelled numbers.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LegacyLabwareOffsetLocation } from '#contract/robot-api/runs.ts';
import { type ModuleModel, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { getModuleDisplayName, getModuleType } from '#definitions/modules/helpers.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';

type T = Translate<'labware_position_check'>;

export function describeLegacyOffsetSlot({ slotName }: LegacyLabwareOffsetLocation, t: T): string {
  return formatText(t('slot_name', { slotName }), 'titleCase');
}

/** The slot, with the module and the adapter between it and the labware. */
export function describeLegacyOffsetLocation(
  location: LegacyLabwareOffsetLocation,
  definitions: LabwareDefinitionsByUri,
  t: T,
): string {
  const slot = describeLegacyOffsetSlot(location, t);
  const adapterUri = location.definitionUri;
  // Falls back to the bare URI when the protocol didn't load that adapter's definition. It stays
  // undefined when there is no adapter.
  const adapter = adapterUri && (definitions[adapterUri]?.metadata.displayName ?? adapterUri);
  const model = location.moduleModel as ModuleModel | undefined;
  if (!model) return adapter ? t('adapter_in_slot', { adapter, slot }) : slot;

  const module = getModuleDisplayName(model);
  // A thermocycler is described without its slot, unlike other modules.
  if (getModuleType(model) === THERMOCYCLER_MODULE_TYPE) {
    return adapter ? t('adapter_in_tc', { adapter, module }) : module;
  }
  return adapter
    ? t('adapter_in_mod_in_slot', { adapter, module, slot })
    : t('module_in_slot', { module, slot });
}

/**
 * Distances are rounded to one decimal for display: 1.26 reads "1.3" and 2 reads "2.0".
 */
export function LegacyOffsetVector({ x, y, z }: Point): ReactElement {
  return (
    <span style={{ display: 'flex', gap: '0.5rem' }}>
      {Object.entries({ X: x, Y: y, Z: z }).map(([axis, distance]) => (
        <StyledText as="span" key={axis} desktopStyle="captionRegular" whiteSpace="nowrap">
          <strong>{axis}</strong> {distance.toFixed(1)}
        </StyledText>
      ))}
    </span>
  );
}
