/*
 * Lets the user fill a plate of 384 wells step by step with plus and minus buttons instead of a
 * drag. The chosen wells belong to the caller; this component keeps only the unit, the index of
 * the last step and the starting rows. One channel steps through columns or single wells, and
 * eight channels step through columns from the checked starting rows. With 96 channels there are
 * no steps, and the checkboxes change the selection directly.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { IconButton } from '../buttons/IconButton.tsx';
import { Checkbox } from '../choices/Checkbox.tsx';
import { RadioButton } from '../choices/RadioButton.tsx';
import type { WellGroup } from '../labware/well-types.ts';
import { useMountEffect } from '../pointer/useMountEffect.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import { wellsToSelection } from './well-sets.ts';
import styles from './wells.module.css';

/**
 * Rows in one column of the plate. It converts between well counts and column counts, so it has to
 * match the length of the lists in the definition's ordering.
 */
const ROWS = 16;

export interface Selection384WellsProps {
  /** With every well that the pipette reaches from the picked ones. */
  allSelectedWells: WellGroup;
  channels: number;
  definition: LabwareDefinition;
  deselectWells: (wells: string[]) => void;
  selectWells: (wells: WellGroup) => void;
  labwareRender: ReactNode;
}

type SelectionUnit = 'columns' | 'wells';

/** The wells are too small for a finger: the user adds and removes them one after another. */
export function Selection384Wells({
  allSelectedWells,
  channels,
  definition: { ordering },
  deselectWells,
  selectWells,
  labwareRender,
}: Selection384WellsProps): ReactElement {
  // Single wells are added in their order, so their number tells where the user has stopped before.
  const count = Object.keys(allSelectedWells).length;
  // Whole columns, or no wells at all, start in columns; any other count starts in wells. With 48
  // wells the last index becomes 48 / 16 - 1 = 2, with 49 it becomes 48. Both states take these
  // values on the first render only.
  const [selectBy, setSelectBy] = useState<SelectionUnit>(count % ROWS === 0 ? 'columns' : 'wells');
  const [lastIndex, setLastIndex] = useState(
    count === 0 ? null : (selectBy === 'columns' ? count / ROWS : count) - 1,
  );
  // Used for eight channels only. The names stand for the first and second row of whichever column
  // comes next, not just for wells in the first column.
  const [startingRows, setStartingRows] = useState<readonly string[]>(['A1']);

  // Whoever empties the selection begins anew.
  if (lastIndex !== null && count === 0) setLastIndex(null);

  // Each step is a list of well names: a whole column, or a list of one. Flattening keeps the
  // order column by column, so after three full columns the step at index 48 is A4.
  const steps = selectBy === 'columns' ? ordering : ordering.flat().map(name => [name]);

  // The plus button is disabled at the last step, which keeps the index below within the list.
  function addNext(): void {
    const next = lastIndex === null ? 0 : lastIndex + 1;
    const [firstWell, secondWell] = steps[next]!;
    // Eight nozzles reach every other row, so one column has two places for them. With both boxes
    // checked the second column gives A2 and B2, with only B1 checked it gives B2.
    const primaryWells = [
      ...(startingRows.includes('A1') ? [firstWell!] : []),
      ...(startingRows.includes('B1') ? [secondWell!] : []),
    ];
    selectWells(wellsToSelection(channels === 8 ? primaryWells : steps[next]!));
    setLastIndex(next);
  }

  function removeLast(): void {
    if (lastIndex === null) return;
    // Takes away every name in the step, not just those added last. The starting rows may have
    // changed since, and this way the column is emptied whichever of them were checked then.
    deselectWells(steps[lastIndex]!);
    setLastIndex(lastIndex === 0 ? null : lastIndex - 1);
  }

  // Translates the last index so that plus and minus go on from the same place; with nothing
  // chosen there is no index to translate.
  function changeUnit(unit: SelectionUnit): void {
    if (unit === selectBy) return;
    setSelectBy(unit);
    if (lastIndex === null) return;
    // Well index 46 lies in column floor(46 / 16) = 2, so a partly filled column counts as the
    // last one and the next minus clears what is left of it. The other way, column 2 becomes its
    // last well, (2 + 1) * 16 - 1 = 47.
    setLastIndex(unit === 'columns' ? Math.floor(lastIndex / ROWS) : (lastIndex + 1) * ROWS - 1);
  }

  return (
    <div className={styles.selection_384}>
      {labwareRender}
      <div className={styles.controls}>
        {channels === 1 ? (
          <SelectBy selectBy={selectBy} onChange={changeUnit} />
        ) : (
          <StartingWell
            channels={channels}
            // For 96 channels each starting well is a place for the pipette, so the selection itself tells them.
            checkedWells={channels === 96 ? Object.keys(allSelectedWells) : startingRows}
            onStart={() => {
              // Starting afresh needs this order: clearing after A1 was selected would take it
              // away again.
              deselectWells(ordering.flat());
              if (channels === 96) selectWells({ A1: null });
            }}
            onToggle={(wellName, isChecked) => {
              // For eight channels a checkbox only decides which rows the next plus fills, and
              // columns chosen earlier stay as they are. For 96 channels it adds or removes a
              // place at once.
              if (channels !== 96) {
                setStartingRows(rows =>
                  isChecked ? [...rows, wellName] : rows.filter(row => row !== wellName),
                );
              } else if (isChecked) selectWells({ [wellName]: null });
              else deselectWells([wellName]);
            }}
          />
        )}
        {channels !== 96 && (
          <ButtonControls
            channels={channels}
            handleMinus={removeLast}
            handlePlus={addNext}
            minusDisabled={lastIndex === null}
            plusDisabled={(channels === 8 && startingRows.length === 0) || lastIndex === steps.length - 1}
          />
        )}
      </div>
    </div>
  );
}

