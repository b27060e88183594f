/*
 * Shows a protocol's parameters as a list and opens a page for the one being edited. All values
 * are held here: a page gets one parameter and returns a changed copy through `setParameter`.
 * `openName` decides whether the list or a page is drawn, so leaving a page is a state change,
 * while leaving the list goes through the router. Confirming hands the current values to
 * `useConfirmParameters`.
 */
import { type ReactElement, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { getUsbFilePaths } from '#core/selectors/shell.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import {
  formatRunTimeParameterValue,
  sortCsvParametersFirst,
} from '#definitions/protocol/run-time-parameters.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  getParameterChoices,
  isFileMissing,
  withDefaultValues,
} from '#renderer/protocols/parameters/parameter-values.ts';
import { useScrollRef } from '../../app/shared-scroll-ref.tsx';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { ProtocolSetupStep } from '../../shared/ProtocolSetupStep.tsx';
import { ChooseCsvFile } from './ChooseCsvFile.tsx';
import { ChooseEnum } from './ChooseEnum.tsx';
import { ChooseNumber } from './ChooseNumber.tsx';
import { isFileGone } from './file-names.ts';
import styles from './parameters.module.css';
import { ResetValuesModal } from './ResetValuesModal.tsx';
import { useConfirmParameters } from './useConfirmParameters.ts';

const log = createLogger('touchscreen');

interface ProtocolSetupParametersProps {
  protocolId: string;
  /** Of the newest analysis. Whatever values it was made with, the user begins with the defaults. */
  runTimeParameters: readonly RunTimeParameter[];
}

/** Takes the values for a protocol's parameters and makes a run with them. */
export function ProtocolSetupParameters({
  protocolId,
  runTimeParameters,
}: ProtocolSetupParametersProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const navigate = useNavigate();
  const { makeSnackbar } = useToaster();
  // The initializer runs once, so new `runTimeParameters` arriving later don't overwrite what the
  // user has entered.
  const [chosenValues, setParameters] = useState(() => withDefaultValues(runTimeParameters));
  const usbPaths = useAppSelector(getUsbFilePaths);
  // Files from a removed drive are blanked here at each render, while `chosenValues` still holds
  // them. Use `parameters` for whatever is shown or sent; `chosenValues` may name a file that
  // can't be read any more.
  const parameters = chosenValues.map(parameter =>
    parameter.type === 'csv_file' && isFileGone(parameter.file, usbPaths)
      ? { ...parameter, file: null }
      : parameter,
  );
  // The name and not the parameter itself, so that the open page gets the current value after each
  // change.
  const [openName, setOpenName] = useState<string | null>(null);
  const [isResetting, setIsResetting] = useState(false);
  const { confirm, isStarting } = useConfirmParameters(protocolId);
  // Has to stay above the early returns: hooks must run in the same order at each render, and its
  // effect must also run when a page replaces the list.
  const rememberOffset = useScrollOffset(openName === null);

  const openParameter = parameters.find(({ variableName }) => variableName === openName);
  const lacksFile = parameters.some(isFileMissing);
  const hasSeveralFiles = parameters.filter(({ type }) => type === 'csv_file').length > 1;
  const goBack = () => setOpenName(null);

  function setParameter(changed: RunTimeParameter): void {
    // Builds on the latest state and keeps the order. The match is by `variableName`, so a
    // parameter with an unknown name changes nothing.
    setParameters(all =>
      all.map(parameter => (parameter.variableName === changed.variableName ? changed : parameter)),
    );
  }

  function open(parameter: RunTimeParameter): void {
    if (parameter.type === 'bool') {
      // A boolean has just two values, so a tap flips it in the list and no page opens.
      setParameter({ ...parameter, value: !parameter.value });
    } else if (parameter.type === 'str' && getParameterChoices(parameter) === null) {
      // None of the pages takes free text, so the parameter stays in the list with the value it
      // has.
      log.error('error: bad param. not expected to reach this');
    } else {
      // Must come before `setOpenName`. Once the page has replaced the list, the scroll position
      // is no longer the list's.
      rememberOffset();
      setOpenName(parameter.variableName);
    }
  }

  if (openParameter) {
    const page = { handleGoBack: goBack, setParameter };
    if (openParameter.type === 'csv_file') {
      return <ChooseCsvFile {...page} protocolId={protocolId} parameter={openParameter} />;
    }
    // Asked before the number types, so an int or float with fixed choices gets the radio buttons
    // and not the keyboard.
    if (getParameterChoices(openParameter) !== null)
      return <ChooseEnum {...page} parameter={openParameter} />;
    if (openParameter.type === 'int' || openParameter.type === 'float') {
      return <ChooseNumber {...page} parameter={openParameter} />;
    }
  }

  return (
    <>
      <ChildNavigation
        header={t('parameters')}
        onClickBack={() => void navigate(-1)}
        buttonText={t('confirm_values')}
        ariaDisabled={lacksFile || isStarting}
        iconName={isStarting ? 'qm-spinner' : undefined}
        iconPlacement={isStarting ? 'startIcon' : undefined}
        onClickButton={() => {
          // The button is disabled through aria only, so a press without a file can still be
          // answered with a message.
          if (lacksFile) makeSnackbar(t('protocol_requires_csv'));
          else void confirm(parameters);
        }}
        secondaryButtonProps={{
          buttonType: 'tertiaryLowLight',
          buttonText: t('restore_defaults'),
          disabled: isStarting,
          onClick: () => setIsResetting(true),
        }}
      />
      <div className={styles.page}>
        <div className={styles.rows}>
          {sortCsvParametersFirst(parameters).map(parameter => {
            // Rows are locked while the run is being made, so the values on show can't drift from
            // those already handed to `confirm`.
            const row = {
              hasLeftIcon: false,
              disabled: isStarting,
              onClickSetupStep: () => open(parameter),
            };
            return parameter.type === 'csv_file' ? (
              <ProtocolSetupStep
                {...row}
                key={parameter.variableName}
                title={t('csv_file')}
                // One file needs no name of its own; of several the user must know which is which.
                description={hasSeveralFiles ? parameter.displayName : null}
                status={parameter.file == null ? 'not ready' : 'ready'}
                detail={parameter.file?.fileName ?? t('required')}
              />
            ) : (
              <ProtocolSetupStep
                {...row}
                key={parameter.variableName}
                title={parameter.displayName}
                description={parameter.description}
                status="inform"
                detail={formatRunTimeParameterValue(parameter, key => t(key))}
                hasRightIcon={parameter.type !== 'bool'}
              />
            );
          })}
        </div>
      </div>
      {isResetting && (
        <ResetValuesModal
          runTimeParametersOverrides={parameters}
          setRunTimeParametersOverrides={setParameters}
          handleGoBack={() => setIsResetting(false)}
        />
      )}
    </>
  );
}

/** Has the list come back where it was left, and every other page begin at its top. */
function useScrollOffset(isListShown: boolean): () => void {
  // The offset is kept in a ref, since saving it needs no new render. A list left at 300 opens a
  // page at 0 and comes back at 300.
  const scrollRef = useScrollRef();
  const offset = useRef(0);
  // A layout effect runs before the browser paints, so the user doesn't see the new content at the
  // old position first.
  useLayoutEffect(() => {
    scrollRef.current?.scrollTo({ top: isListShown ? offset.current : 0, behavior: 'instant' });
  }, [isListShown, scrollRef]);
  return () => {
    offset.current = scrollRef.current?.scrollTop ?? 0;
  };
}
