/*
 * Renders the opening page of the labware builder: an introduction, a section for starting a new
 * definition and one for uploading an existing one. The flag isImported decides which of the two
 * sections is active, and the parent owns it along with the proceed callback. Choices of type go
 * into the shared form, where autofill handlers can set further fields from them. Both sections
 * use the same follow-up dropdowns and the same start button, which stays disabled while the form
 * reports an error on one of the type fields.
 */
import type { ReactElement, ReactNode } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { Link } from '#components/primitives/Link.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { CUSTOM_LABWARE_GUIDE_URL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { UploadInput } from '#renderer/protocols/import/UploadInput.tsx';
import { useBuilderForm } from '../form/builder-form.ts';
import { Dropdown } from '../form/Dropdown.tsx';
import { FormAlerts } from '../form/FormAlerts.tsx';
import {
  ALUMINUM_BLOCK_CHILD_TYPE_OPTIONS,
  ALUMINUM_BLOCK_TYPE_OPTIONS,
  LABWARE_TYPE_OPTIONS,
  TUBE_RACK_INSERT_OPTIONS,
} from '../form/options.ts';
import {
  ALUMINUM_BLOCK_AUTOFILLS,
  LABWARE_TYPE_AUTOFILLS,
  makeAutofillHandler,
  TUBE_RACK_AUTOFILLS,
} from '../model/autofills.ts';
import { SectionBody } from './SectionBody.tsx';
import styles from './sections.module.css';

/** What the builder is good for. */
export function IntroCopy({ showCatalogue }: { showCatalogue: () => void }): ReactElement {
  const { t } = useTranslation('labware_builder');
  // This link has no children because it is only a wrapper for t.rich, which puts the tagged part
  // of the translation inside it. The tag `a` is mapped anew in each call: in intro_purpose it
  // becomes a button that opens the catalogue, in intro_note this link.
  const guideLink = <Link external href={CUSTOM_LABWARE_GUIDE_URL} className={linkTextClass('link')} />;
  return (
    <div className={styles.intro}>
      <StyledText as="h1" desktopStyle="headingLargeBold">
        {t('intro_heading')}
      </StyledText>
      <p>
        <Link external href={CUSTOM_LABWARE_GUIDE_URL} className={linkTextClass('link')}>
          {formatText(t('intro_guide'), 'capitalize')}
        </Link>
      </p>
      <p>
        {t.rich('intro_purpose', {
          a: <Btn type="button" role="link" className={linkTextClass('link')} onClick={showCatalogue} />,
        })}
      </p>
      <p>{t.rich('intro_requirements', { b: <strong /> })}</p>
      <ol>
        <li>{t('intro_same_size')}</li>
        <li>{t('intro_evenly_spaced')}</li>
        <li>{t('intro_snug')}</li>
      </ol>
      <p>{t('intro_support')}</p>
      <p className={styles.note}>{t.rich('intro_note', { a: guideLink, b: <strong /> })}</p>
    </div>
  );
}

/**
 * Shared by both ways to start. isImported must have the same value in both, since each section
 * shows its questions just when the other one hides them.
 */
interface StartProps {
  isImported: boolean;
  proceed: () => void;
}

/**
 * Once a definition is imported, the alerts and dropdowns go away and the button is disabled
 * whatever the form holds. The user then goes on from UploadExisting instead.
 */
export function CreateNewDefinition({ isImported, proceed }: StartProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  // The form object is kept whole because it is spread into makeAutofillHandler, which needs more
  // of it than the values.
  const form = useBuilderForm();
  return (
    <SectionBody label={t('create_heading')}>
      {!isImported && (
        <>
          <FormAlerts
            fieldList={[
              'labwareType',
              'tubeRackInsertLoadName',
              'aluminumBlockType',
              'aluminumBlockChildType',
            ]}
          />
          <Dropdown
            name="labwareType"
            options={LABWARE_TYPE_OPTIONS}
            onValueChange={makeAutofillHandler({ autofills: LABWARE_TYPE_AUTOFILLS, ...form })}
          />
          <LabwareTypeChildFields />
        </>
      )}
      <StartButton isDisabled={isImported} proceed={proceed}>
        {t('create_button')}
      </StartButton>
    </SectionBody>
  );
}

