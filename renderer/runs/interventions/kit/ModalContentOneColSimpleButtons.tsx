/*
 * Shows a headline, a group of radio buttons and an optional text below them. The component holds
 * the selection itself and tells its caller through change events, which go first to the chosen
 * button's own handler and then to the shared one.
 */
import clsx from 'clsx';
import { type ChangeEvent, type ChangeEventHandler, type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OneColumn } from './columns.tsx';
import styles from './InterventionContent.module.css';
import { InterventionHeadline } from './InterventionContent.tsx';

export interface SimpleChoice {
  label: string;
  /**
   * Serves as the React key and decides which button is selected, so it must be unique among the
   * buttons.
   */
  value: string;
  onChange?: ChangeEventHandler<HTMLInputElement>;
}

export interface ModalContentOneColSimpleButtonsProps {
  headline: string;
  buttons: readonly SimpleChoice[];
  /** Called after the button's own `onChange`. */
  onSelect?: ChangeEventHandler<HTMLInputElement>;
  initialSelected?: string;
  subText?: string;
  /** For more buttons than there may be room for. */
  scroll?: boolean;
}

/** One out of a few choices below a question. */
export function ModalContentOneColSimpleButtons({
  headline,
  buttons,
  onSelect,
  initialSelected,
  subText,
  scroll = false,
}: ModalContentOneColSimpleButtonsProps): ReactElement {
  // The initial value is read on the first render alone, so a later change of `initialSelected`
  // has no effect until the component is mounted anew. Undefined leaves all buttons unselected.
  const [selected, setSelected] = useState(initialSelected);

  function select(button: SimpleChoice, event: ChangeEvent<HTMLInputElement>): void {
    // The stored value is compared with each `button.value` on the next render, so the input has
    // to carry that same string.
    setSelected(event.target.value);
    button.onChange?.(event);
    onSelect?.(event);
  }

  return (
    <OneColumn className={styles.full_height}>
      <div className={clsx(styles.column, scroll && styles.scrolling)}>
        <InterventionHeadline>{headline}</InterventionHeadline>
        <div className={styles.buttons}>
          {buttons.map(button => (
            <RadioButton
              key={button.value}
              buttonLabel={button.label}
              buttonValue={button.value}
              isSelected={button.value === selected}
              onChange={event => select(button, event)}
            />
          ))}
        </div>
        {subText && (
          <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
            {subText}
          </StyledText>
        )}
      </div>
    </OneColumn>
  );
}
