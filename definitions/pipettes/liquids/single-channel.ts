/*
 * Holds the liquid recipes of the single-channel pipettes, with one list of versions for each
 * generation and liquid class of a folder. The constants ahead of the exported list are flow rates
 * and table sets shared by several tips or directions, so an edit to one of them reaches each
 * place that uses it. First entries state a whole recipe, and later ones name only the fields that
 * get a new value.
 */
import { P10_TIP_OVERLAPS } from '../general/tip-overlaps.ts';
import {
  plainThenFilter,
  TIPRACKS_10UL,
  TIPRACKS_20UL,
  TIPRACKS_300UL,
  TIPRACKS_1000UL,
  ZEVO_TIPRACKS_20UL,
  ZEVO_TIPRACKS_50UL,
  ZEVO_TIPRACKS_200UL,
  ZEVO_TIPRACKS_1000UL,
} from '../tipracks.ts';
import { AS_BEFORE } from '../versions.ts';
import type { LiquidVersions } from './recipe.ts';
import {
  p10Single,
  p20Single,
  p50Multi,
  p50Single,
  p300Single,
  p1000Multi,
  p1000Single,
} from './segment-tables.ts';

/**
 * An object because the rate depends on the API level: `expandFlowRate` passes it on as it is,
 * while a plain number would end up under '2.0' alone for this generation. The rate doubles at
 * 2.6, from 3.78 to 7.56, and `default` equals that of 2.0.
 */
const P20_FLOW_RATE = { default: 3.78, valuesByApiLevel: { '2.0': 3.78, '2.6': 7.56 } };
/**
 * Doubles at 2.6 like the P20 rate, from 46.43 to 92.86, with the lower value as `default`.
 */
const P300_FLOW_RATE = { default: 46.43, valuesByApiLevel: { '2.0': 46.43, '2.6': 92.86 } };
/**
 * Here `default` equals the value of 2.6, not that of 2.0: 137.35 doubles to 274.7. Reading
 * `default` without regard to the API level thus gives the higher rate, unlike with the two
 * constants above.
 */
const P1000_FLOW_RATE = { default: 274.7, valuesByApiLevel: { '2.0': 137.35, '2.6': 274.7 } };

/**
 * Names one table three times. `expandTables` keeps the tiprack URIs as keys beside `default`, so
 * all three entries appear in the result though they hold the same numbers. The set serves both
 * directions and both tips of the first p20 version.
 */
const p20FirstTables = {
  'quillmark/quillmark_96_tiprack_20ul/1': p20Single['2_0'].both,
  'quillmark/quillmark_96_filtertiprack_20ul/1': p20Single['2_0'].both,
  default: { '1': p20Single['2_0'].both },
};

/**
 * Has no entry for the filter tiprack, unlike the set before. In the second p20 version only t20
 * uses it; t10 names the bare table, which `inBothDirections` wraps as `default` table '1', so its
 * result has no tiprack key.
 */
const p20SecondTables = {
  'quillmark/quillmark_96_tiprack_20ul/1': p20Single['2_1'].both,
  default: { '1': p20Single['2_1'].both },
};

/**
 * The third p20 version gives this set to t20 and t10 alike, which brings the tiprack key back for
 * t10.
 */
const p20ThirdTables = {
  'quillmark/quillmark_96_tiprack_20ul/1': p20Single['2_2'].both,
  default: { '1': p20Single['2_2'].both },
};

/**
 * Aspirating has a table of its own for each of the versions '1' and '2', while dispensing repeats
 * one table under both keys, so that either version is found in both directions. `expandTip` sees
 * the `aspirate` key and takes the set as it is instead of wrapping it.
 */
const p50FirstTables = {
  aspirate: { default: { '1': p50Single['1_0'].aspirate, '2': p50Single['1_0'].secondAspirate } },
  dispense: { default: { '1': p50Single['1_0'].dispense, '2': p50Single['1_0'].dispense } },
};

/**
 * Table version '2' is gone here. Only aspirating moves to the '1_3' table; dispensing stays with
 * that of '1_0'. The set takes over at index 3 of the generation 1 list, for all three tips.
 */
const p50FourthTables = {
  aspirate: { default: { '1': p50Single['1_3'].aspirate } },
  dispense: { default: { '1': p50Single['1_0'].dispense } },
};

/**
 * Both p300 tips share this one object, so numbers meant for just one of them need a separate set.
 */
const p300FirstTables = {
  aspirate: { default: { '1': p300Single['1_0'].aspirate, '2': p300Single['1_0'].secondAspirate } },
  dispense: { default: { '1': p300Single['1_0'].dispense, '2': p300Single['1_0'].dispense } },
};

/**
 * Takes over at index 3 of the generation 1 p300 list, again with a new table for aspirating
 * alone.
 */
