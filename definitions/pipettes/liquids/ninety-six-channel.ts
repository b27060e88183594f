/*
 * Holds the liquid data of the two 96-channel pipettes, as recipes of the kind that
 * `expandLiquidRecipe` turns into full properties. The first entry of each version list states a
 * whole recipe, and later entries name just some of its fields. Position counts: the p1000 tables
 * under '3_5' come in at index 5, so taking an entry out would shift those after it. Where tables
 * are put together with spreads, the later set wins for a tip that both hold.
 */
import {
  plainThenFilter,
  ZEVO_TIPRACKS_20UL,
  ZEVO_TIPRACKS_50UL,
  ZEVO_TIPRACKS_200UL,
  ZEVO_TIPRACKS_1000UL,
} from '../tipracks.ts';
import { AS_BEFORE } from '../versions.ts';
import type { LiquidVersions } from './recipe.ts';
import { p200NinetySix, p1000Multi, p1000NinetySix } from './segment-tables.ts';

/** By default slower than the API level says. */
const T200_SECOND_FLOW_RATE = { default: 10, valuesByApiLevel: { '2.14': 80 } };

/**
 * Lists with a value for each tip are read by the position of the tip in `tips`, so an entry that
 * changes `tips` has to restate them all. The second p1000 entry drops t20, which moves t50 from
 * index 1 to index 0; its tip length of 57.9 moves along, as do its flow rates, return height and
 * push-out volume. `tables` is keyed by tip and needs no such change, since `expandTip` doesn't
 * read tables of tips outside `tips`.
 */
export const ninetySixChannelLiquids: LiquidVersions[] = [
  {
    folder: 'ninety_six_channel/p1000',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 1000,
        defaultTipracks: plainThenFilter(ZEVO_TIPRACKS_1000UL, ZEVO_TIPRACKS_200UL, ZEVO_TIPRACKS_50UL),
        tips: ['t20', 't50', 't200', 't1000'],
        uiMaxFlowRates: [189.1, undefined],
        flowRates: [
          [6, 6, 80],
          [6, 6, 80],
          [80, 80, 80],
          [160, 160, 80],
        ],
        flowAcceleration: 16000,
        tipLengths: [52, 57.9, 58.35, 95.6],
        returnTipHeights: [0.6, 0.6, 0.6, 0.71],
        pushOutVolumes: [2, 7, 5, 20],
        tables: p1000NinetySix['3_0'],
      },
      {
        tips: ['t50', 't200', 't1000'],
        uiMaxFlowRates: undefined,
        flowRates: [
          [6, 6, 80],
          [80, 80, 80],
          [160, 160, 80],
        ],
        tipLengths: [57.9, 58.35, 95.6],
        returnTipHeights: [0.6, 0.6, 0.71],
        pushOutVolumes: [7, 5, 20],
      },
      { uiMaxFlowRates: [189.1, 185.1, 184.8] },
      AS_BEFORE,
      { uiMaxFlowRates: [189.1, 185.1, 185.1], returnTipHeights: [0.53, 0.53, 0.71] },
      {
        uiMaxFlowRates: [194, 194, 187.2],
        returnTipHeights: [0.5, 0.5, 0.69],
        tables: p1000NinetySix['3_5'],
      },
      { tables: { ...p1000NinetySix['3_5'], ...p1000NinetySix['3_6'] } },
    ],
  },
  {
    folder: 'ninety_six_channel/p200',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 0.5,
        maxVolume: 200,
        defaultTipracks: [
          'quillmark/quillmark_zevo_96_tiprack_200ul/1',
          'quillmark/quillmark_zevo_96_tiprack_50ul/1',
        ],
        tips: ['t20', 't50', 't200'],
        uiMaxFlowRates: [45, undefined],
        flowRates: [
          [6, 6, 80],
          [6, 6, 80],
          [80, 80, 80],
        ],
        flowAcceleration: 16000,
        tipLengths: [57.9, 57.9, 58.35],
        returnTipHeights: [0.6, 0.2, 0.2],
        pushOutVolumes: [2, 7, 5],
        tables: { ...p1000Multi['3_0'], t20: p1000NinetySix['3_0'].t20 },
      },
      {
        defaultTipracks: plainThenFilter(ZEVO_TIPRACKS_200UL, ZEVO_TIPRACKS_50UL, ZEVO_TIPRACKS_20UL),
        uiMaxFlowRates: [45],
        flowRates: [
          [6.5, 6.5, 10],
          [6, 6, 10],
          [T200_SECOND_FLOW_RATE, T200_SECOND_FLOW_RATE, 10],
        ],
        flowAcceleration: 3160,
        tipLengths: [52, 57.9, 58.35],
        returnTipHeights: [0.6],
        pushOutVolumes: [2, 7, 10],
        tables: p200NinetySix['3_1'],
      },
      {
        flowRates: [
          [6.5, 6.5, 10],
          [22, 22, 22],
          [15, 15, 10],
        ],
        returnTipHeights: [0.44, 0.5, 0.5],
        pushOutVolumes: [2, 5, 5],
        tables: p200NinetySix['3_2'],
      },
      { tables: { ...p200NinetySix['3_2'], ...p200NinetySix['3_3'] } },
      { tables: { ...p200NinetySix['3_3'], ...p200NinetySix['3_4'] } },
    ],
  },
];
