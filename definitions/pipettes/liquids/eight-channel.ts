/*
 * Describes how 8-channel pipettes handle liquids: volume limits, default racks, flow rates and
 * the tables for aspirating and dispensing, per version and tip. The numbers of the tables come
 * from segment-tables.ts, and the entries here choose which one applies where. Where aspirating
 * and dispensing differ, or a rack needs its own table, they are wrapped in an object with
 * `aspirate` and `dispense`; otherwise a tip can point straight at one table. The constants before
 * the list hold such wrappers where several tips or versions use them.
 */
import {
  plainThenFilter,
  TIPRACKS_10UL,
  TIPRACKS_20UL,
  TIPRACKS_300UL,
  ZEVO_TIPRACKS_20UL,
  ZEVO_TIPRACKS_50UL,
  ZEVO_TIPRACKS_200UL,
  ZEVO_TIPRACKS_1000UL,
} from '../tipracks.ts';
import { AS_BEFORE } from '../versions.ts';
import type { LiquidVersions } from './recipe.ts';
import {
  p10Multi,
  p10Single,
  p20Multi,
  p20Single,
  p50Multi,
  p300Multi,
  p1000Multi,
} from './segment-tables.ts';

/**
 * Aspirating borrows the single-channel table, while dispensing has the 8-channel one. The t10 tip
 * uses this object whole; t20 spreads its two halves and adds entries for the two 20 µL racks by
 * URI. Those entries sit beside `default` and share no key with it, so the place of the spread
 * affects the key order but not the values.
 */
const p20FirstTables = {
  aspirate: { default: { '1': p20Single['2_0'].both } },
  dispense: { default: { '1': p20Multi['2_0'].dispense } },
};

/**
 * Aspirating has a separate table under each of its two keys, while dispensing repeats one table
 * under both. Three tips point to this same object, so an edit here changes all of them. It also
 * stays in use for t50 in the fourth version, when t200 and t300 move on to p50FourthTables.
 */
const p50FirstTables = {
  aspirate: { default: { '1': p50Multi['1_0'].aspirate, '2': p50Multi['1_0'].secondAspirate } },
  dispense: { default: { '1': p50Multi['1_0'].dispense, '2': p50Multi['1_0'].dispense } },
};

/**
 * Changes aspirating to the table of 1_3 but keeps dispensing on that of 1_0, so an edit to the
 * 1_0 dispense table affects this version as well. Unlike p50FirstTables it has no key "2".
 */
const p50FourthTables = {
  aspirate: { default: { '1': p50Multi['1_3'].aspirate } },
  dispense: { default: { '1': p50Multi['1_0'].dispense } },
};

/**
 * Shared by t200 and t300. The three versions after the first are AS_BEFORE, so these tables serve
 * the whole first generation of this model.
 */
const p300FirstTables = {
  aspirate: { default: { '1': p300Multi['1_0'].aspirate } },
  dispense: { default: { '1': p300Multi['1_0'].dispense } },
};

/**
 * Folder, generation and liquid class together identify an entry: the newer p50 occurs twice, with
 * 5 to 50 µL by default and 0.5 to 30 µL for "lowVolumeDefault", the name that recipe.ts also
 * gives to the low-volume plunger positions. Lists per tip follow the order of `tips`, so for the
 * p1000 95.6 is the length of t1000; reordering `tips` means reordering them too. They may be
 * shorter than `tips`. Table keys such as '3_4' count versions from 0, so that one belongs to the
 * fifth p1000 version, though the `em` model starts with it.
 */