function Control({ title, children }: { title: string; children: ReactNode }): ReactElement {
  return (
    <div className={styles.control}>
      <StyledText as="p" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
        {formatText(title, 'capitalize')}
      </StyledText>
      {children}
    </div>
  );
}

function SelectBy({
  selectBy,
  onChange,
}: {
  selectBy: SelectionUnit;
  onChange: (unit: SelectionUnit) => void;
}): ReactElement {
  const { t } = useTranslation('quick_transfer');
  return (
    <Control title={t('select_by')}>
      {(['columns', 'wells'] as const).map(unit => (
        <RadioButton
          key={unit}
          radioButtonType="small"
          buttonLabel={formatText(t(unit), 'capitalize')}
          buttonValue={unit}
          isSelected={selectBy === unit}
          onChange={() => onChange(unit)}
        />
      ))}
    </Control>
  );
}

/** Nozzles stand twice as far apart as the wells, so there are two or four places to begin. */
function StartingWell({
  channels,
  checkedWells,
  onStart,
  onToggle,
}: {
  channels: number;
  checkedWells: readonly string[];
  onStart: () => void;
  onToggle: (wellName: string, isChecked: boolean) => void;
}): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // Runs the caller's reset when these controls first appear, so a selection made earlier doesn't
  // survive their opening.
  useMountEffect(onStart);
  return (
    <Control title={t('starting_well')}>
      {(channels === 96 ? ['A1', 'A2', 'B1', 'B2'] : ['A1', 'B1']).map(wellName => {
        const isChecked = checkedWells.includes(wellName);
        return (
          <Checkbox
            key={wellName}
            labelText={wellName}
            isChecked={isChecked}
            onChange={() => onToggle(wellName, !isChecked)}
          />
        );
      })}
    </Control>
  );
}

function ButtonControls({
  channels,
  handleMinus,
  handlePlus,
  minusDisabled,
  plusDisabled,
}: {
  channels: number;
  handleMinus: () => void;
  handlePlus: () => void;
  minusDisabled: boolean;
  plusDisabled: boolean;
}): ReactElement {
  const { t } = useTranslation('quick_transfer');
  return (
    <Control title={t(channels === 8 ? 'add_or_remove_columns' : 'add_or_remove')}>
      <div className={styles.plus_and_minus}>
        <IconButton
          hasBackground
          iconName="minus"
          aria-label={t('minus')}
          disabled={minusDisabled}
          onClick={handleMinus}
        />
        <IconButton
          hasBackground
          iconName="plus"
          aria-label={t('plus')}
          disabled={plusDisabled}
          onClick={handlePlus}
        />
      </div>
    </Control>
  );
}
