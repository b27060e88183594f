/*
 * Asks how high the labware stands on another of its kind, on adapters and on modules. The
 * stacking choices for the current answers decide which groups and entries appear. A ticked entry
 * is a key in compatibleAdapters or compatibleModules, with the height as its text; unticking
 * removes the key. There is no local state: edits go straight to the form, whose values then
 * decide what is drawn next.
 */
import type { ReactElement, ReactNode } from 'react';
import { CheckboxField } from '#components/choices/CheckboxField.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { AlertItem } from '#components/notices/AlertItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ANY_NUMBER, getSyntaxError } from '#core/helpers/numeric-input.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { reportFieldEdit } from '../form/builder-events.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { StackedHeightAlert } from '../form/notes.tsx';
import { TextField } from '../form/TextField.tsx';
import { getStackingChoices, TIP_RACK_ADAPTER } from '../model/stacking.ts';
import { type Diagram, Measurement, SectionBody } from './SectionBody.tsx';
import styles from './sections.module.css';

/** How high the labware stands on what it can be put on. */
export function StackingOffsets(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  // Worked out anew from the answers at each render. An entry that no longer fits stays listed
  // while it is ticked and goes away once it is unticked.
  const { adapters, modules } = getStackingChoices(values);
  // Looks at the keys, not the heights, so the warning appears as soon as a box is ticked, before
  // a height has been measured.
  const hasChosen = [values.compatibleAdapters, values.compatibleModules].some(
    heights => Object.keys(heights).length > 0,
  );
  return (
    <SectionBody
      label={t('stacking_heading')}
      fields={['compatibleAdapters', 'compatibleModules', 'stackedLabwareZDimension']}
      notes={hasChosen && <AlertItem type="warning" title={t('stacking_version')} />}
    >
      <p>{t('stacking_when')}</p>
      <p>{t('stacking_how')}</p>
      {(values.labwareType === 'wellPlate' || values.labwareType === 'tipRack') && (
        <Group heading={t('stacking_labware')} pictures={[['stacked-labware', 'image_stacked_labware']]}>
          <TextField name="stackedLabwareZDimension" units="mm" />
          <StackedHeightAlert />
        </Group>
      )}
      {adapters.length > 0 && (
        <Group heading={t('stacking_adapters')} pictures={[['labware-on-adapter', 'image_stacked_on_other']]}>
          {adapters.map(({ metadata, parameters: { loadName } }) => (
            <StackingHeight
              key={loadName}
              field="compatibleAdapters"
              on={loadName}
              name={metadata.displayName}
              help={t(loadName === TIP_RACK_ADAPTER ? 'stacking_tip_rack' : 'stacking_adapter')}
            />
          ))}
        </Group>
      )}
      {modules.length > 0 && (
        <Group heading={t('stacking_modules')}>
          {modules.map(model => (
            <StackingHeight
              key={model}
              field="compatibleModules"
              on={model}
              name={getModuleDisplayName(model)}
              help={t(model === 'magneticBlockV1' ? 'stacking_magnetic_block' : 'stacking_thermocycler')}
            />
          ))}
        </Group>
      )}
    </SectionBody>
  );
}

interface GroupProps {
  heading: string;
  pictures?: readonly Diagram[];
  children: ReactNode;
}

/**
 * Passes everything but the heading on to Measurement. Without pictures, as for the modules, the
 * heights stand in a single column.
 */
function Group({ heading, ...measurement }: GroupProps): ReactElement {
  return (
    <div className={styles.group}>
      <StyledText as="h3" desktopStyle="bodyLargeSemiBold">
        {heading}
      </StyledText>
      <Measurement {...measurement} />
    </div>
  );
}

interface StackingHeightProps {
  /**
   * Names both the form field that is written and the record in it that holds the heights.
   */
  field: 'compatibleAdapters' | 'compatibleModules';
  /** The load name or model of what the labware stands on. */
  on: string;
  name: string;
  help: string;
}

/**
 * A checkbox with the height input that belongs to it. Ticking stores '0' as a starting value,
 * which validation refuses until a real height replaces it; unticking stores the record without
 * this entry and so discards the height.
 */
function StackingHeight({ field, on, name, help }: StackingHeightProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values, setValue, touch } = useBuilderForm();
  // Splits this entry from its neighbours: for 'a' in { a: '12', b: '0' } the height is '12' and
  // the others are { b: '0' }. Undefined means not ticked. An emptied input holds '' and is still
  // ticked, which is why the tests below compare with undefined rather than check for a blank.
  const { [on]: height, ...others } = values[field];
  return (
    <div className={styles.stack}>
      <CheckboxField
        label={name}
        value={height !== undefined}
        onChange={() => setValue(field, height === undefined ? { ...others, [on]: '0' } : others)}
      />
      {height !== undefined && (
        <InputField
          name={`${field}.${on}`}
          aria-label={t('stacking_height', { name })}
          value={height}
          units="mm"
          caption={help}
          error={getSyntaxError(height, ANY_NUMBER, t)}
          autoComplete="off"
          // What stands there first is no measurement.
          onFocus={({ currentTarget }) => currentTarget.select()}
          onChange={({ currentTarget }) => setValue(field, { ...values[field], [on]: currentTarget.value })}
          onBlur={() => {
            // The edit is reported for the single entry, such as
            // 'compatibleModules.magneticBlockV1', but the field is touched as a whole, because
            // the form and its rules know the record as one field.
            reportFieldEdit(`${field}.${on}`, height);
            touch(field);
          }}
        />
      )}
    </div>
  );
}
