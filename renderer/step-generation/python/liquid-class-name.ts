import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';

/** The variable of a loaded liquid class. */
export function liquidClassBaseName(liquidClass: string): string {
  return `${getAllLiquidClassDefinitions()[liquidClass]!.liquidClassName}_base_class`;
}
