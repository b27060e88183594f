/*
 * Offers to put all parameters back to their defaults. When there is nothing to restore, a click
 * shows a tooltip with the reason for a short while instead of calling the parent.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useState } from 'react';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useTooltip } from '#components/pointer/useTooltip.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { hasCustomValues } from './parameter-values.ts';
import styles from './RunTimeParameterForm.module.css';

const RUN_PARAMETER_TOOLTIP_MS = 2000;

interface RestoreDefaultsLinkProps {
  parameters: readonly RunTimeParameter[];
  onClick: () => void;
}

/** Says why it does nothing while all values are the defaults. */
export function RestoreDefaultsLink({ parameters, onClick }: RestoreDefaultsLinkProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const [targetProps, tooltipProps] = useTooltip({ placement: 'bottom-end', strategy: 'fixed' });
  const [isReasonShown, setIsReasonShown] = useState(false);
  const isEnabled = hasCustomValues(parameters);

  // Hides the reason after 2000 ms. Another click meanwhile leaves the state true, so the effect
  // doesn't run again and the time isn't extended. The cleanup stops the timer if the link is
  // unmounted first.
  useEffect(() => {
    if (!isReasonShown) return;
    const timer = setTimeout(() => setIsReasonShown(false), RUN_PARAMETER_TOOLTIP_MS);
    return () => clearTimeout(timer);
  }, [isReasonShown]);

  // The button is only marked by aria-disabled, since a truly disabled one would get no click and
  // couldn't give its reason. The visible flag comes after the spread and overrides the hook's
  // own, so hovering alone doesn't show the tooltip.
  return (
    <>
      <Btn
        {...targetProps}
        type="button"
        className={clsx(styles.restore_defaults, !isEnabled && styles.without_effect)}
        aria-disabled={!isEnabled}
        onClick={() => (isEnabled ? onClick() : setIsReasonShown(true))}
      >
        {t('restore_defaults')}
      </Btn>
      <Tooltip tooltipProps={{ ...tooltipProps, visible: isReasonShown }}>{t('no_custom_values')}</Tooltip>
    </>
  );
}
