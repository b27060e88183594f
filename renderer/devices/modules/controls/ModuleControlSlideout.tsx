/*
 * Picks the slideout that fits the module's type and passes it the module, the close callback and
 * `showSlideout` under the name `isExpanded`. `isSecondary` reaches the thermocycler's slideout
 * alone.
 */
import type { ReactElement } from 'react';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { MagneticModuleSlideout } from './MagneticModuleSlideout.tsx';
import {
  HeaterShakerSlideout,
  TemperatureModuleSlideout,
  ThermocyclerModuleSlideout,
} from './temperature-slideouts.tsx';
import { VacuumModuleSlideout } from './VacuumModuleSlideout.tsx';

interface ModuleControlSlideoutProps {
  module: AttachedModule;
  /** For a thermocycler's lid, in place of its block. */
  isSecondary: boolean;
  showSlideout: boolean;
  onCloseClick: () => void;
}

/** Sets a module's target. Some kinds have none. */
export function ModuleControlSlideout({
  isSecondary,
  showSlideout,
  ...rest
}: ModuleControlSlideoutProps): ReactElement | null {
  // `module` stays inside `props`, so each slideout gets it through the spread.
  const props = { ...rest, isExpanded: showSlideout };
  switch (props.module.moduleType) {
    case 'thermocyclerModuleType':
      return <ThermocyclerModuleSlideout {...props} isSecondaryTemp={isSecondary} />;
    case 'magneticModuleType':
      return <MagneticModuleSlideout {...props} />;
    case 'temperatureModuleType':
      return <TemperatureModuleSlideout {...props} />;
    case 'heaterShakerModuleType':
      return <HeaterShakerSlideout {...props} />;
    case 'vacuumModuleType':
      return <VacuumModuleSlideout {...props} />;
    // Kinds without a target render nothing, even while `showSlideout` is true.
    default:
      return null;
  }
}
