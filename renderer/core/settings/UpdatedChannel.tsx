/*
 * Renders a setting with a select field for the update channel. The current channel and the
 * options come from the config selectors, and a choice is dispatched as a new value for
 * 'update.channel', after which the field follows the store.
 */
import type { ReactElement } from 'react';
import { SelectField } from '#components/forms/SelectField.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getUpdateChannel, getUpdateChannelOptions, type UpdateChannelOption } from '../selectors/config.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { Setting } from './Setting.tsx';

/** Which releases the application updates itself to. */
export function UpdatedChannel(): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  // May be missing, in which case the placeholder is an empty string. Of the options, 'latest' is
  // shown by its label and others by their value: one with the value 'beta' would be shown by that
  // word in title case.
  const channel = useAppSelector(getUpdateChannel);
  return (
    <Setting
      title={t('update_channel')}
      description={t('update_description')}
      control={
        <SelectField<UpdateChannelOption>
          name="__UpdateChannel__"
          title={t('channel')}
          width="10rem"
          isSearchable={false}
          options={getUpdateChannelOptions()}
          value={channel}
          placeholder={channel ?? ''}
          formatOptionLabel={({ value, label }) =>
            formatText(value === 'latest' ? label : value, 'titleCase')
          }
          onValueChange={(_name, value) => dispatch(updateConfigValue('update.channel', value))}
        />
      }
    />
  );
}
