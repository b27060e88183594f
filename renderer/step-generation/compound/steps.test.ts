// @vitest-environment node
import { expect, test } from 'vitest';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { type CommandCreatorResult, type CommandCreatorSuccess, isFailure } from '../core/creators.ts';
import {
  pythonLoadAdapters,
  pythonLoadLabware,
  pythonLoadLiquidClasses,
  pythonLoadPipettes,
  pythonLoadTrashBins,
} from '../python/deck.ts';
import { pythonImports, pythonRequirements } from '../python/header.ts';
import { indentPython } from '../python/values.ts';
import { getNextRobotStateAndWarnings } from '../simulation/simulate.ts';
import { type Deck, makeDeck, RACKS, RESERVOIR } from '../testing/deck.ts';
import { consolidate } from './consolidate.ts';
import { distribute } from './distribute.ts';
import type { CompoundStepArgsBase, ConsolidateArgs, DistributeArgs, TransferArgs } from './step-args.ts';
import { transfer } from './transfer.ts';

/**
 * Defaults shared by the three kinds of step. The tip rack is left out because its URI depends on
 * the deck of each test. The ways into and out of a well start and end 2 mm above its top, which
 * is the height retractClearsWell asks for. Only aspirating has a delay. Air gaps, touches and
 * blowouts are off, so a move seen in a test comes from these few values or from what the test
 * changes.
 */
const SETTINGS: Omit<CompoundStepArgsBase, 'tipRack'> = {
  stepNumber: 1,
  pipette: 'pipette',
  volume: 20,
  liquidClass: 'water',
  sourceLabware: 'source',
  destLabware: 'dest',
  changeTip: 'once',
  dropTipLocation: 'trash',
  nozzles: 'ALL',
  primaryNozzle: 'A1',
  tipTracking: 'automatic',
  tiprackSelected: null,
  tipsSelected: [],
  aspirateFlowRateUlSec: 35,
  dispenseFlowRateUlSec: 57,
  aspirateDelay: { seconds: 0.2 },
  dispenseDelay: null,
  aspirateXOffset: 0,
  aspirateYOffset: 0,
  aspirateZOffset: 1,
  aspiratePositionReference: 'well-bottom',
  aspirateSubmergeSpeed: 35,
  aspirateSubmergeXOffset: 0,
  aspirateSubmergeYOffset: 0,
  aspirateSubmergeZOffset: 2,
  aspirateSubmergePositionReference: 'well-top',
  aspirateSubmergeDelay: null,
  aspirateRetractSpeed: 35,
  aspirateRetractXOffset: 0,
  aspirateRetractYOffset: 0,
  aspirateRetractZOffset: 2,
  aspirateRetractPositionReference: 'well-top',
  aspirateRetractDelay: null,
  dispenseXOffset: 0,
  dispenseYOffset: 0,
  dispenseZOffset: 1,
  dispensePositionReference: 'well-bottom',
  dispenseSubmergeSpeed: 35,
  dispenseSubmergeXOffset: 0,
  dispenseSubmergeYOffset: 0,
  dispenseSubmergeZOffset: 2,
  dispenseSubmergePositionReference: 'well-top',
  dispenseSubmergeDelay: null,
  dispenseRetractSpeed: 35,
  dispenseRetractXOffset: 0,
  dispenseRetractYOffset: 0,
  dispenseRetractZOffset: 2,
  dispenseRetractPositionReference: 'well-top',
  dispenseRetractDelay: null,
  aspirateAirGapVolume: null,
  dispenseAirGapVolume: null,
  pushOut: 2,
  touchTipAfterAspirate: false,
  touchTipAfterAspirateOffsetMmFromTop: -1,
  touchTipAfterAspirateMmFromEdge: null,
  touchTipAfterAspirateSpeed: null,
  touchTipAfterDispense: false,
  touchTipAfterDispenseOffsetMmFromTop: -1,
  touchTipAfterDispenseMmFromEdge: null,
  touchTipAfterDispenseSpeed: null,
  blowoutLocation: null,
  blowoutFlowRateUlSec: 0,
  blowoutOffsetFromTopMm: null,
  blowoutXPosition: null,
  blowoutYPosition: null,
  blowoutPositionReference: null,
  preWetTip: false,
};

