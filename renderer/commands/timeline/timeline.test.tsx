/*
 * Tests the rows made from commands, groups and errors, and then the timeline drawn from them. The
 * commands and groups at the top are shared by the tests. A small stateful component stands in for
 * the page and keeps the selected step, so that presses, keys and timers lead to a new render.
 * Timers are faked and element sizes fixed, since playing depends on time and the drawn rows
 * depend on height.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getGroupedCommands } from '#core/helpers/grouped-commands.ts';
import { buildAnalysis } from '#definitions/protocol/fixtures/build.ts';
import type { CommandAnnotation, RunTimeCommand } from '#definitions/protocol/types.ts';
import { AnnotatedSteps } from './AnnotatedSteps.tsx';
import { getTimelineRows } from './timeline-rows.ts';

/**
 * Only the fields these tests need are filled in, hence the cast. The message makes each step
 * findable by its text, such as "Say a".
 */
const makeCommand = (id: string, group?: string, commandType = 'comment') =>
  ({
    id,
    commandType,
    params: { message: `Say ${id}` },
    commandAnnotationIds: group ? [group] : undefined,
  }) as unknown as RunTimeCommand;

const ERROR = { id: 'error', errorType: 'Error', detail: 'Out of tips', createdAt: '' };
const ANNOTATIONS = ['first', 'second'].map(
  (id): CommandAnnotation => ({ id, annotationType: 'step', name: `The ${id}`, description: '' }) as never,
);
/**
 * The first three must not show up as steps. One of them belongs to the first group, which checks
 * that hidden commands are dropped inside groups too.
 */
const COMMANDS = [
  makeCommand('load', 'first', 'loadLabware'),
  makeCommand('reload', undefined, 'reloadLabware'),
  makeCommand('home', undefined, 'home'),
  makeCommand('a', 'first'),
  makeCommand('b', 'first'),
  makeCommand('c'),
  makeCommand('d', 'second'),
];

const analysis = buildAnalysis({
  robotType: 'RU-3 Voziredu',
  commands: COMMANDS,
  commandAnnotations: ANNOTATIONS,
});
const groups = getGroupedCommands(analysis);

// An exclamation mark stands for a group with trailing errors. Here the last step, d, lies in the
// second group, so that group takes the error and the message about later steps follows it.
// Without groups the error gets a row of its own.
test.each([
  [
    'groups, the last of which has stopped',
    COMMANDS,
    groups,
    ['a b', 'c', 'd!', 'errors_past_steps_message'],
  ],
  ['single steps without groups', COMMANDS, [], ['a', 'b', 'c', 'd', 'errors']],
  ['no step at all', COMMANDS.slice(0, 3), null, ['errors']],
])('the rows are %s', (_, commands, groupedCommands, expected) => {
  const { rows } = getTimelineRows(commands, [ERROR], groupedCommands);
  expect(
    rows.map(row => {
      if (row.type === 'command') return row.command.id;
      if (row.type !== 'group') return row.type;
      return row.commands.map(({ id }) => id).join(' ') + (row.trailingErrors.length > 0 ? '!' : '');
    }),
  ).toEqual(expected);
});

// The fake clock has to be in place before a test renders, so that the timers started by the
// components run on it.
beforeEach(() => {
  vi.useFakeTimers();
  // Only rows in sight are there, and the test's window measures nothing.
  vi.spyOn(HTMLElement.prototype, 'clientHeight', 'get').mockReturnValue(600);
  // With 60 pixels for an element and 600 for what is visible of a list, about ten rows fit.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(60);
});
// The spies sit on the prototype that all elements share, so they would reach into other tests if
// they weren't taken off.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Starts at c, which is in no group, so that the first group is still closed. The index counts
 * visible steps only: c is 2, not its place in COMMANDS.
 */
function Timeline({ isGlobalPlaying }: { isGlobalPlaying?: boolean }): ReactElement {
  const [selected, setSelected] = useState<string | null>('c');
  return (
    <AnnotatedSteps
      analysis={analysis}
      groupedCommands={groups}
      currentCommandIndex={['a', 'b', 'c', 'd'].indexOf(selected ?? '')}
      setSelectedCommand={setSelected}
      milliSecondsPerFrame={1000}
      isGlobalPlaying={isGlobalPlaying}
    />
  );
}

/**
 * Reads the step from the attribute that IndividualCommand sets; undefined when no current step is
 * drawn.
 */
const getCurrent = () => document.querySelector('[aria-current=step]')?.textContent;

test('a group opens for its steps, and plays them until the whole protocol is played', () => {
  const { rerender } = render(<Timeline />);

  expect(screen.queryByText('Say a')).toBeNull();
  fireEvent.click(screen.getAllByRole('button', { name: 'play step group' })[0]!);
  const played = [getCurrent()];
  // Two steps of 1000 ms go from a to b and back to a, since the group starts over after its last
  // step.
  for (let step = 0; step < 2; step++) {
    act(() => vi.advanceTimersByTime(1000));
    played.push(getCurrent());
  }
  expect(played).toEqual(['Say a', 'Say b', 'Say a']);
  rerender(<Timeline isGlobalPlaying />);
  // Nothing in this component moves the selection while the whole protocol plays, so a change
  // could only come from the group's own player. Five more of its steps would end at b; an even
  // number would end at a and prove nothing.
  act(() => vi.advanceTimersByTime(5000));
  expect(getCurrent()).toBe('Say a');
});

// All thousand steps are in one group, so the limit on drawn steps has to hold inside an open
// group and not just for the outer rows.
test('of a long group only the steps in sight are drawn', () => {
  const commands = Array.from({ length: 1000 }, (_, index) => makeCommand(`step ${index}`, 'first'));
  const long = buildAnalysis({ robotType: 'RU-3 Voziredu', commands, commandAnnotations: ANNOTATIONS });
  render(
    <AnnotatedSteps analysis={long} groupedCommands={getGroupedCommands(long)} currentCommandIndex={3} />,
  );
  expect(getCurrent()).toBe('Say step 3');
  expect(screen.getAllByText(/^Say step/).length).toBeLessThan(50);
});

// Goes from c down to d and then to a by Home. That opens the first group, without which b would
// not be there to press.
test('steps are selected by pointer and arrow keys', () => {
  render(<Timeline />);
  const list = screen.getByRole('list');
  fireEvent.keyDown(list, { key: 'ArrowDown' });
  expect(getCurrent()).toBe('Say d');
  fireEvent.keyDown(list, { key: 'Home' });
  expect(getCurrent()).toBe('Say a');
  fireEvent.click(within(list).getByText('Say b'));
  expect(getCurrent()).toBe('Say b');
});
