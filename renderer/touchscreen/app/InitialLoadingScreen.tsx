/*
 * Fills its parent with a centred spinner, labelled for screen readers in fixed English because
 * the app draws it before LocalizationProvider is mounted.
 */
import type { ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';

export function InitialLoadingScreen(): ReactElement {
  return (
    <LayoutBox width="100%" height="100%" alignItems="center" justifyContent="center">
      <Icon
        name="qm-spinner"
        size="160px"
        spin
        role="img"
        aria-label="loading indicator"
        aria-hidden={false}
      />
    </LayoutBox>
  );
}
