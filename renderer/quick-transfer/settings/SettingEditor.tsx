/*
 * Runs the editor for one setting as a short series of screens: an on/off question where the
 * setting has one, then a number or a choice for each step. What to ask comes from the entry in
 * SETTING_EDITORS; this component keeps the position and the typed texts. Answers stay local until
 * Save, which turns them into a single action, dispatches it and goes back.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { ANALYTICS_QUICK_TRANSFER_SETTING_SAVED } from '#core/analytics/event-names.ts';
import { useTrackEventWithRobotSerial } from '#core/analytics/robot-analytics.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { validateNumericInput, writeNumber } from '#core/helpers/numeric-input.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../touchscreen/chrome/ChildNavigation.tsx';
import type { QuickTransferSummaryAction, SettingEditorProps } from '../types.ts';
import { Choices } from './Choices.tsx';
import type { EditorStep } from './editor-content.ts';
import { NumberEntry } from './NumberEntry.tsx';
import { SETTING_EDITORS, type SettingKey } from './setting-editors.ts';
import styles from './settings.module.css';

/** Asks for a setting step by step. Nothing changes before the last one. */
export function SettingEditor({
  settingKey,
  kind,
  state,
  dispatch,
  onBack,
}: SettingEditorProps & { settingKey: SettingKey }): ReactElement {
  const { t } = useTranslation(['quick_transfer', 'shared']);
  const { trackEventWithRobotSerial } = useTrackEventWithRobotSerial();
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  // As it was when the editor opened: answers stand for places among its choices.
  const [content] = useState(() => SETTING_EDITORS[settingKey]({ kind, state, deckConfig, t }));
  const { title, toggle, steps, getAction, analyticsName, isOffTracked = true, isLeftAtOnce } = content;
  // A setting without a toggle can't be off, so it counts as on.
  const [isOn, setIsOn] = useState(toggle?.isOn ?? true);
  // Kept as text, one for each step and in the same order, so that unfinished input survives going
  // back and forth. A choice is kept as its position, written as text.
  const [texts, setTexts] = useState(() => steps.map(({ value }) => writeNumber(value)));
  // The toggle question sits at -1, before the steps, so the positions of the steps match their
  // indexes either way.
  const firstStep = toggle ? -1 : 0;
  const [position, setPosition] = useState(firstStep);

  // Undefined at -1, which is what makes the toggle question show below and leaves its button
  // enabled.
  const step = steps[position];
  const text = texts[position] ?? '';
  // Switching off makes the toggle screen the last one: its button saves at once and the steps are
  // skipped.
  const isLast = !isOn || position === steps.length - 1;

  function save(): void {
    // Reads every step again, since the action needs all answers and not just the one on screen.
    // They are compared with undefined because 0 is a real answer, such as the first option.
    const answers = steps.map((each, index) => readAnswer(each, texts[index]!));
    // Off needs no answers, so blank steps don't stand in its way.
    if (!isOn && toggle) finish(toggle.offAction, isOffTracked);
    else if (answers.every(answer => answer !== undefined)) finish(getAction(...answers), true);
  }

  // Dispatches before going back, as onBack may take this editor off the screen.
  function finish(action: QuickTransferSummaryAction, isTracked: boolean): void {
    dispatch(action);
    if (isTracked) {
      trackEventWithRobotSerial({
        name: ANALYTICS_QUICK_TRANSFER_SETTING_SAVED,
        properties: { setting: analyticsName },
      });
    }
    onBack();
  }

  return createPortal(
    <div className={styles.editor}>
      <ChildNavigation
        // Other buttons for each step: a second tap on this one's must not pass the next.
        key={position}
        header={title}
        onClickBack={() => (position === firstStep || isLeftAtOnce ? onBack() : setPosition(position - 1))}
        buttonText={formatText(t(isLast ? 'shared:save' : 'shared:continue'), 'capitalize')}
        buttonIsDisabled={step && readAnswer(step, text) === undefined}
        onClickButton={() => (isLast ? save() : setPosition(position + 1))}
      />
      {step ? (
        <Step
          key={`step ${position}`}
          step={step}
          text={text}
          onChange={newText => setTexts(texts.with(position, newText))}
        />
      ) : (
        toggle && (
          <Choices
            question={toggle.description}
            options={[t('option_enabled'), t('option_disabled')]}
            selectedIndex={isOn ? 0 : 1}
            onChoose={index => setIsOn(index === 0)}
          />
        )
      )}
    </div>,
    getTopPortalEl(),
  );
}

interface StepProps {
  step: EditorStep;
  text: string;
  onChange: (text: string) => void;
}

function Step({ step, text, onChange }: StepProps): ReactElement {
  // A number step is its own set of rules, so it is passed both as props and as rules.
  if (!('options' in step)) return <NumberEntry {...step} rules={step} text={text} onChange={onChange} />;
  return (
    <Choices
      question={step.question}
      options={step.options}
      selectedIndex={text === '' ? -1 : Number(text)}
      onChoose={index => onChange(`${index}`)}
    />
  );
}

/**
 * Undefined stands for text that can't be used yet, and disables the button.
 */
function readAnswer(step: EditorStep, text: string): number | undefined {
  // Choices must allow negatives: a stored choice that is no longer offered has the position -1,
  // and it has to pass so that saving can keep it.
  const rules = 'options' in step ? { allowNegative: true, allowDecimal: false } : step;
  const input = validateNumericInput(text, rules);
  return input.result === 'success' ? input.data : undefined;
}
