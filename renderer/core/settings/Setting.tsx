import { type ReactElement, type ReactNode, useId } from 'react';
import { Btn, type BtnProps } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import { toggleConfigValue } from '#contract/actions/config.ts';
import type { ConfigPath } from '#contract/config.ts';
import { useAppDispatch } from '../store/hooks.ts';
import styles from './settings.module.css';

export interface SettingProps {
  title?: string;
  titleId?: string;
  /** Stands after the title. */
  tag?: ReactNode;
  description?: ReactNode;
  /** What the user changes it with. */
  control?: ReactNode;
  /** Stands below the description. */
  children?: ReactNode;
}

/** One row of the settings: what it is about on the left, its control on the right. */
export function Setting({ title, titleId, tag, description, control, children }: SettingProps): ReactElement {
  return (
    <div className={styles.setting}>
      <div className={styles.about}>
        <div className={styles.title_row}>
          {title && (
            <StyledText as="h2" id={titleId} desktopStyle="bodyDefaultSemiBold">
              {title}
            </StyledText>
          )}
          {tag}
        </div>
        {description && (
          <StyledText as="p" id={title ? undefined : titleId} desktopStyle="bodyDefaultRegular">
            {description}
          </StyledText>
        )}
        {children}
      </div>
      {control && <div className={styles.control}>{control}</div>}
    </div>
  );
}

export interface ToggleSettingProps extends Pick<SettingProps, 'title' | 'description'> {
  /** Names the switch for tools; users hear the row's title. */
  label: string;
  isOn: boolean;
  disabled?: boolean;
  onToggle: () => void;
}

export function ToggleSetting({
  label,
  isOn,
  disabled,
  onToggle,
  ...about
}: ToggleSettingProps): ReactElement {
  const titleId = useId();
  return (
    <Setting
      {...about}
      titleId={titleId}
      control={
        <ToggleButton
          label={label}
          aria-labelledby={titleId}
          toggledOn={isOn}
          disabled={disabled}
          onClick={onToggle}
        />
      }
    />
  );
}

/** A switch for one value of the configuration. It turns when the main process has stored the change. */
export function ConfigToggle({
  path,
  ...toggle
}: Omit<ToggleSettingProps, 'onToggle'> & { path: ConfigPath }): ReactElement {
  const dispatch = useAppDispatch();
  return <ToggleSetting {...toggle} onToggle={() => dispatch(toggleConfigValue(path))} />;
}

/** What a setting is set to, for those that are changed in a dialog. */
export function CurrentValue({ caption, children }: { caption: string; children: ReactNode }): ReactElement {
  return (
    <div className={styles.current_value}>
      <StyledText as="h3" desktopStyle="captionRegular" className={styles.caption}>
        {caption}
      </StyledText>
      <StyledText as="div" desktopStyle="bodyDefaultRegular">
        {children}
      </StyledText>
    </div>
  );
}

/** An action that reads like a link. */
export function LinkButton({ className: _className, ...props }: BtnProps): ReactElement {
  return <Btn type="button" {...props} className={`${linkTextClass('link')} ${styles.link_button}`} />;
}
