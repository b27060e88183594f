/*
 * Tells the user that the robot's storage is almost full, with a bar for the used share and the
 * choice to cancel or to manage files. The disk figures come from the health query. Both ways out
 * are callbacks, so the parent decides what closing and confirming do, and a tap outside counts as
 * closing.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { StorageBar } from '#components/status/StorageBar.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useHealthQuery } from '#core/data/system-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface RobotOutOfStorageModalProps {
  /** Called when the user wants to see the robot's files. */
  onConfirm: () => void;
  onClose: () => void;
}

/** Stands in place of a new run on a robot that has no room for it. */
export function RobotOutOfStorageModal({ onConfirm, onClose }: RobotOutOfStorageModalProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Both figures fall back to 0 while the health data or its disk details are missing. A total of
  // 0 then gives 0 percent below instead of a division by zero. With a total of 1000 and 50
  // available, the bar gets round(950 / 1000 * 100) = 95.
  const { systemTotalMb: total = 0, systemAvailableMb: available = 0 } =
    useHealthQuery().data?.data.disk_details ?? {};
  return (
    <OddModal
      header={{ title: t('robot_storage_almost_full'), iconName: 'qm-alert', iconColor: COLORS.red50 }}
      onOutsideClick={onClose}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">{t('delete_to_run')}</StyledText>
        <StorageBar
          t={t}
          label={t('file_capacity')}
          percentUsed={total > 0 ? Math.round(((total - available) / total) * 100) : 0}
        />
        <LayoutBox gap="0.5rem">
          <SmallButton flex="1" buttonType="secondary" buttonText={t('cancel')} onClick={onClose} />
          <SmallButton flex="1" buttonText={t('manage_files')} onClick={onConfirm} />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
