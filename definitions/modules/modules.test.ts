/*
 * Tests the module helpers against the real definitions, and the gripper lookups with their
 * fallback. A spy on console.warn, shared by all tests here, both silences warnings and records
 * them, so the last test can check when one is given.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { MODULE_MODELS, type ModuleModel } from '#definitions/constants.ts';
import { getGripperDefinition, getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import {
  areModulesCompatible,
  getLoadModuleCommandsBySlot,
  getModuleDefinition,
  getModuleSlotName,
  getPipetteNamesByMount,
  isModuleLocation,
  isNonDeckLocation,
  isSlotLocation,
} from './helpers.ts';

/**
 * The lookups end in console.warn, which log.ts reads at the time of the call, so replacing it
 * here catches their messages.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
// Forgets the recorded calls but keeps the silent implementation, so one test's warnings don't
// count in the next.
afterEach(() => {
  warn.mockClear();
});

it('has a definition of every model', () => {
  expect(MODULE_MODELS.map(model => getModuleDefinition(model).model)).toEqual(MODULE_MODELS);
  // Ordinary objects inherit a property called constructor; the lookup must not mistake it for a
  // definition.
  expect(() => getModuleDefinition('constructor' as ModuleModel)).toThrow('Invalid module model constructor');
});

// Attached model first, required model second. A newer generation doesn't replace an older one by
// itself: the required model has to list it.
it.each<[ModuleModel, ModuleModel, boolean]>([
  ['temperatureModuleV2', 'temperatureModuleV1', true],
  ['temperatureModuleV1', 'temperatureModuleV2', true],
  ['magneticModuleV2', 'magneticModuleV1', false],
  ['thermocyclerModuleV2', 'thermocyclerModuleV1', false],
  ['heaterShakerModuleV1', 'heaterShakerModuleV1', true],
])('%s in place of %s: %s', (attached, required, expected) => {
  expect(areModulesCompatible(attached, required)).toBe(expected);
});

it.each([
  ['thermocyclerModuleType', '7', '7,8,10,11'],
  ['thermocyclerModuleType', 'span7_8_10_11', '7,8,10,11'],
  ['thermocyclerModuleType', 'B1', 'A1+B1'],
  ['zevoStackerModuleType', 'C3', 'C3+C4'],
  ['vacuumModuleType', 'A3', 'A3+A4'],
  ['heaterShakerModuleType', 'D1', 'D1'],
] as const)('names the place of a %s in %s', (moduleType, slotName, expected) => {
  expect(getModuleSlotName(moduleType, slotName)).toBe(expected);
});

it('tells kinds of location apart', () => {
  expect([isSlotLocation('offDeck'), isNonDeckLocation('offDeck')]).toEqual([false, true]);
  expect([isSlotLocation({ slotName: '1' }), isNonDeckLocation({ slotName: '1' })]).toEqual([true, false]);
  expect([isModuleLocation({ moduleId: 'm' }), isModuleLocation({ labwareId: 'l' })]).toEqual([true, false]);
});

it('reads what a protocol loads, the first command for a place or mount', () => {
  const load = (id: string, commandType: string, params: object) =>
    ({ id, commandType, params }) as unknown as RunTimeCommand;
  // The thermocyclers in B1 and A1 both get the place name A1+B1, so the later command must not
  // replace the first.
  const commands = [
    load('first', 'loadModule', { model: 'thermocyclerModuleV2', location: { slotName: 'B1' } }),
    load('other', 'loadModule', { model: 'heaterShakerModuleV1', location: { slotName: 'D1' } }),
    load('again', 'loadModule', { model: 'thermocyclerModuleV2', location: { slotName: 'A1' } }),
    load('pipette', 'loadPipette', { pipetteName: 'p50_single_zevo', mount: 'right' }),
  ];
  expect(getLoadModuleCommandsBySlot(commands)).toEqual({ 'A1+B1': commands[0], D1: commands[1] });
  expect(getPipetteNamesByMount(commands)).toEqual({ left: null, right: 'p50_single_zevo' });
});

it('falls back to the newest gripper and says so', () => {
  expect(getGripperDefinition('gripperV1.1').model).toBe('gripperV1.1');
  // Has to come before the unknown model is looked up, since that lookup warns.
  expect(warn).not.toHaveBeenCalled();
  expect(getGripperDisplayName('gripperV9')).toBe('Zevo Gripper');
  expect(warn.mock.calls).toEqual([
    ['Could not find a gripper with model gripperV9, falling back to most recent definition: gripperV1.3'],
  ]);
});
