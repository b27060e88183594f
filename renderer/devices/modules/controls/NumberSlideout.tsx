import {
  type ReactElement,
  type ReactNode,
  type SubmitEvent,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react';
import { SubmitPrimaryButton } from '#components/buttons/SubmitPrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface ModuleSlideoutProps {
  module: AttachedModule;
  isExpanded: boolean;
  onCloseClick: () => void;
}

interface NumberSlideoutProps extends Omit<ModuleSlideoutProps, 'module'> {
  title: string;
  description: string;
  /** Stands between the description and the field. */
  children?: ReactNode;
  fieldTitle: string;
  /** Both ends are allowed. */
  limits: readonly [min: number, max: number];
  unit: string;
  /** What the entry means, and what the field shows of it. */
  read?: (entry: string) => number;
  show?: (entry: string) => string;
  onConfirm: (value: number) => void;
}

/** Asks for a module's new target. It closes without waiting for the robot. */
export function NumberSlideout({
  isExpanded,
  onCloseClick,
  title,
  description,
  children,
  fieldTitle,
  limits: [min, max],
  unit,
  read = Number,
  show = entry => entry,
  onConfirm,
}: NumberSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const formId = useId();
  const fieldRef = useRef<HTMLInputElement>(null);
  const [entry, setEntry] = useState('');
  const value = entry === '' ? null : read(entry);
  const isOutOfRange = value !== null && !(value >= min && value <= max);

  useEffect(() => {
    if (isExpanded) fieldRef.current?.focus();
  }, [isExpanded]);

  function close(): void {
    setEntry('');
    onCloseClick();
  }

  function submit(event: SubmitEvent): void {
    event.preventDefault();
    if (value === null || isOutOfRange) return;
    onConfirm(value);
    close();
  }

  return (
    <Slideout
      title={title}
      isExpanded={isExpanded}
      onCloseClick={close}
      footer={
        <SubmitPrimaryButton form={formId} value={t('confirm')} disabled={value === null || isOutOfRange} />
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
        {children}
        <form id={formId} onSubmit={submit} noValidate>
          <InputField
            ref={fieldRef}
            type="number"
            step="any"
            title={fieldTitle}
            units={unit}
            value={entry && show(entry)}
            onChange={event => setEntry(event.target.value)}
            caption={t('module_status_range', { min, max, unit })}
            error={isOutOfRange ? t('input_out_of_range') : null}
          />
        </form>
      </LayoutBox>
    </Slideout>
  );
}
