/*
 * Asks for a signature under a run in a blocking modal. The login gate, told which run and robot
 * it is about, supplies the signer's name and the loading state, and the signature hook builds on
 * that gate to provide signing and submitting. The second component serves callers that don't know
 * the run: it takes the id from CurrentRunToSign and passes the rest on.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CurrentRunToSign } from '../signing/CurrentRunToSign.tsx';
import { SignatureBox } from '../signing/SignatureBox.tsx';
import { useSignature } from '../signing/useSignature.ts';
import { useSignRunLoginGate } from '../signing/useSignRunLoginGate.ts';

export interface SignRunProps {
  runId: string;
  documentationState: DocumentationState;
  /** Called as soon as the run bears a signature, whoever has signed it. */
  onSigned: () => void;
}

/** Has a finished run signed. Whoever isn't the right one to sign logs out as everywhere on the touchscreen. */
export function SignRun({ runId, documentationState, onSigned }: SignRunProps): ReactElement {
  const { t } = useTranslation('access_control');
  // The robot's name can be absent, but the gate is given a string in any case.
  const robotName = useLocalRobotName() ?? 'no name';
  // The gate has to come first, as `useSignature` works on what it returns. `onSigned` goes to the
  // gate rather than to the submit button, so the modal doesn't report a signature merely because
  // the button was pressed.
  const gate = useSignRunLoginGate({ runId, robotName, documentationState, skipAutoLogin: true, onSigned });
  const { signature, isMissing, sign, submit } = useSignature(gate);

  return (
    <OddModal
      header={{ title: t('sign_protocol_run') }}
      modalZIndex={Z_INDEX_LAYERS.BLOCKING_MODALS}
      display="flex"
      flexDirection="column"
      gap="2rem"
    >
      <StyledText oddStyle="bodyTextRegular">{t('sign_protocol_run_description')}</StyledText>
      <SignatureBox
        prompt={t('tap_to_sign')}
        signature={signature}
        name={gate.name}
        isMissing={isMissing}
        onSign={sign}
      />
      <SmallButton
        width="100%"
        buttonText={t('submit')}
        iconName={gate.isLoading ? 'qm-spinner' : undefined}
        iconPlacement={gate.isLoading ? 'endIcon' : undefined}
        disabled={gate.isLoading}
        onClick={submit}
      />
    </OddModal>
  );
}

/**
 * The run id is left out because it is found here and not given by the caller.
 */
export interface SignRunCurrentRunProps extends Omit<SignRunProps, 'runId'> {
  /** Called when there is no run to be signed. */
  onMissing: () => void;
}

export function SignRunCurrentRun({ onMissing, ...props }: SignRunCurrentRunProps): ReactElement {
  // The key ties the state to one run: if the current run changes, SignRun is mounted anew, and a
  // signature begun for the former run isn't carried over to the next.
  return (
    <CurrentRunToSign onMissing={onMissing}>
      {runId => <SignRun key={runId} runId={runId} {...props} />}
    </CurrentRunToSign>
  );
}
