/*
 * Renders the two sections that concern tip racks only: a notice about custom tip racks and a
 * question about how tips fit when placed by hand. Both check the labware type in the shared form
 * and render nothing for another type, so the wizard can include them without a condition.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { Dropdown } from '../form/Dropdown.tsx';
import { SnugTipFitAlert } from '../form/notes.tsx';
import { TIP_FIT_OPTIONS } from '../form/options.ts';
import { SectionBody } from './SectionBody.tsx';

/**
 * The hooks run before the early return, so their order stays the same when the type changes.
 */
export function CustomTiprackWarning(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  if (useBuilderForm().values.labwareType !== 'tipRack') return null;
  return (
    <SectionBody label={t('tiprack_heading')}>
      <p>{t('tiprack_verified')}</p>
      <p>{t('tiprack_risk')}</p>
    </SectionBody>
  );
}

/**
 * The fit is asked with a dropdown, and SnugTipFitAlert is passed as a note for the section to
 * place.
 */
export function HandPlacedTipFit(): ReactElement | null {
  const { t } = useTranslation('labware_builder');
  if (useBuilderForm().values.labwareType !== 'tipRack') return null;
  return (
    <SectionBody label={t('fit_heading')} fields={['handPlacedTipFit']} notes={<SnugTipFitAlert />}>
      <p>{t('fit_wiggle')}</p>
      <p>{t('fit_varies')}</p>
      <Dropdown name="handPlacedTipFit" options={TIP_FIT_OPTIONS} />
    </SectionBody>
  );
}
