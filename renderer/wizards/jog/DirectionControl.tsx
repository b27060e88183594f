/*
 * Turns arrow buttons and arrow keys into calls of jog with an axis, a sign and the current step
 * size. The plane on show is state of the control and decides which buttons ArrowKeys draws from
 * the jog table. On the desktop the keys of both planes work at once, and a key press also brings
 * its plane on show. The touch variant shares the buttons but listens to no keys.
 */
import clsx from 'clsx';
import { type MouseEvent, type ReactElement, useRef, useState } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { HandleKeypress } from '#components/pointer/HandleKeypress.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchControlButton } from '#components/touchscreen/TouchControlButton.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ControlContainer } from './ControlContainer.tsx';
import styles from './jog.module.css';
import {
  HORIZONTAL_PLANE,
  JOG_CONTROLS_BY_PLANE,
  type Jog,
  type JogPlane,
  VERTICAL_PLANE,
} from './jog-table.ts';
import { releaseFocus } from './release-focus.ts';

const PLANE_ICONS: Record<JogPlane, IconName> = {
  horizontal: 'horizontal-plane',
  vertical: 'vertical-plane',
};

export interface DirectionControlProps {
  /**
   * Limits only the buttons that choose a plane; the desktop keys cover both planes regardless.
   */
  planes: readonly JogPlane[];
  jog: Jog;
  stepSize: number;
  /**
   * Read at the first render only; a later change doesn't switch the plane.
   */
  initialPlane: JogPlane;
}

/** The cross of arrows, and the same on the keyboard, where shift leads up and down. */
export function DirectionControl({
  planes,
  jog,
  stepSize,
  initialPlane,
}: DirectionControlProps): ReactElement {
  const { t } = useTranslation('robot_calibration');
  const [currentPlane, setCurrentPlane] = useState(initialPlane);
  const ref = useRef<HTMLDivElement>(null);

  // Both planes together give six handlers: four plain arrows for the horizontal plane, and up and
  // down with shift for the vertical one. The disabled entries are left out, so shift with left or
  // right has no handler.
  const handlers = [VERTICAL_PLANE, HORIZONTAL_PLANE].flatMap(plane =>
    JOG_CONTROLS_BY_PLANE[plane as JogPlane]
      .filter(({ disabled }) => !disabled)
      .map(({ keyName, shiftKey, axis, sign }) => ({
        key: keyName,
        shiftKey,
        onPress: () => {
          // Keeps the buttons in step with the keys: after shift and up, the cross shows the
          // vertical plane with left and right disabled.
          setCurrentPlane(plane as JogPlane);
          // A new handler is made at each render, so it jogs by the step size chosen last. With
          // 0.1 chosen, shift and up calls jog('z', 1, 0.1).
          jog(axis, sign, stepSize);
        },
      })),
  );

  function choosePlane(plane: JogPlane, event: MouseEvent<HTMLElement>): void {
    setCurrentPlane(plane);
    // So that the next arrow key moves the pipette.
    event.currentTarget.blur();
  }

  return (
    <ControlContainer title={t('direction_controls')} ref={ref}>
      <HandleKeypress preventDefault ownerRef={ref} handlers={handlers} />
      <div className={styles.planes}>
        {planes.map(plane => (
          <Btn
            key={plane}
            type="button"
            className={clsx(styles.plane, plane === currentPlane && styles.current)}
            aria-pressed={plane === currentPlane}
            onClick={event => choosePlane(plane, event)}
          >
            <Icon name={PLANE_ICONS[plane]} size="1.5rem" />
            <span>
              <StyledText desktopStyle="bodyDefaultSemiBold">{t(`jog_plane_${plane}`)}</StyledText>
              <StyledText desktopStyle="captionRegular" className={styles.muted}>
                {t(`jog_keys_${plane}`)}
              </StyledText>
            </span>
          </Btn>
        ))}
      </div>
      <ArrowKeys plane={currentPlane} jog={jog} stepSize={stepSize} />
    </ControlContainer>
  );
}

/**
 * Takes the same props as DirectionControl, so that JogControls can put either in the same place.
 */
export function TouchDirectionControl({
  planes,
  jog,
  stepSize,
  initialPlane,
}: DirectionControlProps): ReactElement {
  const { t } = useTranslation('robot_calibration');
  const isOnDevice = useAppSelector(getIsOnDevice);
  const [currentPlane, setCurrentPlane] = useState(initialPlane);
  return (
    <div className={styles.touch_box}>
      <StyledText oddStyle="bodyTextSemiBold">{formatText(t('jog_controls'), 'capitalize')}</StyledText>
      <div className={styles.touch_directions}>
        <div className={styles.step_sizes}>
          {planes.map(plane => (
            <TouchControlButton
              key={plane}
              title={t(`jog_plane_${plane}`)}
              isActive={plane === currentPlane}
              isOnDevice={isOnDevice}
              onClick={() => setCurrentPlane(plane)}
            />
          ))}
        </div>
        <ArrowKeys plane={currentPlane} jog={jog} stepSize={stepSize} />
      </div>
    </div>
  );
}

/**
 * Draws a button for each of the plane's four table entries. The key name also picks the CSS class
 * that places it, and disabled ones stay visible, so the cross keeps its shape in both planes.
 */
function ArrowKeys({ plane, jog, stepSize }: { plane: JogPlane; jog: Jog; stepSize: number }): ReactElement {
  const { t } = useTranslation('robot_calibration');
  return (
    <div className={styles.arrows}>
      {JOG_CONTROLS_BY_PLANE[plane].map(({ keyName, bearing, iconName, axis, sign, disabled }) => (
        <Btn
          key={keyName}
          type="button"
          className={clsx(styles.arrow, styles[keyName])}
          title={t(`jog_${bearing}`)}
          disabled={disabled}
          onClick={event => {
            // Otherwise a clicked button would keep the focus, and the next key press would go to
            // it.
            releaseFocus(event);
            jog(axis, sign, stepSize);
          }}
        >
          <Icon name={iconName} size="1.5rem" />
        </Btn>
      ))}
    </div>
  );
}