/**
 * The kind of step can't be changed, because each runner hands its arguments to one fixed creator.
 */
type Changes<Args> = Partial<Omit<Args, 'commandCreatorFnName'>>;

function runTransfer({ invariantContext, robotState }: Deck, changes: Changes<TransferArgs> = {}) {
  // The changes are spread last, so they win over both the shared settings and the values given
  // here.
  const args: TransferArgs = {
    ...SETTINGS,
    tipRack: invariantContext.labwareEntities.tips!.labwareDefURI,
    commandCreatorFnName: 'transfer',
    sourceWells: ['A1'],
    destWells: ['A1'],
    mixBeforeAspirate: null,
    mixInDestination: null,
    ...changes,
  };
  return transfer(args, invariantContext, robotState);
}

function runConsolidate({ invariantContext, robotState }: Deck, changes: Changes<ConsolidateArgs> = {}) {
  // Three wells at 20 make 60, more than the 50 µL tips of the default deck hold. Without changes
  // this takes two loads, 40 from A1 and B1 and then 20 from C1.
  const args: ConsolidateArgs = {
    ...SETTINGS,
    tipRack: invariantContext.labwareEntities.tips!.labwareDefURI,
    commandCreatorFnName: 'consolidate',
    sourceWells: ['A1', 'B1', 'C1'],
    destWell: 'A1',
    mixFirstAspirate: null,
    mixInDestination: null,
    ...changes,
  };
  return consolidate(args, invariantContext, robotState);
}

function runDistribute({ invariantContext, robotState }: Deck, changes: Changes<DistributeArgs> = {}) {
  // Five wells at 10 and 1 to spare make 51, just over a 50 µL tip. Without changes this takes two
  // loads, 41 for four wells and 11 for the last, so the defaults already cover the step from one
  // load to the next.
  const args: DistributeArgs = {
    ...SETTINGS,
    tipRack: invariantContext.labwareEntities.tips!.labwareDefURI,
    commandCreatorFnName: 'distribute',
    volume: 10,
    sourceWell: 'A1',
    destWells: ['A1', 'B1', 'C1', 'D1', 'E1'],
    mixBeforeAspirate: null,
    conditioningVolume: null,
    disposalVolume: 1,
    ...changes,
  };
  return distribute(args, invariantContext, robotState);
}

function succeed(result: CommandCreatorResult): CommandCreatorSuccess {
  // A refusal is a returned value, not an exception. Throwing its errors here makes a test fail
  // with the reason instead of at some later access to commands.
  if (isFailure(result)) throw new Error(JSON.stringify(result.errors));
  return result;
}

/** What happens to tips, liquid and air, such as "take 20 A1". */
function movesOf(result: CommandCreatorResult): string[] {
  // Commands that work in place don't name a well, so the one of the last moveToWell is
  // remembered. The labware is not kept: "A1" can be the source in one entry and the destination
  // in the next.
  let well = '';
  // flatMap lets a command add one entry or, with an empty list, none. Moves, delays and the like
  // vanish in this way and need no mention in the expected lists.
  return succeed(result).commands.flatMap(({ commandType, params, meta }) => {
    if (commandType === 'moveToWell') well = `${params.wellName}`;
    // Rounds to two decimals, so that volumes from a division, such as 149.4 in three loads, can
    // be written as 49.8. For commands without a volume this is NaN, but their cases don't use it.
    const volume = `${Math.round(Number(params.volume) * 100) / 100} ${well}`;
    switch (commandType) {
      case 'pickUpTip':
        return `tip ${params.wellName}`;
      case 'dropTip':
        return `return ${params.wellName}`;
      case 'dropTipInPlace':
        return 'drop';
      case 'blowOutInPlace':
        return 'blow out';
      case 'airGapInPlace':
        return `air ${volume}`;
      case 'aspirateInPlace':
        return `take ${volume}`;
      case 'dispenseInPlace':
        // Air leaves the tip by the same command as liquid. Only the mark in meta tells the two
        // apart, and without it a released air gap would look like liquid given to the well.
        return meta?.isAirGap ? `release ${volume}` : `give ${volume}`;
      default:
        return [];
    }
  });
}

