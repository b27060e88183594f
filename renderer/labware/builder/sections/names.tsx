/*
 * Renders two sections of the labware builder: one asks for the brand and its ids, the other for
 * the display name and load name. Both read the current values from the shared builder form, and
 * the text fields are bound to that form by name, so no values pass through props. The values
 * decide which brand fields appear and which default names are suggested.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { maskLoadName } from '../form/input-masks.ts';
import { TextField } from '../form/TextField.tsx';
import { isQuillmarkTubeRack } from '../model/fields.ts';
import { getDefaultDisplayName, getDefaultLoadName } from '../model/names.ts';
import { SectionBody } from './SectionBody.tsx';
import styles from './sections.module.css';

/**
 * The two pairs are decided separately: a tube rack can show both, only the group pair when
 * isQuillmarkTubeRack holds, and other labware has no group pair. SectionBody still gets the names
 * of all four fields.
 */
export function Description(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  return (
    <SectionBody label={t('description_heading')} fields={['brand', 'brandId', 'groupBrand', 'groupBrandId']}>
      {!isQuillmarkTubeRack(values) && (
        <div className={styles.measurement}>
          <div className={styles.column}>
            <TextField name="brand" />
          </div>
          <div className={styles.column}>
            <TextField name="brandId" caption={t('description_ids')} />
          </div>
        </div>
      )}
      {values.labwareType === 'tubeRack' && (
        <div className={styles.measurement}>
          <div className={styles.column}>
            <TextField name="groupBrand" />
          </div>
          <div className={styles.column}>
            <TextField name="groupBrandId" caption={t('description_ids')} />
          </div>
        </div>
      )}
    </SectionBody>
  );
}

/**
 * The defaults are worked out from the form values on each render and passed as placeholders only,
 * so nothing here writes them into the form.
 */
export function File(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  return (
    <SectionBody label={t('file_heading')} fields={['loadName', 'displayName']}>
      <TextField name="displayName" placeholder={getDefaultDisplayName(values)} />
      <TextField
        name="loadName"
        placeholder={getDefaultLoadName(values)}
        caption={t('file_load_name')}
        inputMask={maskLoadName}
      />
    </SectionBody>
  );
}