/**
 * onUpload receives the chosen file; this section does not read it, and waits for the parent to
 * turn isImported on.
 */
interface UploadExistingProps extends StartProps {
  onUpload: (file: File) => void;
}

/**
 * Shows the upload field first and swaps it for the follow-up questions and the start button after
 * the import. There is no dropdown for the labware type itself here, so the type has to be in the
 * form already by then.
 */
export function UploadExisting({ isImported, proceed, onUpload }: UploadExistingProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  return (
    <SectionBody label={t('edit_heading')}>
      {isImported ? (
        <>
          <LabwareTypeChildFields />
          <StartButton proceed={proceed}>{formatText(t('edit_button'), 'capitalize')}</StartButton>
        </>
      ) : (
        <UploadInput
          takesOne
          uploadButtonText={t('edit_upload')}
          dragAndDropText={<p>{t('edit_drop')}</p>}
          onUpload={onUpload}
        />
      )}
    </SectionBody>
  );
}

/** Which of the known racks and blocks it is: that answers most of the questions to come. */
function LabwareTypeChildFields(): ReactElement | null {
  // The form is spread into the handlers below, so a choice made here can fill other fields as
  // well.
  const form = useBuilderForm();
  const { labwareType, aluminumBlockType } = form.values;
  if (labwareType === 'tubeRack') {
    return (
      <Dropdown
        name="tubeRackInsertLoadName"
        options={TUBE_RACK_INSERT_OPTIONS}
        onValueChange={makeAutofillHandler({ autofills: TUBE_RACK_AUTOFILLS, ...form })}
      />
    );
  }
  // An aluminum block asks one or two questions. With aluminumBlockType '96well' a second dropdown
  // asks what stands in it; with another block type only the first is shown. That second dropdown
  // has no autofill handler, so its choice sets just its own field.
  if (labwareType !== 'aluminumBlock') return null;
  return (
    <>
      <Dropdown
        name="aluminumBlockType"
        options={ALUMINUM_BLOCK_TYPE_OPTIONS}
        onValueChange={makeAutofillHandler({ autofills: ALUMINUM_BLOCK_AUTOFILLS, ...form })}
      />
      {aluminumBlockType === '96well' && (
        <Dropdown name="aluminumBlockChildType" options={ALUMINUM_BLOCK_CHILD_TYPE_OPTIONS} />
      )}
    </>
  );
}

/**
 * isDisabled is for a reason outside the form and may be left out; errors in the form disable the
 * button without it.
 */
interface StartButtonProps {
  isDisabled?: boolean;
  proceed: () => void;
  children: ReactNode;
}

/**
 * Reads the errors from the form itself, so callers need not pass them on.
 */
function StartButton({ isDisabled = false, proceed, children }: StartButtonProps): ReactElement {
  const { errors } = useBuilderForm();
  // These are the same four fields as in the intro entry of WIZARD_STEPS, and the two lists should
  // change together. The labware type is not looked at here: an error on a follow-up field blocks
  // the button even if its dropdown is not on the page. Validation must therefore report such
  // errors only for the type they belong to.
  const isTypeKnown = !(
    errors.labwareType ||
    errors.tubeRackInsertLoadName ||
    errors.aluminumBlockType ||
    errors.aluminumBlockChildType
  );
  // Either reason is enough to disable it. With an imported tube rack whose insert is still in
  // error, isDisabled is false but isTypeKnown is false too, so the button waits for the choice.
  return (
    <PrimaryButton
      type="button"
      className={styles.start}
      disabled={isDisabled || !isTypeKnown}
      onClick={proceed}
    >
      {children}
    </PrimaryButton>
  );
}
