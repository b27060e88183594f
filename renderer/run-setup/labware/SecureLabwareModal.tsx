/*
 * Opens a window with a text and a visual instruction for securing labware on a module by hand.
 * The module type picks one entry of a constant table, and that entry supplies the name, the text
 * key and the scene. The table also defines which module types are accepted.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Instruction } from '#components/scenes/Instruction.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { MAGNETIC_MODULE_TYPE, THERMOCYCLER_MODULE_TYPE } from '#definitions/constants.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SecureLabwareModal.module.css';

/**
 * Each entry needs all four values, as the window reads them without a fallback. The constant
 * assertion keeps the strings as literal types, so they can be checked as translation keys and
 * scene names.
 */
const CONTENTS = {
  [MAGNETIC_MODULE_TYPE]: {
    name: 'Magnetic Module',
    explanation: 'branded:secure_labware_explanation_magnetic_module',
    scene: 'secure_mag_mod_bracket',
    label: 'Visual instructions to secure the Magnetic Module bracket',
  },
  [THERMOCYCLER_MODULE_TYPE]: {
    name: 'Thermocycler',
    explanation: 'branded:secure_labware_explanation_thermocycler',
    scene: 'secure_tc_latch',
    label: 'Visual instructions to secure the Thermocycler latch',
  },
} as const;

/**
 * Derived from the table, so a new entry widens the type by itself. The row that offers the
 * instructions tests for module types separately and has to be extended too.
 */
export type ManuallySecuredModuleType = keyof typeof CONTENTS;

/** How to keep labware from leaving its module. */
export function SecureLabwareModal({
  type,
  onCloseClick,
}: {
  type: ManuallySecuredModuleType;
  onCloseClick: () => void;
}): ReactElement {
  // The keys with a prefix, such as "shared:close", take their texts from the namespaces named
  // here.
  const { t } = useTranslation(['protocol_setup', 'shared', 'branded']);
  const { name, explanation, scene, label } = CONTENTS[type];
  // Rendered through a portal, since the window is opened from inside a list row and must not be
  // bound to that row's layout.
  return createPortal(
    <Modal title={t('secure_labware_modal', { name })} width="44.75rem" onClose={onCloseClick}>
      <div className={styles.columns}>
        <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.explanation}>
          {t.rich(explanation, { block: <p /> })}
        </StyledText>
        <Instruction scene={scene} label={label} className={styles.scene} />
      </div>
      <PrimaryButton className={styles.close} onClick={onCloseClick}>
        {formatText(t('shared:close'), 'capitalize')}
      </PrimaryButton>
    </Modal>,
    getTopPortalEl(),
  );
}