// The numbers follow from the 50 µL tip. With 0.2 of air it has room for 49.8, and 149.4 is three
// times that. Two wells at 20 with 2 of air make 42, and a third well would not fit. In the last
// case 4 × 10 with 1 to condition and 1 to spare make 42, then 10 + 1 + 1 make 12. The tip still
// on at the end of a step is not dropped, so lists without returned tips end without a drop.
test.each<[string, CommandCreatorResult, string[]]>([
  [
    'a transfer of more than a tip holds',
    runTransfer(makeDeck(), { volume: 149.4, aspirateAirGapVolume: 0.2, changeTip: 'always' }),
    [
      ...['tip A1', 'take 49.8 A1', 'air 0.2 A1', 'release 0.2 A1', 'give 49.8 A1', 'drop'],
      ...['tip B1', 'take 49.8 A1', 'air 0.2 A1', 'release 0.2 A1', 'give 49.8 A1', 'drop'],
      ...['tip C1', 'take 49.8 A1', 'air 0.2 A1', 'release 0.2 A1', 'give 49.8 A1'],
    ],
  ],
  [
    'new tips for each source well, air behind the liquid in between',
    runTransfer(makeDeck(), {
      sourceWells: ['A1', 'A1', 'B1'],
      destWells: ['A2', 'B2', 'C2'],
      dispenseAirGapVolume: 3,
      changeTip: 'perSource',
    }),
    [
      ...['tip A1', 'take 20 A1', 'give 20 A2', 'air 3 A2'],
      ...['release 3 A1', 'take 20 A1', 'give 20 B2', 'air 3 B2', 'drop'],
      ...['tip B1', 'take 20 B1', 'give 20 C2', 'air 3 C2'],
    ],
  ],
  [
    'tips that go back to their rack',
    runTransfer(makeDeck(), {
      sourceWells: ['A1', 'B1'],
      destWells: ['A1', 'B1'],
      changeTip: 'always',
      dropTipLocation: `${RACKS}50ul/1`,
    }),
    [
      ...['tip A1', 'take 20 A1', 'give 20 A1', 'return A1'],
      ...['tip B1', 'take 20 B1', 'give 20 B1', 'return B1'],
    ],
  ],
  [
    'as many source wells as fit',
    runConsolidate(makeDeck(), { aspirateAirGapVolume: 2, mixInDestination: { volume: 30, times: 1 } }),
    [
      ...['tip A1', 'take 20 A1', 'air 2 A1', 'release 2 B1', 'take 20 B1', 'air 2 B1', 'release 2 A1'],
      ...['give 40 A1', 'take 30 A1', 'give 30 A1'],
      ...['take 20 C1', 'air 2 C1', 'release 2 A1', 'give 20 A1', 'take 30 A1', 'give 30 A1'],
    ],
  ],
  [
    'as many destination wells as fit, with liquid to spare',
    runDistribute(makeDeck(), { conditioningVolume: 1, blowoutLocation: 'trash' }),
    [
      ...['tip A1', 'take 42 A1', 'give 1 A1', 'give 10 A1', 'give 10 B1', 'give 10 C1', 'give 10 D1'],
      ...['blow out', 'take 12 A1', 'give 1 A1', 'give 10 E1', 'blow out'],
    ],
  ],
])('%s', (_, result, moves) => {
  // The lists are compared whole and in order, so an additional, missing or misplaced move fails
  // the case.
  expect(movesOf(result)).toEqual(moves);
});

