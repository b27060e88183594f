/*
 * Lets the user choose how many millimetres one jog goes, from a list that the caller gives. The
 * chosen size belongs to the caller: buttons and keys only report a new one through
 * setCurrentStepSize. The desktop variant adds the keys to the buttons that it shares with the
 * touch variant.
 */
import { type ReactElement, useRef } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { HandleKeypress } from '#components/pointer/HandleKeypress.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchControlButton } from '#components/touchscreen/TouchControlButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ControlContainer } from './ControlContainer.tsx';
import styles from './jog.module.css';
import { STEP_SIZE_NAMES } from './jog-table.ts';
import { releaseFocus } from './release-focus.ts';

export interface StepSizeControlProps {
  /** Smallest first. */
  stepSizes: readonly number[];
  /**
   * Should be one of stepSizes, as it is looked up there by equality, both to mark the active
   * button and to find its neighbours.
   */
  currentStepSize: number;
  setCurrentStepSize: (stepSize: number) => void;
  isOnDevice: boolean;
}

/** How far one press goes. On the desktop "-" and "+" choose, too. */
export function StepSizeControl(props: StepSizeControlProps): ReactElement {
  const { stepSizes, currentStepSize, setCurrentStepSize } = props;
  const { t } = useTranslation('robot_calibration');
  const ref = useRef<HTMLDivElement>(null);
  // Returns a handler that moves so many places along the list. The handlers below name "_" and
  // "=" as well, so on keyboards that pair them with "-" and "+" shift makes no difference.
  const change = (places: number) => () => {
    // Of 0.1, 1 and 10 with 1 chosen, one place up is index 2, so 10. From 10 it would be index 3
    // and from 0.1 index -1; both give undefined, and the size stays.
    const next = stepSizes[stepSizes.indexOf(currentStepSize) + places];
    if (next !== undefined) setCurrentStepSize(next);
  };
  return (
    <ControlContainer title={t('jump_size')} ref={ref}>
      <HandleKeypress
        preventDefault
        ownerRef={ref}
        handlers={[
          { key: '-', onPress: change(-1) },
          { key: '_', onPress: change(-1) },
          { key: '=', onPress: change(1) },
          { key: '+', onPress: change(1) },
        ]}
      />
      <div className={styles.step_size_hint}>
        <Icon name="jump-size" size="1.5rem" />
        <div>
          <StyledText desktopStyle="bodyDefaultRegular">{t('jump_size')}</StyledText>
          <StyledText desktopStyle="captionRegular" className={styles.muted}>
            - / +
          </StyledText>
        </div>
      </div>
      <StepSizeButtons {...props} />
    </ControlContainer>
  );
}

export function TouchStepSizeControl(props: StepSizeControlProps): ReactElement {
  const { t } = useTranslation('robot_calibration');
  return (
    <div className={styles.touch_box}>
      <StyledText oddStyle="bodyTextSemiBold">{t('jump_size')}</StyledText>
      <StepSizeButtons {...props} />
    </div>
  );
}

function StepSizeButtons({
  stepSizes,
  currentStepSize,
  setCurrentStepSize,
  isOnDevice,
}: StepSizeControlProps): ReactElement {
  const { t } = useTranslation('robot_calibration');
  return (
    <div className={styles.step_sizes}>
      {stepSizes.map(stepSize => {
        // A size of the caller's own, such as 5, has no name here; its button then has an empty
        // title and shows only "5 mm".
        const name = STEP_SIZE_NAMES[stepSize];
        return (
          <TouchControlButton
            key={stepSize}
            title={name === undefined ? '' : t(name)}
            subText={`${stepSize} mm`}
            isActive={stepSize === currentStepSize}
            isOnDevice={isOnDevice}
            onClick={event => {
              // Lets the arrow keys work right after a click on a size.
              releaseFocus(event);
              setCurrentStepSize(stepSize);
            }}
          />
        );
      })}
    </div>
  );
}