const p300FourthTables = {
  aspirate: { default: { '1': p300Single['1_3'].aspirate } },
  dispense: { default: { '1': p300Single['1_0'].dispense } },
};

/**
 * The index of an entry lines up with the second number of the table keys: '1_3' comes in at index
 * 3, '3_2' at index 2. `AS_BEFORE` therefore holds a place in the list, and removing it would
 * shift the entries after it. The two p50 lists of generation 3 share folder and generation and
 * are told apart by `liquidClass` alone; both have six entries, so a version added to one needs
 * its counterpart in the other to keep them in step.
 */
export const singleChannelLiquids: LiquidVersions[] = [
  {
    folder: 'single_channel/p10',
    generation: 1,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 1,
        maxVolume: 10,
        defaultTipracks: TIPRACKS_10UL,
        tips: ['t10'],
        flowRates: [[5, 10, 1000]],
        tipLengths: [33],
        pushOutVolumes: [0],
        tables: {
          t10: {
            aspirate: { default: { '1': p10Single['1_0'].aspirate, '2': p10Single['1_0'].secondAspirate } },
            dispense: { default: { '1': p10Single['1_0'].dispense, '2': p10Single['1_0'].dispense } },
          },
        },
      },
      AS_BEFORE,
      AS_BEFORE,
      {
        tables: {
          t10: {
            aspirate: { default: { '1': p10Single['1_3'].aspirate } },
            dispense: { default: { '1': p10Single['1_0'].dispense } },
          },
        },
        tipOverlaps: P10_TIP_OVERLAPS,
      },
    ],
  },
  {
    folder: 'single_channel/p20',
    generation: 2,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 1,
        maxVolume: 20,
        defaultTipracks: TIPRACKS_20UL,
        tips: ['t20', 't10'],
        flowRates: [[P20_FLOW_RATE, P20_FLOW_RATE, P20_FLOW_RATE]],
        tipLengths: [31.15],
        pushOutVolumes: [0],
        tables: {
          t20: { aspirate: p20FirstTables, dispense: p20FirstTables },
          t10: { aspirate: p20FirstTables, dispense: p20FirstTables },
        },
      },
      {
        uiMaxFlowRates: [25.3],
        tables: {
          t20: { aspirate: p20SecondTables, dispense: p20SecondTables },
          t10: p20Single['2_1'].both,
        },
      },
      {
        uiMaxFlowRates: [25],
        tables: {
          t20: { aspirate: p20ThirdTables, dispense: p20ThirdTables },
          t10: { aspirate: p20ThirdTables, dispense: p20ThirdTables },
        },
      },
    ],
  },
  {
    folder: 'single_channel/p50',
    generation: 1,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 50,
        defaultTipracks: TIPRACKS_300UL,
        tips: ['t50', 't200', 't300'],
        flowRates: [[25, 50, 1000]],
        tipLengths: [51.7],
        pushOutVolumes: [0],
        tables: { t50: p50FirstTables, t200: p50FirstTables, t300: p50FirstTables },
      },
      AS_BEFORE,
      AS_BEFORE,
      { tables: { t50: p50FourthTables, t200: p50FourthTables, t300: p50FourthTables } },
    ],
  },
  {
    folder: 'single_channel/p50',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 50,
        defaultTipracks: [...ZEVO_TIPRACKS_50UL, ...ZEVO_TIPRACKS_20UL],
        tips: ['t20', 't50'],
        uiMaxFlowRates: [57, undefined],
        flowRates: [
          [35, 57, 57],
          [8, 8, 4],
        ],
        flowAcceleration: 1200,
        tipLengths: [52, 57.9],
        returnTipHeights: [0.71],
        pushOutVolumes: [2],
        tables: p50Multi['3_0'],
      },
      { uiMaxFlowRates: [57, 46.8] },
      {
        uiMaxFlowRates: [57],
        flowRates: [[35, 57, 57]],
        tables: { t20: p50Multi['3_0'].t20, t50: p50Single['3_2'].t50 },
      },
      { tables: p50Single['3_3'] },
      {
        flowRates: [
          [22, 22, 57],
          [35, 57, 57],
        ],
        pushOutVolumes: [3.5, 2],
        tables: p50Single['3_4'],
      },
      { tables: { t20: p50Single['3_4'].t20, t50: p50Single['3_5'].t50 } },
    ],
  },
  {
    folder: 'single_channel/p50',
    generation: 3,
    liquidClass: 'lowVolumeDefault',
    versions: [
      {
        minVolume: 0.5,
        maxVolume: 30,
        defaultTipracks: [...ZEVO_TIPRACKS_50UL, ...ZEVO_TIPRACKS_20UL],
        tips: ['t20', 't50'],
        uiMaxFlowRates: [26.7, undefined],
        flowRates: [
          [22, 22, 26.7],
          [8, 8, 4],
        ],
        flowAcceleration: 1200,
        tipLengths: [52, 57.9],
        returnTipHeights: [0.71],
        pushOutVolumes: [3.5, 7],
        tables: { t20: p50Multi['3_0'].t20LowVolume, t50: p50Single['3_0'].t50LowVolume },
      },
      { uiMaxFlowRates: [26.7, 31.8] },
      {
        flowRates: [
          [22, 22, 26.7],
          [31.8, 31.8, 31.8],
        ],
      },
      {
        uiMaxFlowRates: [26.7],
        flowRates: [[26.7, 26.7, 26.7]],
        pushOutVolumes: [7],
        tables: { t20: p50Multi['3_0'].t20LowVolume, t50: p50Single['3_3'].t50LowVolume },
      },
      {
        flowRates: [
          [22, 22, 26.7],
          [26.7, 26.7, 26.7],
        ],
        pushOutVolumes: [3.5, 7],
        tables: { t20: p50Single['3_4'].t20, t50: p50Single['3_4'].t50LowVolume },
      },
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p300',
    generation: 1,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 30,
        maxVolume: 300,
        defaultTipracks: TIPRACKS_300UL,
        tips: ['t200', 't300'],
        flowRates: [[150, 300, 1000]],
        tipLengths: [51.7],
        pushOutVolumes: [0],
        tables: { t200: p300FirstTables, t300: p300FirstTables },
      },
      AS_BEFORE,
      AS_BEFORE,
      { tables: { t200: p300FourthTables, t300: p300FourthTables } },
    ],
  },
  {
    folder: 'single_channel/p300',
    generation: 2,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 20,
        maxVolume: 300,
        defaultTipracks: TIPRACKS_300UL,
        tips: ['t200', 't300'],
        flowRates: [[P300_FLOW_RATE, P300_FLOW_RATE, P300_FLOW_RATE]],
        tipLengths: [49],
        pushOutVolumes: [0],
        tables: { t200: p300Single['2_0'].both, t300: p300Single['2_0'].both },
      },
      { uiMaxFlowRates: [329.3], tables: { t200: p300Single['2_1'].both, t300: p300Single['2_1'].both } },
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 1,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 100,
        maxVolume: 1000,
        defaultTipracks: TIPRACKS_1000UL,
        tips: ['t1000'],
        flowRates: [[500, 1000, 1000]],
        tipLengths: [76.7],
        pushOutVolumes: [0],
        tables: {
          t1000: {
            aspirate: { default: { '1': p1000Single['1_0'].aspirate } },
            dispense: { default: { '1': p1000Single['1_0'].dispense } },
          },
        },
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 2,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 100,
        maxVolume: 1000,
        defaultTipracks: TIPRACKS_1000UL,
        tips: ['t1000'],
        flowRates: [[P1000_FLOW_RATE, P1000_FLOW_RATE, P1000_FLOW_RATE]],
        tipLengths: [78.3],
        returnTipHeights: [0.83],
        pushOutVolumes: [0],
        tables: { t1000: p1000Single['2_0'].both },
      },
      { uiMaxFlowRates: [1018.6], tables: { t1000: p1000Single['2_1'].both } },
      { uiMaxFlowRates: [1020.7], tables: { t1000: p1000Single['2_2'].both } },
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 1000,
        defaultTipracks: plainThenFilter(ZEVO_TIPRACKS_1000UL, ZEVO_TIPRACKS_200UL, ZEVO_TIPRACKS_50UL),
        tips: ['t50', 't200', 't1000'],
        flowRates: [
          [6, 6, 80],
          [80, 80, 80],
          [160, 160, 80],
        ],
        flowAcceleration: 24000,
        tipLengths: [57.9, 58.35, 95.6],
        returnTipHeights: [0.71, 0.71, 0.82],
        pushOutVolumes: [7, 5, 20],
        tables: p1000Multi['3_0'],
        open: ['returnTipHeights'],
      },
      { uiMaxFlowRates: [808.3, 905.7, 787.7] },
      {
        uiMaxFlowRates: [762.1, 745, 763.3],
        flowRates: [
          [478, 478, 478],
          [716, 716, 716],
        ],
        tipLengths: [52, 58.35, 95.6],
        tables: p1000Single['3_2'],
      },
      {
        uiMaxFlowRates: [785.2, 802.5, 753.5],
        tipLengths: [57.9, 58.35, 95.6],
        tables: p1000Single['3_3'],
      },
      { uiMaxFlowRates: [785.2, 802.5, 727.3], tables: { ...p1000Single['3_3'], ...p1000Single['3_4'] } },
      { tables: p1000Single['3_5'] },
    ],
  },
];
