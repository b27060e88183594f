/*
 * Describes simulated robots as plain data, from which others can create the robots themselves.
 * One function gives a small fixed set with instruments, modules, fixtures and past runs that suit
 * the example protocols; the other generates as many simple robots as asked for. Both build new
 * descriptions on every call, and the dates of past runs are counted back from that moment, so the
 * history keeps its age whenever the program starts.
 */
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import {
  MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_RIGHT_SLOT_FIXTURE,
  TRASH_BIN_ADAPTER_FIXTURE,
} from '#definitions/deck/constants.ts';
import pcrSetup from '../protocols/pcr-setup-va2.py?raw';
import proteinAssay from '../protocols/protein-assay.py?raw';
import serialDilution from '../protocols/serial-dilution.py?raw';
import type { PastRun } from './history.ts';
import type { RobotOptions } from './robot.ts';

/**
 * The options for creating a robot, together with the runs that it should already have in its
 * history.
 */
interface LabRobot extends RobotOptions {
  name: string;
  /** What it has done before. */
  past: PastRun[];
}

/**
 * Past runs of one protocol share this object, as both of Marigold's do, so a change to it would
 * show in each of them.
 */
const dilution = { name: 'serial-dilution.py', text: serialDilution };
const assay = { name: 'protein-assay.py', text: proteinAssay };
const pcr = { name: 'pcr-setup-va2.py', text: pcrSetup };

/** The robots that are there for trying the application out, fit for the example protocols. */
export function describeLab(): LabRobot[] {
  // Fractions of a day spread the runs over the hours: 1.3 days are 31 hours and 12 minutes ago.
  const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 3600 * 1000);
  // Past runs are listed from the oldest to the newest. Juniper's first one was stopped, and the
  // next follows 0.1 days later, which is 2 hours and 24 minutes. A robot without a robotType
  // leaves that choice to the code that creates it.
  return [
    {
      name: 'Marigold',
      serialNumber: 'ZEVO20260114007',
      instruments: [
        { mount: 'left', model: 'p1000_single_v3.6', serialNumber: 'P1KSV3620260311A05', isCalibrated: true },
        { mount: 'right', model: 'p1000_multi_v3.5', serialNumber: 'P1KMV3520260311A02', isCalibrated: true },
        { mount: 'extension', model: 'gripperV1.3', serialNumber: 'GRPV1320260402A11', isCalibrated: true },
      ],
      modules: [
        { model: 'heaterShakerModuleV1', serialNumber: 'HSV0120260219B04', slot: 'D1' },
        { model: 'temperatureModuleV2', serialNumber: 'TDV0220260219B17', slot: 'D3' },
      ],
      fixtures: {
        cutoutA3: TRASH_BIN_ADAPTER_FIXTURE,
        cutoutB3: STAGING_AREA_RIGHT_SLOT_FIXTURE,
        cutoutC2: MAGNETIC_BLOCK_FIXTURE,
      },
      past: [
        { protocol: dilution, date: daysAgo(6.1) },
        { protocol: dilution, date: daysAgo(1.3) },
      ],
    },
    {
      name: 'Juniper',
      robotType: QM2_ROBOT_TYPE,
      serialNumber: 'VA2CEP20200914B11',
      instruments: [
        { mount: 'left', model: 'p20_single_v2.2', serialNumber: 'P20SV2220211004A09', isCalibrated: true },
        { mount: 'right', model: 'p300_single_v2.1', serialNumber: 'P3HSV2120211004A03', isCalibrated: true },
      ],
      modules: [
        { model: 'thermocyclerModuleV1', serialNumber: 'TCV0120200611A08' },
        { model: 'temperatureModuleV2', serialNumber: 'TDV0220200611A21' },
      ],
      past: [
        { protocol: pcr, date: daysAgo(12.4), isStopped: true },
        { protocol: pcr, date: daysAgo(12.3) },
      ],
    },
    {
      name: 'Larkspur',
      serialNumber: 'ZEVO20260302019',
      instruments: [
        { mount: 'left', model: 'p1000_multi_v3.5', serialNumber: 'P1KMV3520260302A08', isCalibrated: true },
        { mount: 'extension', model: 'gripperV1.3', serialNumber: 'GRPV1320260302A04', isCalibrated: true },
      ],
      modules: [
        { model: 'vacuumModuleV1', serialNumber: 'VMV0120260302C02', slot: 'A3' },
        { model: 'absorbanceReaderV1', serialNumber: 'ABSV0120260302C05', slot: 'C3' },
        { model: 'zevoStackerModuleV1', serialNumber: 'FSTV0120260302C11', slot: 'D4' },
      ],
      fixtures: { cutoutA1: TRASH_BIN_ADAPTER_FIXTURE },
      past: [{ protocol: assay, date: daysAgo(2.2) }],
    },
  ];
}

/** Any number of further robots, to see how the application copes with a large laboratory. */
export function describeCrowd(size: number): (RobotOptions & { name: string })[] {
  return Array.from({ length: size }, (_, index) => {
    // Counting starts at 1, so that the first robot is Bench1 with the serial number ZEVOBENCH001.
    const number = index + 1;
    // Every fourth robot is of the other type: a crowd of 10 has two of them, Bench4 and Bench8.
    const isOlder = number % 4 === 0;
    // Spreading false adds nothing, so the other robots have no robotType key at all. Serial
    // numbers are padded to three digits and simply grow longer from 1000 on, so they stay
    // distinct.
    return {
      name: `Bench${number}`,
      serialNumber: `${isOlder ? 'VA2' : 'ZEVO'}BENCH${String(number).padStart(3, '0')}`,
      ...(isOlder && { robotType: QM2_ROBOT_TYPE }),
      instruments: [
        { mount: 'left', model: isOlder ? 'p300_single_v2.1' : 'p1000_single_v3.6', isCalibrated: true },
      ],
    };
  });
}
