/*
 * Offers the update channels as radio buttons and writes the chosen one to the config. The
 * selection is read from the store and no copy is kept here, so a button shows as selected only
 * once the stored channel has changed. Each choice goes through a documented callback, which is
 * given both the dispatch and the text that describes it.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { UpdateChannel as Channel } from '#contract/config.ts';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { getIsDevtoolsEnabled, getUpdateChannel, getUpdateChannelOptions } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

/** Which releases the robot is offered. Unfinished ones are for developers only. */
export function UpdateChannel({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'app_settings']);
  const dispatch = useAppDispatch();
  const channel = useAppSelector(getUpdateChannel);
  // Decides whether the alpha channel is listed. With devtools off and alpha still stored, no
  // listed button matches the channel, so none is selected.
  const isDevtoolsEnabled = useAppSelector(getIsDevtoolsEnabled);
  // Three parts are handed over: what to do, a name for the action, and a builder for its message.
  // Choosing alpha, say, gives "User changed update channel to alpha".
  const choose = useDocumentedCallback<Channel>(
    value => dispatch(updateConfigValue('update.channel', value)),
    'change_update_channel',
    value => ({ action: 'change update channel', message: `User changed update channel to ${value}` }),
  );
  return (
    <>
      <ChildNavigation header={t('app_settings:update_channel')} onClickBack={() => setCurrentOption(null)} />
      <div className={styles.page}>
        <StyledText as="p" oddStyle="level4HeaderRegular" marginBottom="1rem">
          {t('update_channel_description')}
        </StyledText>
        {getUpdateChannelOptions()
          .filter(({ value }) => value !== 'alpha' || isDevtoolsEnabled)
          .map(({ label, value }) => (
            <RadioButton
              key={value}
              buttonLabel={label}
              buttonSubLabel={
                value === 'alpha' ? { label: t('alpha_description'), align: 'vertical' } : undefined
              }
              buttonValue={value}
              isSelected={value === channel}
              onChange={() => choose(value)}
            />
          ))}
      </div>
    </>
  );
}
