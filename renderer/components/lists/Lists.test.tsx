/*
 * Tests the list components through what a user sees and does: the texts of the parameter table,
 * and which clicks and key presses reach the handlers of step groups, accordions and rows.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { ListAccordion } from './ListAccordion.tsx';
import { ListItem } from './ListItem.tsx';
import { ParametersTable } from './ParametersTable.tsx';
import { StepGroup } from './StepGroup.tsx';

test('parameters stand with their defaults and ranges, files first', () => {
  // Deliberately out of numeric order: the first two, "10" and "2", are expected as "2, 10". All
  // three exceed the limit of two, so only their number is shown.
  const choices = ['10', '2', '5'].map(displayName => ({ displayName, value: displayName }));
  const parameters = [
    { displayName: 'Samples', type: 'int', default: 8, min: 1, max: 10 },
    { displayName: 'Volume', type: 'float', default: 1, min: 0.5, max: 2, suffix: 'µL' },
    { displayName: 'Dry run', type: 'bool', default: true },
    { displayName: 'Two', type: 'str', default: '2', choices: choices.slice(0, 2) },
    { displayName: 'Three', type: 'str', default: '5', choices },
    { displayName: 'Picks', type: 'csv_file' },
  ].map(parameter => ({ ...parameter, variableName: parameter.displayName }) as RunTimeParameter);

  render(<ParametersTable runTimeParameters={parameters} />);
  // Reads the table as rows of cell texts, header row included, so one comparison covers order and
  // content.
  const rows = screen.getAllByRole('row').map(row => Array.from(row.children, cell => cell.textContent));
  expect(rows).toEqual([
    ['Name', 'Default Value', 'Range'],
    ['Picks', 'Requires upload', 'N/A'],
    ['Samples', '8', '1-10'],
    ['Volume', '1 µL', '0.5-2.0'],
    ['Dry run', 'On', 'On, off'],
    ['Two', '2', '2, 10'],
    ['Three', '5', '3 options'],
  ]);
});

test('only clicks on the header itself open and close a step group', async () => {
  const handleClick = vi.fn();
  const onEdit = vi.fn();
  const onPageClick = vi.fn();
  render(
    // biome-ignore lint/a11y: it stands for the page around
    <div onClick={onPageClick}>
      <StepGroup
        title="Transfer"
        isExpand
        isActive={false}
        handleClick={handleClick}
        headerTrailing={
          <button type="button" onClick={onEdit}>
            Edit
          </button>
        }
      >
        Steps
      </StepGroup>
    </div>,
  );
  await userEvent.click(screen.getByText('Edit'));
  await userEvent.click(screen.getByText('Steps'));
  // The edit button's click reaches its own handler, but neither that click nor the one in the
  // content gets to the group's handler or the page around it.
  expect([onEdit, handleClick, onPageClick].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 0]);
  await userEvent.click(screen.getByText('Transfer'));
  await userEvent.click(screen.getByRole('button', { name: 'Transfer' }));
  // One click on the title text and one on the button give one call each. A click handled twice on
  // its way up would raise the count.
  expect(handleClick).toHaveBeenCalledTimes(2);
});

test('the keyboard opens an accordion and presses a row, but not through a button inside it', async () => {
  const onClick = vi.fn();
  render(
    <>
      <ListAccordion headerChild="Plate" tableHeaders={[]}>
        <tr />
      </ListAccordion>
      <ListItem type="default" onClick={onClick}>
        <button type="button" onClick={event => event.stopPropagation()}>
          Remove
        </button>
      </ListItem>
    </>,
  );
  const toggle = screen.getByRole('button', { name: 'Plate' });
  await userEvent.keyboard('{Tab}{Enter}');
  expect(toggle.getAttribute('aria-expanded')).toBe('true');
  // The first Tab and Enter press the row itself, which calls `onClick`. The next pair presses the
  // button inside: its click is stopped there, and the row ignores keys whose target is not the
  // row, so the count stays at one.
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Enter}');
  expect(onClick).toHaveBeenCalledTimes(1);
});
