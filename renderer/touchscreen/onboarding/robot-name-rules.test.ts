/*
 * Runs the name rules against two robots, the screen's own and one other, and expects the key of
 * the broken rule or null.
 */
import { expect, test } from 'vitest';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { getRobotNameError } from './robot-name-rules.ts';

/**
 * Also part of the list below, so 'Marigold' shows that a robot may keep its own name.
 */
const here = { name: 'Marigold', ip: 'localhost' } as ViewableRobot;
const other = { name: 'Juniper', ip: '10.0.0.7' } as ViewableRobot;

test.each([
  ['Marigold', null],
  ['a'.repeat(17), null],
  ['a'.repeat(18), 'name_rule_error_name_length'],
  ['', 'name_rule_error_name_length'],
  ['my_robot', 'shared:character_not_supported'],
  ['Juniper', 'name_rule_error_exist'],
])('"%s" as a name: %s', (name, problem) => {
  // Returns the key itself, which keeps the expectations free of translated texts.
  const t = ((key: string) => key) as unknown as Translate<'device_settings' | 'shared'>;
  expect(getRobotNameError(name, here, [here, other], t)).toBe(problem);
});
