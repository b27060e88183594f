/*
 * Lists a parameter's choices as radio buttons and passes each selection to the caller straight
 * away. It keeps no state: the marked button follows from `parameter.value`, which comes back as a
 * prop after `setParameter`. Going back therefore only closes the page, with nothing to save or
 * undo. Restoring the default takes the same path as a choice and leaves the page open.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunTimeParameter, ValueParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getParameterChoices } from '#renderer/protocols/parameters/parameter-values.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from './parameters.module.css';

interface ChooseEnumProps {
  parameter: ValueParameter;
  setParameter: (parameter: RunTimeParameter) => void;
  handleGoBack: () => void;
}

/** Takes one of the values that the protocol offers, at once. */
export function ChooseEnum({ parameter, setParameter, handleGoBack }: ChooseEnumProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { displayName, description, variableName } = parameter;
  // The cast is there because the spread loses the tie between a parameter's type and its value.
  // The compiler won't notice a string given to a number parameter, so pass only the parameter's
  // default or one of its choices.
  const setValue = (value: ValueParameter['value']) =>
    setParameter({ ...parameter, value } as ValueParameter);
  return (
    <>
      <ChildNavigation
        header={t('choose_enum', { displayName })}
        onClickBack={handleGoBack}
        buttonText={t('restore_default')}
        buttonType="tertiaryLowLight"
        onClickButton={() => setValue(parameter.default)}
      />
      <div className={styles.page}>
        {description && <StyledText oddStyle="level4HeaderRegular">{description}</StyledText>}
        <div className={styles.rows}>
          {getParameterChoices(parameter)?.map(({ displayName: label, value }) => (
            <RadioButton
              key={String(value)}
              id={`${variableName} ${value}`}
              buttonLabel={label}
              buttonValue={value}
              isSelected={value === parameter.value}
              onChange={() => setValue(value)}
            />
          ))}
        </div>
      </div>
    </>
  );
}