export const eightChannelLiquids: LiquidVersions[] = [
  {
    folder: 'eight_channel/p10',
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
            aspirate: { default: { '1': p10Multi['1_0'].aspirate, '2': p10Single['1_0'].secondAspirate } },
            dispense: { default: { '1': p10Multi['1_0'].dispense, '2': p10Multi['1_0'].dispense } },
          },
        },
      },
      AS_BEFORE,
      AS_BEFORE,
      {
        tables: {
          t10: {
            aspirate: { default: { '1': p10Multi['1_3'].aspirate } },
            dispense: { default: { '1': p10Multi['1_0'].dispense } },
          },
        },
      },
      {
        tables: {
          t10: {
            aspirate: { default: { '1': p10Multi['1_4'].aspirate } },
            dispense: { default: { '1': p10Multi['1_0'].dispense } },
          },
        },
      },
    ],
  },
  {
    folder: 'eight_channel/p20',
    generation: 2,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 1,
        maxVolume: 20,
        defaultTipracks: TIPRACKS_20UL,
        tips: ['t20', 't10'],
        flowRates: [[7.6, 7.6, 7.6]],
        tipLengths: [31.1],
        pushOutVolumes: [0],
        tables: {
          t20: {
            aspirate: {
              ...p20FirstTables.aspirate,
              'quillmark/quillmark_96_tiprack_20ul/1': p20Multi['2_0'].dispense,
              'quillmark/quillmark_96_filtertiprack_20ul/1': p20Multi['2_0'].dispense,
            },
            dispense: {
              'quillmark/quillmark_96_tiprack_20ul/1': p20Multi['2_0'].dispense,
              'quillmark/quillmark_96_filtertiprack_20ul/1': p20Multi['2_0'].dispense,
              ...p20FirstTables.dispense,
            },
          },
          t10: p20FirstTables,
        },
      },
      { uiMaxFlowRates: [25, 23], tables: { t20: p20Multi['2_1'].both, t10: p20Multi['2_1'].both } },
    ],
  },
  {
    folder: 'eight_channel/p50',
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
        pushOutVolumes: [2, 0, 0],
        tables: { t50: p50FirstTables, t200: p50FirstTables, t300: p50FirstTables },
      },
      AS_BEFORE,
      AS_BEFORE,
      { tables: { t50: p50FirstTables, t200: p50FourthTables, t300: p50FourthTables } },
    ],
  },
  {
    folder: 'eight_channel/p50',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 50,
        defaultTipracks: [...ZEVO_TIPRACKS_20UL, ...ZEVO_TIPRACKS_50UL],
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
      { defaultTipracks: [...ZEVO_TIPRACKS_50UL, ...ZEVO_TIPRACKS_20UL], uiMaxFlowRates: [57, 46.8] },
      {
        defaultTipracks: [...ZEVO_TIPRACKS_20UL, ...ZEVO_TIPRACKS_50UL],
        uiMaxFlowRates: [57],
        flowRates: [[35, 57, 57]],
      },
      { tables: p50Multi['3_3'] },
    ],
  },
  {
    folder: 'eight_channel/p50',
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
          [26.7, 26.7, 26.7],
          [8, 8, 4],
        ],
        flowAcceleration: 1200,
        tipLengths: [52, 57.9],
        returnTipHeights: [0.71],
        pushOutVolumes: [7],
        tables: {
          t20: p50Multi['3_0'].t20LowVolume,
          t50: {
            aspirate: { default: { '1': p50Multi['3_0'].t50LowVolume } },
            dispense: { default: { '1': p50Multi['3_0'].t50 } },
          },
        },
      },
      {
        uiMaxFlowRates: [26.7, 32.6],
        tables: { t20: p50Multi['3_0'].t20LowVolume, t50: p50Multi['3_0'].t50LowVolume },
      },
      {
        flowRates: [
          [26.7, 26.7, 26.7],
          [32.6, 32.6, 32.6],
        ],
      },
      { tables: { t20: p50Multi['3_3'].t20, t50: p50Multi['3_0'].t50LowVolume } },
    ],
  },
  {
    folder: 'eight_channel/p300',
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
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p300',
    generation: 2,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 20,
        maxVolume: 300,
        defaultTipracks: TIPRACKS_300UL,
        tips: ['t200', 't300'],
        flowRates: [[94, 94, 94]],
        tipLengths: [51],
        returnTipHeights: [0.4],
        pushOutVolumes: [0],
        tables: { t200: p300Multi['2_0'].both, t300: p300Multi['2_0'].both },
      },
      { uiMaxFlowRates: [335.3], tables: { t200: p300Multi['2_1'].both, t300: p300Multi['2_1'].both } },
    ],
  },
  {
    folder: 'eight_channel/p1000',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 1000,
        defaultTipracks: [
          'quillmark/quillmark_zevo_96_tiprack_1000ul/1',
          'quillmark/quillmark_zevo_96_tiprack_200ul/1',
          'quillmark/quillmark_zevo_96_tiprack_50ul/1',
        ],
        tips: ['t50', 't200', 't1000'],
        flowRates: [
          [6, 6, 80],
          [80, 80, 80],
          [160, 160, 80],
        ],
        flowAcceleration: 24000,
        tipLengths: [57.9, 58.35, 95.6],
        returnTipHeights: [0.83],
        pushOutVolumes: [7, 5, 20],
        tables: p1000Multi['3_0'],
      },
      {
        defaultTipracks: plainThenFilter(ZEVO_TIPRACKS_1000UL, ZEVO_TIPRACKS_200UL, ZEVO_TIPRACKS_50UL),
        returnTipHeights: [0.71, 0.71, 0.82],
      },
      { uiMaxFlowRates: [808.3, 905.7, 787.7] },
      {
        flowRates: [
          [478, 478, 478],
          [716, 716, 716],
        ],
      },
      { uiMaxFlowRates: [802.9, 847.9, 744.6], tables: p1000Multi['3_4'] },
      { tables: p1000Multi['3_5'] },
    ],
  },
  {
    folder: 'eight_channel_em/p1000',
    generation: 3,
    liquidClass: 'default',
    versions: [
      {
        minVolume: 5,
        maxVolume: 1000,
        defaultTipracks: plainThenFilter(ZEVO_TIPRACKS_1000UL, ZEVO_TIPRACKS_200UL, ZEVO_TIPRACKS_50UL),
        tips: ['t50', 't200', 't1000'],
        uiMaxFlowRates: [1431],
        flowRates: [
          [478, 478, 478],
          [716, 716, 716],
        ],
        flowAcceleration: 24000,
        tipLengths: [57.9, 58.35, 95.6],
        returnTipHeights: [0.71, 0.71, 0.82],
        pushOutVolumes: [7, 5, 20],
        tables: p1000Multi['3_4'],
      },
      AS_BEFORE,
      { tables: p1000Multi['3_5'] },
    ],
  },
];
