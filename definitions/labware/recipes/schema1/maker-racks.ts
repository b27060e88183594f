/*
 * Holds the schema 1 recipes of vial racks, a vial plate and tube racks, as plain data for
 * expandLabware1. The wells are round, with x and y giving the corner of the first well's outline
 * and the pitches leading to the rest. One rack combines two tube sizes and so has two grids; the
 * others have one. Nothing is shared between the entries, so a change to one leaves the others as
 * they are.
 */
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * Column and row pitch are separate values and often differ: in the 1.5ml rack D6 lies at x 13.71
 * + 5 * 19.89 = 113.16 and y 68.91 - 3 * 19.28 = 11.07. That rack also sets a height of 38.5
 * beside its depth of 37; the others leave height out and get their depth. In the 15_50ml rack the
 * second grid starts at column 3, with names A3:B4, because names must not repeat within a
 * labware: wells become members of one object, where a later A1 would replace an earlier one.
 */
export const makerRacks: LabwareRecipe1[] = [
  {
    metadata: { name: '24-vial-rack', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:D6',
        x: 8.19,
        y: 63.76,
        columnPitch: 19.3,
        rowPitch: 19.3,
        z: 0,
        depth: 16.2,
        diameter: 15.62,
        totalLiquidVolume: 3400,
      },
    ],
  },
  {
    metadata: { name: '48-vial-plate', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:F8',
        x: 12.25,
        y: 69.75,
        columnPitch: 13,
        rowPitch: 13,
        z: 0,
        depth: 30,
        diameter: 11.5,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: '5ml-3x4', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:C4',
        x: 12,
        y: 61,
        columnPitch: 30,
        rowPitch: 25,
        z: 0,
        depth: 55,
        diameter: 14,
        totalLiquidVolume: 50_000,
      },
    ],
  },
  {
    metadata: {
      name: 'quillmark-tuberack-1.5ml-eppendorf',
      format: 'irregular',
      displayCategory: 'tube-rack',
    },
    grids: [
      {
        names: 'A1:D6',
        x: 13.71,
        y: 68.91,
        columnPitch: 19.89,
        rowPitch: 19.28,
        z: 43.3,
        depth: 37,
        height: 38.5,
        diameter: 9,
        totalLiquidVolume: 1500,
      },
    ],
  },
  {
    metadata: { name: 'quillmark-tuberack-15_50ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:C2',
        x: 7.625,
        y: 59.98,
        columnPitch: 25,
        rowPitch: 25,
        z: 10.78,
        depth: 120,
        diameter: 14.5,
        totalLiquidVolume: 15_000,
      },
      {
        names: 'A3:B4',
        x: 59.15,
        y: 47.705,
        columnPitch: 35,
        rowPitch: 35,
        z: 10.78,
        depth: 120,
        diameter: 26.45,
        totalLiquidVolume: 50_000,
      },
    ],
  },
  {
    metadata: { name: 'quillmark-tuberack-15ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:C5',
        x: 5,
        y: 59.605,
        columnPitch: 25,
        rowPitch: 25,
        z: 11.78,
        depth: 117.98,
        diameter: 17,
        totalLiquidVolume: 15_000,
      },
    ],
  },
  {
    metadata: { name: 'quillmark-tuberack-2ml-eppendorf', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:D6',
        x: 13.71,
        y: 68.91,
        columnPitch: 19.89,
        rowPitch: 19.28,
        z: 43.3,
        depth: 38.5,
        diameter: 9,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: 'quillmark-tuberack-2ml-screwcap', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:D6',
        x: 13.96,
        y: 68.66,
        columnPitch: 19.89,
        rowPitch: 19.28,
        z: 45.2,
        depth: 42,
        diameter: 8.5,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: 'quillmark-tuberack-50ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:B3',
        x: 28.5,
        y: 54.105,
        columnPitch: 35,
        rowPitch: 35,
        z: 7.78,
        depth: 117.98,
        diameter: 17,
        totalLiquidVolume: 50_000,
      },
    ],
  },
];
