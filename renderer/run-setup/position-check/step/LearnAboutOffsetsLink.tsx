/*
 * Renders the translated link to the help page on labware offsets, with its address taken from the
 * shared list of web addresses.
 */
import type { ReactElement } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export function LearnAboutOffsetsLink(): ReactElement {
  const { t } = useTranslation('protocol_setup');
  return <ExternalLink href={LABWARE_OFFSETS_HELP_URL}>{t('learn_more_about_labware_offsets')}</ExternalLink>;
}
