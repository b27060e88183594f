/*
 * Words the commands of the absorbance reader and the vacuum module, and the one that lights up a
 * module to identify it. Each builder returns undefined for a command outside its family, so that
 * the next one can be tried. Optional parameters either choose between two sentences or leave a
 * gap empty. A module is named through the list of loaded modules.
 */
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import type { CommandTextBuilderInput, CommandTextData } from './command-text-data.ts';
import { getLoadedModuleModel, getModuleDisplaySlot } from './loaded-names.ts';

export function getAbsorbanceReaderCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  switch (command.commandType) {
    case 'absorbanceReader/openLid':
      return t('absorbance_reader_open_lid');
    case 'absorbanceReader/closeLid':
      return t('absorbance_reader_close_lid');
    case 'absorbanceReader/read':
      return t('absorbance_reader_read');
    case 'absorbanceReader/initialize': {
      const { measureMode, sampleWavelengths = [], referenceWavelength } = command.params;
      // Any mode other than "multi" counts as single. Wavelengths of 450 and 600 are joined to
      // "450 nm, 600 nm", and a missing list gives an empty string.
      const text = t('absorbance_reader_initialize', {
        mode: t(measureMode === 'multi' ? 'multiple' : 'single'),
        wavelengths: sampleWavelengths.map(wavelength => `${wavelength} nm`).join(', '),
      });
      // Without a reference wavelength this holds the falsy value itself, and the sentence stays
      // without its second part. A wavelength of 0 counts as none.
      const reference = referenceWavelength && t('with_reference_of', { wavelength: referenceWavelength });
      return reference ? `${text} ${reference}` : text;
    }
  }
}

export function getVacuumModuleCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  switch (command.commandType) {
    case 'vacuumModule/startSetVacuumPressure': {
      const { gaugePressure: pressure = '', duration } = command.params;
      // Compares with null, so a duration of 0 still gets the sentence with a hold time; only a
      // missing one leads to the shorter sentence.
      return duration == null
        ? t('setting_vacuum_module_pressure', { pressure })
        : t('setting_vacuum_module_pressure_with_hold', { pressure, hold_time_seconds: duration });
    }
    case 'vacuumModule/startSetVacuumPower': {
      const { percentPower: power = '', duration } = command.params;
      return duration == null
        ? t('setting_vacuum_module_power', { power })
        : t('setting_vacuum_module_power_with_hold', { power, hold_time_seconds: duration });
    }
    case 'vacuumModule/stopVacuum':
      return t('stopping_vacuum_module');
    case 'vacuumModule/openVent':
      return t('opening_vacuum_module_vent');
    case 'vacuumModule/closeVent':
      return t('closing_vacuum_module_vent');
  }
}

/**
 * The constant type keeps each name literal, so a color found here can serve directly as a
 * translation key.
 */
const LIGHT_COLORS = ['red', 'green', 'blue', 'white', 'yellow'] as const;

export function getIdentifyModuleCommandText({
  command,
  commandTextData,
  t,
}: CommandTextBuilderInput): string | undefined {
  if (command.commandType !== 'identifyModule') return undefined;
  const { model, moduleId, start, color } = command.params;
  // Turns a color from the command into one of the known keys. A color that is not listed gives
  // undefined, and its gap in the sentence stays empty.
  const knownColor = LIGHT_COLORS.find(name => name === color);
  return t('identify_module', {
    model: model ? getModuleDisplayName(model) : '',
    slot: commandTextData ? getModuleDisplaySlot(commandTextData.modules, moduleId) : '',
    start: t(start === true ? 'starting' : 'stopping'),
    color: knownColor ? t(knownColor) : '',
  });
}

/**
 * Missing data is treated as an empty list, so it gives the same fallback as an id that is not
 * loaded.
 */
export function getModuleNameById(moduleId: string | undefined, data: CommandTextData | null): string {
  const model = getLoadedModuleModel(data?.modules ?? [], moduleId);
  return model === null ? 'unknown module' : getModuleDisplayName(model);
}
