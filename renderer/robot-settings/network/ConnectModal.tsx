/*
 * Renders the form for joining a Wi-Fi network, either a listed one or one that the user names.
 * The caller owns the values; each edit goes up through onChange and comes back as new props. From
 * these, the fields to show and their errors are worked out anew in every render, so a changed
 * security type can change the form. ConnectField then picks the control that suits each field.
 */
import { type FormEvent, type ReactElement, useId, useState } from 'react';
import { DeprecatedCheckboxField } from '#components/forms-legacy/DeprecatedCheckboxField.tsx';
import { LegacyInputField } from '#components/forms-legacy/LegacyInputField.tsx';
import { SelectField } from '#components/forms-legacy/SelectField.tsx';
import { AlertModal } from '#components/overlays/AlertModal.tsx';
import {
  type EapMethod,
  SECURITY_NONE,
  SECURITY_WPA_EAP,
  SECURITY_WPA_PSK,
  type WifiNetwork,
} from '#contract/robot-api/system.ts';
import { useWifiEapOptionsQuery } from '#core/data/system-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  type ConnectFormField,
  type ConnectFormValues,
  getConnectFormFields,
  validateConnectForm,
} from './connect-form.ts';
import { KeyFileField } from './KeyFileField.tsx';
import styles from './network.module.css';

export interface ConnectModalProps {
  /** Null to join a network by its name. */
  network: WifiNetwork | null;
  /** Kept by the caller, so that a wrong password can be corrected after the robot has tried it. */
  values: ConnectFormValues;
  /**
   * Receives only the field that changed, so the caller has to merge it into the values it holds.
   */
  onChange: (change: ConnectFormValues) => void;
  onConnect: () => void;
  onCancel: () => void;
}

/** Asks for what the robot needs to join a network. */
export function ConnectModal({
  network,
  values,
  onChange,
  onConnect,
  onCancel,
}: ConnectModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const formId = useId();
  // Names of fields that have lost focus at least once. Errors are shown only for these, so that a
  // fresh form doesn't open full of complaints.
  const [touchedFields, setTouchedFields] = useState<ReadonlySet<string>>(new Set());
  // Empty until the robot has answered. The fields and errors are computed again when the methods
  // arrive.
  const eapMethods = useWifiEapOptionsQuery().data?.options ?? [];
  // Covers untouched fields as well: their errors stay hidden but still keep the connect button
  // disabled.
  const errors = validateConnectForm(network, eapMethods, values, t);
  const isValid = Object.keys(errors).length === 0;

  // The null case has to come first, as there is no ssid to name. Any security type other than the
  // two WPA ones gets the unsecured text.
  function explain(): string {
    if (network === null) return t('enter_name_security_type');
    const { ssid, securityType } = network;
    if (securityType === SECURITY_WPA_PSK) return t('network_requires_wpa_password', { ssid });
    if (securityType === SECURITY_WPA_EAP) return t('network_requires_auth', { ssid });
    return t('network_is_unsecured', { ssid });
  }

  function submit(event: FormEvent): void {
    // Keeps the browser from submitting the form itself, which would reload the page.
    event.preventDefault();
    // Checked again here, so that connecting doesn't rest on the button's disabled state alone.
    if (isValid) onConnect();
  }

  return (
    <AlertModal
      heading={network === null ? t('find_and_join_network') : t('connect_to_ssid', { ssid: network.ssid })}
      iconName="wifi"
      alertOverlay
      onCloseClick={onCancel}
      buttons={[
        { children: t('shared:cancel'), onClick: onCancel },
        { children: t('connect'), type: 'submit', form: formId, disabled: !isValid },
      ]}
    >
      <p>{explain()}</p>
      <form id={formId} className={styles.connect_form} onSubmit={submit}>
        {getConnectFormFields(network, eapMethods, values, t).map(field => (
          <ConnectField
            key={field.name}
            field={field}
            id={`${formId}__${field.name}`}
            value={values[field.name] ?? ''}
            error={touchedFields.has(field.name) ? errors[field.name] : undefined}
            eapMethods={eapMethods}
            showAllSecurityTypes={network === null}
            onChange={value => onChange({ [field.name]: value })}
            onBlur={() => setTouchedFields(new Set(touchedFields).add(field.name))}
            onCancel={onCancel}
          />
        ))}
      </form>
    </AlertModal>
  );
}

/**
 * One set of props for all kinds of field. ConnectField passes it on whole, and each control takes
 * what it needs.
 */
interface ConnectFieldProps {
  field: ConnectFormField;
  id: string;
  value: string;
  error: string | undefined;
  eapMethods: readonly EapMethod[];
  showAllSecurityTypes: boolean;
  onChange: (value: string) => void;
  onBlur: () => void;
  onCancel: () => void;
}

/**
 * The label points at the id, so each control must put that id on its input. KeyFileField has no
 * field prop and therefore gets the name separately.
 */
function ConnectField(props: ConnectFieldProps): ReactElement {
  const { field, id } = props;
  return (
    <>
      <label htmlFor={id}>{field.label}</label>
      {field.type === 'security' ? (
        <SecurityField {...props} />
      ) : field.type === 'key-file' ? (
        <KeyFileField {...props} name={field.name} />
      ) : (
        <TextField {...props} />
      )}
    </>
  );
}

/**
 * Serves every field type that ConnectField doesn't single out. Only a password is masked and gets
 * the checkbox to reveal it.
 */
function TextField({ field, id, value, error, onChange, onBlur }: ConnectFieldProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Separate for each field, so revealing one password leaves others masked.
  const [isShown, setIsShown] = useState(false);
  const isPassword = field.type === 'password';
  return (
    <div className={styles.text_field}>
      <LegacyInputField
        id={id}
        name={field.name}
        type={isPassword && !isShown ? 'password' : 'text'}
        value={value}
        error={error}
        onChange={event => onChange(event.target.value)}
        onBlur={onBlur}
      />
      {isPassword && (
        <DeprecatedCheckboxField
          label={t('show_password')}
          value={isShown}
          onChange={() => setIsShown(!isShown)}
        />
      )}
    </div>
  );
}

/**
 * Offers the security choices as groups. The chosen value is one string, which holds either a
 * security type or the name of an EAP method.
 */
function SecurityField({
  field,
  id,
  value,
  error,
  eapMethods,
  showAllSecurityTypes,
  onChange,
  onBlur,
}: ConnectFieldProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // A network joined by name could be open, WPA2 Personal or use an EAP method, so all are
  // offered. For a listed network only the robot's EAP methods are. A method without a display
  // name appears under its plain name.
  const options = [
    ...(showAllSecurityTypes
      ? [
          { options: [{ value: SECURITY_NONE, label: t('shared:none') }] },
          { options: [{ value: SECURITY_WPA_PSK, label: t('wpa2_personal') }] },
        ]
      : []),
    { options: eapMethods.map(({ name, displayName }) => ({ value: name, label: displayName ?? name })) },
  ];
  return (
    <SelectField
      id={id}
      name={field.name}
      placeholder={t('select_auth_method_short')}
      menuPosition="fixed"
      options={options}
      value={value}
      error={error}
      onValueChange={(_name, securityType) => onChange(securityType)}
      onLoseFocus={onBlur}
    />
  );
}
