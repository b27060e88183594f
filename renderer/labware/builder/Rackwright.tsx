/*
 * The builder is a form in a modal that shows one wizard step at a time. The answers live in one
 * form state, handed to the steps through context because their content is fixed elements that get
 * no props. Moving looks up the next step that applies to the answers. An imported file replaces
 * the answers and may move on at once, and the last step turns them into a definition and passes
 * its text to the caller. Leaving asks first if there are unsaved answers.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useId, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { WizardHeader } from '#components/status/WizardHeader.tsx';
import { desktopTextClass } from '#components/styles/text-styles.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ImportErrorModal, LeaveModal } from './dialogs.tsx';
import { trackRackwrightEvent } from './form/builder-events.ts';
import { BuilderFormContext, useBuilderFormState } from './form/builder-form.ts';
import { fieldsToLabwareDefinition } from './model/definition.ts';
import type { LabwareFields } from './model/fields.ts';
import { type ImportError, type ImportResult, readLabwareFile } from './model/import-labware.ts';
import { processFields } from './model/process-fields.ts';
import { getBuiltInAdapters } from './model/stacking.ts';
import styles from './Rackwright.module.css';
import { CreateNewDefinition, IntroCopy, UploadExisting } from './sections/start.tsx';
import { findStep, LAST_STEP, WIZARD_STEPS } from './wizard-steps.tsx';

interface RackwrightProps {
  /** Gets the definition as the text of its file. The builder stays open, as the text may be refused. */
  save: (definition: string) => void;
  /**
   * Blocks only the last step, so the same definition can't be sent twice while its outcome is
   * awaited.
   */
  isSaving: boolean;
  goBack: () => void;
}

/** The labware builder: asks step by step for what a data sheet tells, and makes a definition of it. */
export function Rackwright({ save, isSaving, goBack }: RackwrightProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  // The submit button sits in the modal's footer, outside the form element, and is tied to it by
  // this id.
  const formId = useId();
  const form = useBuilderFormState();
  const { values, errors, hasUnsavedAnswers } = form;
  const [step, setStep] = useState(0);
  const [isImported, setIsImported] = useState(false);
  const [importError, setImportError] = useState<ImportError | null>(null);
  // The same confirm function serves the first request to leave and the Leave button of the
  // dialog. With unsaved answers the first call only brings up the question and the second goes
  // back; without them the first call goes back directly.
  const exit = useConditionalConfirm(goBack, hasUnsavedAnswers);
  useQuestionBeforeUnload(hasUnsavedAnswers);

  // The form is keyed by the step, so each step mounts a new element. The effect runs after that
  // and finds the new one here.
  const stepRef = useRef<HTMLFormElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step begins at its top, also for the keyboard
  useEffect(() => {
    // Focusing would scroll in the browser's own way, so that is turned off and the next line
    // brings the top of the step into view.
    stepRef.current?.focus({ preventScroll: true });
    stepRef.current?.scrollIntoView?.({ block: 'start' });
  }, [step]);

  const isLast = step === LAST_STEP;
  // A step before the last is held up only by errors in its own fields: a missing brand doesn't
  // stop the user at the height. The last step requires that there are no errors at all, those of
  // the form as a whole included.
  const canProceed = isLast
    ? Object.keys(errors).length === 0 && !isSaving
    : WIZARD_STEPS[step]!.fields.every(field => !errors[field]);

  // The answers can be passed in because state that was set just before isn't visible in this
  // render yet. After an import the old values would choose the wrong step.
  function move(direction: 1 | -1, answers: LabwareFields = values): void {
    const next = findStep(step, direction, answers);
    // From there on nothing else would tell why the labware can't be saved.
    if (next === LAST_STEP) form.touchAll();
    setStep(next);
  }

  // A refused file leaves the answers and the step as they were and only opens the dialog. The
  // attempt is reported in both cases.
  async function importFile(file: File): Promise<void> {
    const result = await readFile(file);
    reportImport(result);
    if ('error' in result) {
      setImportError(result.error);
      return;
    }
    form.restart(result.fields);
    setIsImported(true);
    const { labwareType } = result.fields;
    // With a tube rack or an aluminum block the user stays on the start step and proceeds from
    // there. For other types the next step that applies opens at once.
    if (labwareType !== 'tubeRack' && labwareType !== 'aluminumBlock') move(1, result.fields);
  }

  // The check is repeated here because a form can also be submitted from the keyboard, without a
  // click on the button.
  function submit(): void {
    if (!canProceed) return;
    if (isLast) saveDefinition();
    else move(1);
  }

  function saveDefinition(): void {
    // Relies on the check in submit: with no errors left, the answers can be processed and the
    // result isn't null.
    const fields = processFields(values)!;
    const definition = fieldsToLabwareDefinition(fields, getBuiltInAdapters());
    save(JSON.stringify(definition, null, 4));
    trackRackwrightEvent({
      name: 'rackwrightFileExport',
      properties: {
        labwareType: fields.labwareType,
        labwareDisplayName: definition.metadata.displayName,
        labwareAPIName: fields.loadName,
        labwareBrand: fields.brand,
        labwareManufacturerID: fields.brandId,
        exportSuccess: true,
        exportError: null,
      },
    });
  }

  return createPortal(
    <BuilderFormContext value={form}>
      <ModalShell
        width="48rem"
        height="40rem"
        header={
          <WizardHeader
            title={t('title')}
            currentStep={step}
            totalSteps={LAST_STEP}
            stepText={t('steps', { current: step, max: LAST_STEP })}
            onExit={exit.confirm}
          />
        }
        footer={
          step > 0 && (
            <div className={styles.moves}>
              <PrimaryButton type="button" onClick={() => move(-1)}>
                {t('go_back')}
              </PrimaryButton>
              <PrimaryButton type="submit" form={formId} disabled={!canProceed}>
                {t(isLast ? 'save' : 'next')}
              </PrimaryButton>
            </div>
          )
        }
      >
        <form
          key={step}
          ref={stepRef}
          id={formId}
          tabIndex={-1}
          noValidate
          className={clsx(styles.step, desktopTextClass('bodyDefaultRegular'))}
          onSubmit={event => {
            // Without this the browser would submit the form itself and load the page anew.
            event.preventDefault();
            submit();
          }}
        >
          {step === 0 ? (
            <>
              <IntroCopy showCatalogue={exit.confirm} />
              <div className={styles.starts}>
                <CreateNewDefinition isImported={isImported} proceed={() => move(1)} />
                <UploadExisting
                  isImported={isImported}
                  proceed={() => move(1)}
                  onUpload={file => void importFile(file)}
                />
              </div>
            </>
          ) : (
            WIZARD_STEPS[step]!.content
          )}
        </form>
      </ModalShell>
      {importError && <ImportErrorModal importError={importError} onClose={() => setImportError(null)} />}
      {exit.showConfirmation && <LeaveModal stay={exit.cancel} leave={exit.confirm} />}
    </BuilderFormContext>,
    getTopPortalEl(),
  );
}

