/*
 * Lists the settings of the aspirate or the dispense side with their present values, and opens an
 * editor or the reset dialog on top. Rows come ready from the item functions, so this component
 * decides just what a tap does. Changes go through dispatch to the owner of the state, and the
 * rows follow from the state that comes back.
 */
import clsx from 'clsx';
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { SettingEditorProps } from '../types.ts';
import { ResetSettingsModal } from './ResetSettingsModal.tsx';
import { SettingEditor } from './SettingEditor.tsx';
import type { SettingKey } from './setting-editors.ts';
import {
  getAspirateSettingItems,
  getDispenseSettingItems,
  type SettingDisplayItem,
} from './setting-items.ts';
import styles from './settings.module.css';

/**
 * What differs between the sides. The const assertion keeps the texts as literal translation keys,
 * which a plain string type would lose.
 */
const TEXTS = {
  aspirate: { getItems: getAspirateSettingItems, disabled: 'aspirate_setting_disabled' },
  dispense: { getItems: getDispenseSettingItems, disabled: 'dispense_setting_disabled' },
} as const;

/**
 * The list supplies onBack itself, as going back from an editor means closing it here.
 */
type SettingsListProps = Omit<SettingEditorProps, 'onBack'>;

/** The settings of one side, each with the way to change it. */
export function SettingsList({ kind, state, dispatch }: SettingsListProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { makeSnackbar } = useToaster();
  // Null for no open editor. Clearing it unmounts the editor, so the next opening starts from the
  // state as it is then.
  const [selectedSetting, setSelectedSetting] = useState<SettingKey | null>(null);
  const [isResetting, setIsResetting] = useState(false);
  const { getItems, disabled } = TEXTS[kind];
  // The editor and the reset dialog work on the same side, state and dispatch.
  const editorProps = { kind, state, dispatch };
  // The item functions also need to know whether the path is 'multiDispense', since some settings
  // apply to that path alone.
  return (
    <div className={styles.rows}>
      {getItems(state, state.path === 'multiDispense', t).map(item => (
        <SettingItem
          key={item.option}
          displayItem={item}
          onClick={() => (item.enabled ? setSelectedSetting(item.option) : makeSnackbar(t(disabled)))}
        />
      ))}
      <MediumButton
        marginTop="1rem"
        buttonType="secondary"
        buttonText={t('reset_settings', { transferName: formatText(t(kind), 'lowerCase') })}
        onClick={() => setIsResetting(true)}
      />
      {selectedSetting && (
        <SettingEditor
          {...editorProps}
          settingKey={selectedSetting}
          onBack={() => setSelectedSetting(null)}
        />
      )}
      {isResetting && <ResetSettingsModal {...editorProps} onClose={() => setIsResetting(false)} />}
    </div>
  );
}

interface SettingItemProps {
  displayItem: SettingDisplayItem;
  onClick: () => void;
}

/**
 * A disabled row still takes taps, as it is disabled through aria and style alone. That lets the
 * list explain in a snackbar why nothing opens. The arrow shows on enabled rows only.
 */
function SettingItem({ displayItem: { copy, value, enabled }, onClick }: SettingItemProps): ReactElement {
  return (
    <ListItem
      type="default"
      alignItems="center"
      justifyContent="space-between"
      gap="1.5rem"
      aria-disabled={!enabled}
      className={clsx(!enabled && styles.disabled)}
      onClick={onClick}
    >
      <StyledText oddStyle="level4HeaderSemiBold">{copy}</StyledText>
      <span className={styles.value}>
        <StyledText oddStyle="level4HeaderRegular">{value}</StyledText>
        {enabled && <Icon name="more" size="2.5rem" flexShrink={0} />}
      </span>
    </ListItem>
  );
}
