/*
 * Shows a settings row with a chip for the state of access control and a button that opens the
 * setup wizard. Both depend on one query, whose answer is read as on, off or unknown.
 */
import type { ReactElement } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { Setting } from '#core/settings/Setting.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showTallyguardSetupWizard } from './TallyguardSetupWizard.tsx';

export interface EnableTallyguardSoftwareProps {
  robotName: string;
  isRobotBusy: boolean;
}

/** Tells whether the page's robot controls access, and leads to the way there. */
export function EnableTallyguardSoftware({
  robotName,
  isRobotBusy,
}: EnableTallyguardSoftwareProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Null: the robot's software knows nothing of it.
  const isOn = useAccessControlEnabledQuery().data?.data.accessControlEnabled ?? null;
  // Null also stands for an answer that hasn't come yet: there is no chip then, and the button is
  // locked. True locks it too, as there is nothing left to set up. Just a definite false on a
  // robot that isn't busy unlocks it.
  return (
    <Setting
      title={t('tgs_title')}
      tag={
        isOn !== null && (
          <Chip
            type={isOn ? 'success' : 'neutral'}
            text={t(isOn ? 'enabled' : 'disabled')}
            hasIcon={false}
            chipSize="small"
          />
        )
      }
      description={t('tgs_description')}
      control={
        <TertiaryButton
          disabled={isOn !== false || isRobotBusy}
          onClick={() => showTallyguardSetupWizard({ robotName })}
        >
          {t('tgs_button')}
        </TertiaryButton>
      }
    />
  );
}
