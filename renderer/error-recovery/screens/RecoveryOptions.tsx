import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import type { RecoveryRouteProps } from '../core/recovery-props.ts';
import type { RecoveryOption } from '../core/route-map.ts';
import styles from './kit/recovery-kit.module.css';

export interface RecoveryOptionsProps
  extends Pick<RecoveryRouteProps, 'errorKind' | 'getRecoveryOptionCopy' | 'isOnDevice'> {
  validRecoveryOptions: readonly RecoveryOption[];
  selectedRoute: RecoveryOption | null;
  setSelectedRoute: (route: RecoveryOption) => void;
}

/** The ways out of an error, one of them chosen. */
export function RecoveryOptions({
  errorKind,
  validRecoveryOptions,
  selectedRoute,
  setSelectedRoute,
  getRecoveryOptionCopy,
  isOnDevice,
}: RecoveryOptionsProps): ReactElement {
  return (
    <div className={styles.buttons}>
      {validRecoveryOptions.map(route => {
        const label = getRecoveryOptionCopy(route, errorKind);
        return (
          <RadioButton
            key={`recovery_option_${label}`}
            buttonLabel={label}
            buttonValue={label}
            isSelected={route === selectedRoute}
            onChange={() => setSelectedRoute(route)}
            largeDesktopBorderRadius={!isOnDevice}
          />
        );
      })}
    </div>
  );
}
