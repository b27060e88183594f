/*
 * Shows what the user needs before the check starts and leaves it by calling `check.begin`. It
 * keeps no state; the protocol's name and the way onward both come from the `check` it is given.
 */
import type { ReactElement } from 'react';
import { CALIBRATION_HELP_ARTICLE } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { WizardRequiredEquipmentList } from '#renderer/wizards/frame/WizardRequiredEquipmentList.tsx';
import type { LegacyCheck } from '../useLegacyCheck.ts';
import { CheckTile } from './CheckTile.tsx';

export function IntroScreen({ check }: { check: LegacyCheck }): ReactElement {
  // Keys without a prefix are looked up in the first namespace, so those of the second need
  // `shared:`.
  const { t } = useTranslation(['labware_position_check', 'shared']);
  // One translated phrase with the protocol's name stands for all the equipment, so the same text
  // serves as load name and display name of the single entry.
  const equipment = t('all_modules_and_labware_from_protocol', { protocol_name: check.protocolName });
  return (
    <CheckTile
      header={t('shared:before_you_begin')}
      body={t.rich('legacy_labware_position_check_description', { block: <p /> })}
      picture={
        <WizardRequiredEquipmentList equipmentList={[{ loadName: equipment, displayName: equipment }]} />
      }
      footer={
        <>
          <NeedHelpLink href={CALIBRATION_HELP_ARTICLE} />
          <WizardButton text={t('shared:get_started')} onClick={check.begin} />
        </>
      }
    />
  );
}