/**
 * Turns whatever is thrown into an ordinary refusal, so the caller has one kind of result to
 * handle. That matters because the upload handler drops the promise and nobody would see a
 * rejection.
 */
async function readFile(file: File): Promise<ImportResult> {
  try {
    return await readLabwareFile(file.name, await file.text(), getBuiltInAdapters());
  } catch (error) {
    // A folder with such a name, or a file that may not be opened.
    return { error: { key: 'INVALID_JSON_FILE', messages: [(error as Error).message] } };
  }
}

/**
 * A refused file may still have yielded a definition, so its names are reported where there are
 * any. Type and manufacturer number come from the fields, which exist only on success; spreading
 * false adds nothing.
 */
function reportImport(result: ImportResult): void {
  const { definition } = result;
  const isRefused = 'error' in result;
  trackRackwrightEvent({
    name: 'rackwrightFileImport',
    properties: {
      labwareDisplayName: definition?.metadata.displayName,
      labwareAPIName: definition?.parameters.loadName,
      labwareBrand: definition?.brand,
      ...(!isRefused && {
        labwareType: result.fields.labwareType,
        labwareManufacturerID: result.fields.brandId,
      }),
      importSuccess: !isRefused,
      importError: isRefused ? result.error.key : null,
    },
  });
}

/** The main process then asks the user, also when the whole application is to end. */
function useQuestionBeforeUnload(isNeeded: boolean): void {
  // The listener is there only while it is needed. It goes when the answers are no longer unsaved
  // and when the builder unmounts, so a closed builder never holds up the window.
  useEffect(() => {
    if (!isNeeded) return;
    const refuse = (event: BeforeUnloadEvent) => event.preventDefault();
    window.addEventListener('beforeunload', refuse);
    return () => window.removeEventListener('beforeunload', refuse);
  }, [isNeeded]);
}