// Four wells at 10 with 2 to spare make 42, and a fifth would make 52, so the step needs two
// loads. The two cases differ in what the tip holds between them: nothing after a blowout, but the
// spare 2 without one.
test.each([
  ['a blowout', 'trash'],
  ['nothing blown out', null],
])('no plunger gets ready with liquid in the tip: several loads with %s', (_, blowoutLocation) => {
  const { commands } = succeed(
    runDistribute(makeDeck(), { blowoutLocation, disposalVolume: 2, dispenseAirGapVolume: 3 }),
  );
  // Follows the liquid in the tip, not the air. Air gaps are drawn by a command of their own that
  // isn't counted, so their release has to be skipped as well, or the count would fall below what
  // is really held.
  let held = 0;
  for (const { commandType, params, meta } of commands) {
    if (commandType === 'aspirateInPlace') held += Number(params.volume);
    if (commandType === 'dispenseInPlace' && !meta?.isAirGap) held -= Number(params.volume);
    if (commandType === 'blowOutInPlace') held = 0;
    // The check sits inside the loop because it concerns the moment of the command. A total at the
    // end could not show that the plunger moved while liquid was held.
    if (commandType === 'prepareToAspirate') expect(held).toBe(0);
  }
  // Without a blowout the spare volume of 2 is left once, not once for each load. With one, the
  // last blowout has set the count back to zero.
  expect(held).toBe(blowoutLocation === null ? 2 : 0);
});

test('what is collected leaves no tip in the liquid that draws air', () => {
  // Three wells at 15 make 45, which fits into one load. The air gap after aspirating is off by
  // default, so the air found below is that drawn after dispensing.
  const { commands } = succeed(runConsolidate(makeDeck(), { volume: 15, dispenseAirGapVolume: 3 }));
  const air = commands.findLastIndex(({ commandType }) => commandType === 'airGapInPlace');
  // Only commands before the air gap count, because a later move would say nothing about where the
  // tip was when it drew air. The last of these moves gives that place.
  const place = commands.slice(0, air).findLast(({ commandType }) => commandType === 'moveToWell');
  // toMatchObject leaves other fields of the location open, such as the x and y offsets.
  expect(place?.params.wellLocation).toMatchObject({ origin: 'top', offset: { z: 2 } });
});

// Each case changes as little as possible, so that one rule alone is broken. A submerge that
// starts 2 above the bottom lies below aspirating at 5, while the retract still ends above the
// well. An 8-channel pipette needs 13 columns of tips for 13 loads of 50, and a rack has 12. Two
// wells at 30 exceed 50 µL, although one fits. With 41 to spare not even one well fits, as 10 + 41
// make 51, which is why the error differs from that for too large a volume per well.
test.each<[string, CommandCreatorResult, string]>([
  ['no volume', runTransfer(makeDeck(), { volume: 0 }), 'PIPETTE_VOLUME_EXCEEDED'],
  [
    'a way that begins below its end',
    runTransfer(makeDeck(), { aspirateSubmergePositionReference: 'well-bottom', aspirateZOffset: 5 }),
    'SUBMERGE_BELOW_ASPIRATE',
  ],
  [
    'more tips than the rack has',
    runTransfer(makeDeck('p50_multi_zevo'), { volume: 50 * 13, changeTip: 'always' }),
    'INSUFFICIENT_TIPS',
  ],
  ['no place for tips', runTransfer(makeDeck(), { dropTipLocation: '' }), 'DROP_TIP_LOCATION_DOES_NOT_EXIST'],
  ['no tip to go on with', runTransfer(makeDeck(), { changeTip: 'never' }), 'NO_TIP_ON_PIPETTE'],
  ['only one source well fits', runConsolidate(makeDeck(), { volume: 30 }), 'MULTI_ASPIRATE_VOLUME_TOO_HIGH'],
  [
    'only one destination well fits',
    runDistribute(makeDeck(), { volume: 30 }),
    'MULTI_DISPENSE_VOLUME_TOO_HIGH',
  ],
  ['too much to spare', runDistribute(makeDeck(), { disposalVolume: 41 }), 'PIPETTE_VOLUME_EXCEEDED'],
])('is refused: %s', (_, result, type) => {
  // If the step succeeds, the left side is false and doesn't equal the list. Comparing the whole
  // list also rules out further errors beside the expected one.
  expect(isFailure(result) && result.errors.map(error => error.type)).toEqual([type]);
});

