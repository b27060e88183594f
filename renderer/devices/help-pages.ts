/*
 * Pairs each help page under SUPPORT_PAGE with its QR picture. getModuleHelp looks up a module
 * type and falls back on the general modules page, so its caller gets a page in either case.
 */
import { SUPPORT_PAGE } from '#core/web-addresses.ts';
import type { ModuleType } from '#definitions/constants.ts';
import absorbanceReaderCode from './help-qr-codes/absorbance-reader.svg';
import deckConfigurationCode from './help-qr-codes/deck-configuration.svg';
import heaterShakerCode from './help-qr-codes/heater-shaker.svg';
import modulesCode from './help-qr-codes/modules.svg';
import stackerCode from './help-qr-codes/stacker.svg';
import temperatureModuleCode from './help-qr-codes/temperature-module.svg';
import thermocyclerCode from './help-qr-codes/thermocycler.svg';
import vacuumModuleCode from './help-qr-codes/vacuum-module.svg';

/** A page on the web, with the picture that leads a phone to it: a changed address needs a new picture. */
export interface HelpPage {
  url: string;
  qrCode: string;
}

/**
 * The picture is a fixed file and isn't made from the url: 'modules' gives SUPPORT_PAGE followed
 * by '/modules', whatever modules.svg encodes.
 */
const helpPage = (name: string, qrCode: string): HelpPage => ({ url: `${SUPPORT_PAGE}/${name}`, qrCode });

export const DECK_CONFIGURATION_HELP = helpPage('deck-configuration', deckConfigurationCode);

export const MODULES_HELP = helpPage('modules', modulesCode);
/**
 * Partial, so the compiler accepts a module type without an entry. Page and picture names needn't
 * agree: 'absorbance-plate-reader' goes with absorbance-reader.svg.
 */
const HELP_BY_MODULE_TYPE: Partial<Record<ModuleType, HelpPage>> = {
  absorbanceReaderType: helpPage('absorbance-plate-reader', absorbanceReaderCode),
  heaterShakerModuleType: helpPage('heater-shaker', heaterShakerCode),
  temperatureModuleType: helpPage('temperature-module', temperatureModuleCode),
  thermocyclerModuleType: helpPage('thermocycler', thermocyclerCode),
  vacuumModuleType: helpPage('vacuum-module', vacuumModuleCode),
  zevoStackerModuleType: helpPage('stacker', stackerCode),
};

/** How a module is set up. */
export function getModuleHelp(moduleType: ModuleType): HelpPage {
  return HELP_BY_MODULE_TYPE[moduleType] ?? MODULES_HELP;
}
