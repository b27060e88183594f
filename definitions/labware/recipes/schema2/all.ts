import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { aluminumBlocks } from './quillmark/aluminum-blocks.ts';
import { aluminumBlocksWith24Tubes } from './quillmark/aluminum-blocks-with-24-tubes.ts';
import { calibration } from './quillmark/calibration.ts';
import { deckAdapters } from './quillmark/deck-adapters.ts';
import { evResinTips } from './quillmark/ev-resin-tips.ts';
import { lids } from './quillmark/lids.ts';
import { moduleAdapters } from './quillmark/module-adapters.ts';
import { trashes } from './quillmark/trashes.ts';
import { tubeRacks6 } from './quillmark/tube-racks-6.ts';
import { tubeRacks10 } from './quillmark/tube-racks-10.ts';
import { tubeRacks15 } from './quillmark/tube-racks-15.ts';
import { tubeRacks24Eppendorf } from './quillmark/tube-racks-24-eppendorf.ts';
import { tubeRacks24Generic } from './quillmark/tube-racks-24-generic.ts';
import { tubeRacks24Nest } from './quillmark/tube-racks-24-nest.ts';
import { va2TipRacks } from './quillmark/va2-tip-racks.ts';
import { vacuumManifold } from './quillmark/vacuum-manifold.ts';
import { zevoTipRacks } from './quillmark/zevo-tip-racks.ts';
import { zuvedBlocks } from './quillmark/zuved-blocks.ts';
import { zuvedPlate } from './quillmark/zuved-plate.ts';
import { zuvedReservoirs } from './quillmark/zuved-reservoirs.ts';
import { agilent } from './vendors/agilent.ts';
import { appliedBiosystems } from './vendors/applied-biosystems.ts';
import { armadillo } from './vendors/armadillo.ts';
import { axygen } from './vendors/axygen.ts';
import { bioRad } from './vendors/bio-rad.ts';
import { corning96AndFalconPlates } from './vendors/corning-96-and-falcon-plates.ts';
import { corningMultiwellPlates } from './vendors/corning-multiwell-plates.ts';
import { costar } from './vendors/costar.ts';
import { cytiva } from './vendors/cytiva.ts';
import { empore } from './vendors/empore.ts';
import { eppendorf } from './vendors/eppendorf.ts';
import { geb } from './vendors/geb.ts';
import { greiner } from './vendors/greiner.ts';
import { ibidi } from './vendors/ibidi.ts';
import { lunaNanotech } from './vendors/luna-nanotech.ts';
import { milliplex } from './vendors/milliplex.ts';
import { millipore } from './vendors/millipore.ts';
import { nestPlates } from './vendors/nest-plates.ts';
import { nestReservoirs } from './vendors/nest-reservoirs.ts';
import { nunc } from './vendors/nunc.ts';
import { smc } from './vendors/smc.ts';
import { thermoScientific } from './vendors/thermo-scientific.ts';
import { usaScientific } from './vendors/usa-scientific.ts';

/** Every built-in labware of the current format; each file holds one family. */
export const ALL_RECIPES: readonly LabwareRecipe[] = [
  ...aluminumBlocks,
  ...aluminumBlocksWith24Tubes,
  ...calibration,
  ...deckAdapters,
  ...evResinTips,
  ...lids,
  ...moduleAdapters,
  ...trashes,
  ...tubeRacks6,
  ...tubeRacks10,
  ...tubeRacks15,
  ...tubeRacks24Eppendorf,
  ...tubeRacks24Generic,
  ...tubeRacks24Nest,
  ...vacuumManifold,
  ...va2TipRacks,
  ...zevoTipRacks,
  ...zuvedBlocks,
  ...zuvedPlate,
  ...zuvedReservoirs,
  ...agilent,
  ...appliedBiosystems,
  ...armadillo,
  ...axygen,
  ...bioRad,
  ...corningMultiwellPlates,
  ...corning96AndFalconPlates,
  ...costar,
  ...cytiva,
  ...empore,
  ...eppendorf,
  ...geb,
  ...greiner,
  ...ibidi,
  ...lunaNanotech,
  ...milliplex,
  ...millipore,
  ...nestPlates,
  ...nestReservoirs,
  ...nunc,
  ...smc,
  ...thermoScientific,
  ...usaScientific,
];