// What leaves the reservoir is 20 for each channel: 8 × 20 = 160 and 96 × 20 = 1920. The source is
// given as the single well A1 in all cases, so counting wells instead of tips would give 20 for
// each pipette.
test.each<[PipetteName, string, fromReservoir: number, wells: number]>([
  ['p1000_single_zevo', '200ul/1', 20, 1],
  ['p1000_multi_zevo', '1000ul/1', 160, 8],
  ['p1000_96', '200ul/1', 1920, 96],
  ['p200_96', '50ul/1', 1920, 96],
])('%s takes from a reservoir with every tip', (name, tips, fromReservoir, wells) => {
  const { invariantContext, robotState } = makeDeck(name, tips, RESERVOIR);
  const volumeByWell = { A1: 5000 };
  const fill = {
    commandType: 'loadLiquid',
    params: { labwareId: 'source', liquidId: 'water', volumeByWell },
  };
  // The liquid is loaded by simulating a command, so the state has the same form as one reached by
  // a protocol. The step then starts from this state and not from the empty deck.
  const filled = getNextRobotStateAndWarnings([fill], invariantContext, robotState).robotState;
  const { commands, warnings } = succeed(runTransfer({ invariantContext, robotState: filled }));
  expect(warnings).toEqual([]);
  // Runs the commands of the step from the same filled state it was made for. Starting from the
  // first state would leave out the 5000 in the reservoir.
  const { labware } = getNextRobotStateAndWarnings(commands, invariantContext, filled).robotState.liquidState;
  // Compares approximately, since up to 96 separate withdrawals may add up with rounding errors.
  expect(labware.source!.A1!.water!.volume).toBeCloseTo(5000 - fromReservoir);
  const reached = Object.values(labware.dest!).filter(({ water }) => water);
  // Checks two things at once: how many wells got water, and that each of them got exactly 20.
  // Wells without water were filtered out before, so an unreached well shows as a list that is too
  // short.
  expect(reached).toEqual(Array(wells).fill({ water: { volume: 20 } }));
});

/** A whole protocol around what a step says of itself. */
function toProtocol(
  { invariantContext, robotState }: Deck,
  result: CommandCreatorResult,
  end = 'pipette.drop_tip()',
): string {
  const { moduleEntities, labwareEntities, pipetteEntities, trashBinEntities } = invariantContext;
  const { modules, labware, pipettes } = robotState;
  // The order matters, because later lines use names that earlier ones define. Labware may be
  // loaded onto an adapter, and the step refers to the pipette, the labware, the trash bin and the
  // base liquid class. The last line drops the tip that the step has kept, so a step that returns
  // its tips is given an empty end.
  const body = [
    pythonLoadAdapters(moduleEntities, labwareEntities, labware),
    pythonLoadLabware(modules, moduleEntities, labwareEntities, labware),
    pythonLoadPipettes(pipetteEntities, pipettes),
    pythonLoadTrashBins(trashBinEntities),
    pythonLoadLiquidClasses(['water']),
    succeed(result).python!,
    end,
  ];
  // The imports and requirements stand at the top level, while the body is indented as a whole to
  // become the function run. The body itself is therefore written without regard to its depth.
  return [
    pythonImports(),
    pythonRequirements(QM3_ROBOT_TYPE),
    `def run(protocol: protocol_api.ProtocolContext):\n${indentPython(body.join('\n'))}`,
  ].join('\n\n');
}

