/*
 * Draws a card with a module's icon, display name and serial number, all read from the
 * AttachedModule it is given. It offers no action and keeps no state. The styles are those of
 * InstrumentCard, so a change to the shared classes shows in both cards.
 */
import type { ReactElement } from 'react';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './InstrumentCard.module.css';

/** Which module it is. */
export function AttachedModuleCard({ module }: { module: AttachedModule }): ReactElement {
  // Used for the serial number's title alone; the module's name comes from its model.
  const { t } = useTranslation('device_details');
  return (
    <div className={styles.card}>
      <div className={styles.picture}>
        <ModuleIcon moduleType={module.moduleType} size="2rem" />
      </div>
      <div className={styles.texts}>
        <StyledText as="h3" desktopStyle="bodyDefaultRegular">
          {getModuleDisplayName(module.moduleModel)}
        </StyledText>
        <StyledText as="p" desktopStyle="captionRegular" className={styles.label}>
          {t('serial_number')}: {module.serialNumber}
        </StyledText>
      </div>
    </div>
  );
}