test('the Python of a transfer makes a protocol', async () => {
  const deck = makeDeck('p1000_96', '200ul/1');
  // The changes switch on air, mixing, touching and blowing out together, so that the snapshot
  // shows these parts of the liquid class filled in. The 96-channel pipette adds the nozzle
  // layout, the tip rack adapter and group_wells=False to the text.
  const protocol = toProtocol(
    deck,
    runTransfer(deck, {
      aspirateAirGapVolume: 5,
      mixInDestination: { volume: 15, times: 2 },
      touchTipAfterDispense: true,
      touchTipAfterDispenseSpeed: 30,
      blowoutLocation: 'dest_well',
      blowoutFlowRateUlSec: 80,
    }),
  );
  // Fixes the text down to order and indentation. Settings that are off are written out as
  // "enabled": False, not left out: the null dispense delay appears in this way, while the
  // aspirate delay carries its 0.2 seconds. The destination well is called "destination" here, not
  // 'dest_well' as in the arguments.
  expect(protocol).toMatchInlineSnapshot(`
    "import json
    from quillmark import protocol_api, types

    requirements = {"robotType": "Zevo", "apiLevel": "2.31"}

    def run(protocol: protocol_api.ProtocolContext):
        # Load Adapters:
        adapter = protocol.load_adapter(
            "quillmark_zevo_96_tiprack_adapter",
            location="B2",
            namespace="quillmark",
            version=1,
        )
        # Load Labware:
        tips = adapter.load_labware(
            "quillmark_zevo_96_tiprack_200ul",
            namespace="quillmark",
            version=1,
        )
        source = protocol.load_labware(
            "nest_96_wellplate_200ul_flat",
            location="C2",
            namespace="quillmark",
            version=2,
        )
        dest = protocol.load_labware(
            "nest_96_wellplate_200ul_flat",
            location="D2",
            namespace="quillmark",
            version=2,
        )
        # Load Pipettes:
        pipette = protocol.load_instrument("zevo_96channel_1000")
        # Load Trash Bins:
        trash_bin_1 = protocol.load_trash_bin("A3")
        # Load Liquid Classes:
        water_base_class = protocol.get_liquid_class("water")
        pipette.configure_nozzle_layout(
            protocol_api.ALL,
            start="A1",
        )
        pipette.transfer_with_liquid_class(
            volume=20,
            source=[source["A1"]],
            dest=[dest["A1"]],
            new_tip="once",
            trash_location=trash_bin_1,
            keep_last_tip=True,
            group_wells=False,
            tip_racks=[tips],
            liquid_class=protocol.define_liquid_class(
                name="transfer_step_1",
                base_liquid_class=water_base_class,
                properties={"zevo_96channel_1000": {"quillmark/quillmark_zevo_96_tiprack_200ul/1": {
                    "aspirate": {
                        "aspirate_position": {
                            "offset": {"x": 0, "y": 0, "z": 1},
                            "position_reference": "well-bottom",
                        },
                        "flow_rate_by_volume": [(0, 35)],
                        "pre_wet": False,
                        "correction_by_volume": [(0, 0)],
                        "delay": {"enabled": True, "duration": 0.2},
                        "mix": {"enabled": False},
                        "submerge": {
                            "delay": {"enabled": False},
                            "speed": 35,
                            "start_position": {
                                "offset": {"x": 0, "y": 0, "z": 2},
                                "position_reference": "well-top",
                            },
                        },
                        "retract": {
                            "air_gap_by_volume": [(0, 5)],
                            "delay": {"enabled": False},
                            "end_position": {
                                "offset": {"x": 0, "y": 0, "z": 2},
                                "position_reference": "well-top",
                            },
                            "speed": 35,
                            "touch_tip": {"enabled": False},
                        },
                    },
                    "dispense": {
                        "dispense_position": {
                            "offset": {"x": 0, "y": 0, "z": 1},
                            "position_reference": "well-bottom",
                        },
                        "flow_rate_by_volume": [(0, 57)],
                        "delay": {"enabled": False},
                        "submerge": {
                            "delay": {"enabled": False},
                            "speed": 35,
                            "start_position": {
                                "offset": {"x": 0, "y": 0, "z": 2},
                                "position_reference": "well-top",
                            },
                        },
                        "retract": {
                            "air_gap_by_volume": [(0, 0)],
                            "delay": {"enabled": False},
                            "end_position": {
                                "offset": {"x": 0, "y": 0, "z": 2},
                                "position_reference": "well-top",
                            },
                            "speed": 35,
                            "touch_tip": {"enabled": True, "z_offset": -1, "speed": 30},
                            "blowout": {
                                "enabled": True,
                                "location": "destination",
                                "flow_rate": 80,
                                "blowout_position": {
                                    "offset": {"x": 0, "y": 0, "z": 1},
                                    "position_reference": "well-top",
                                },
                            },
                        },
                        "correction_by_volume": [(0, 0)],
                        "push_out_by_volume": [(0, 2)],
                        "mix": {"enabled": True, "repetitions": 2, "volume": 15},
                    },
                }}},
            ),
        )
        pipette.drop_tip()"
  `);
  // The snapshot only shows that the text is unchanged. Analyzing it shows that the names,
  // arguments and nested properties are also accepted when the protocol is run.
  const { errors, commands } = await analyzeProtocol([{ name: 'transfer.py', text: protocol }]);
  expect(errors).toEqual([]);
  // One aspirate moves the 20, and two more come from mixing twice in the destination. The 5 of
  // air is not counted among them.
  expect(commands.filter(({ commandType }) => commandType === 'aspirate')).toHaveLength(3);
});

/**
 * Breaks off before the value of properties, since the test only looks for this beginning within
 * the longer text. There is no base_liquid_class because the step is run with a null liquid class.
 * A single-channel pipette gets no group_wells, and returned tips get return_tip in place of
 * trash_location and keep_last_tip.
 */
const CONSOLIDATE_CALL = `pipette.consolidate_with_liquid_class(
    volume=20,
    source=[source["A1"], source["B1"], source["C1"]],
    dest=[dest["A1"]],
    new_tip="once",
    return_tip=True,
    tip_racks=[tips],
    liquid_class=protocol.define_liquid_class(
        name="consolidate_step_1",
        properties=`;

/**
 * The five destinations are listed in one call, although they take two loads. How they are divided
 * is left to the method that is called, and the test below checks the outcome.
 */
const DISTRIBUTE_CALL = `pipette.distribute_with_liquid_class(
    volume=10,
    source=[source["A1"]],
    dest=[dest["A1"], dest["B1"], dest["C1"], dest["D1"], dest["E1"]],
    new_tip="once",
    return_tip=True,
    tip_racks=[tips],
    liquid_class=protocol.define_liquid_class(
        name="distribute_step_1",
        properties=`;

// The last column holds the aspirated volumes that the analysis should find. Consolidating draws
// 20 from each of three wells. Distributing draws 4 × 10 + 1 = 41 and then 10 + 1 = 11, the same
// division into loads that the step's own commands follow.
test.each([
  ['consolidate', runConsolidate, CONSOLIDATE_CALL, [20, 20, 20]],
  ['distribute', runDistribute, DISTRIBUTE_CALL, [41, 11]],
] as const)('so does that of %s', async (name, run, call, aspirated) => {
  const deck = makeDeck();
  // A drop location equal to the URI of the tip rack means that tips go back. No tip is left on
  // the pipette then, so the protocol below is built with an empty end, and a further drop_tip
  // would find nothing to drop.
  const result = run(deck, { liquidClass: null, dropTipLocation: `${RACKS}50ul/1` });
  expect(succeed(result).python).toContain(call);
  const { errors, commands } = await analyzeProtocol([
    { name: `${name}.py`, text: toProtocol(deck, result, '') },
  ]);
  // Checked before the volumes, so that a protocol that breaks off fails with its own error and
  // not with a list that is too short.
  expect(errors).toEqual([]);
  // The analysis reports aspirate commands that name their well, unlike the aspirateInPlace of the
  // step's own commands. Filtering and reading the volume happen in one pass, and the order is
  // kept for the comparison.
  const volumes = commands.flatMap(({ commandType, params }) =>
    commandType === 'aspirate' ? [params.volume] : [],
  );
  expect(volumes).toEqual(aspirated);
});
