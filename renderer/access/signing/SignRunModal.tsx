/*
 * Shows the blocking dialog in which a finished run is signed. The login gate supplies the legal
 * name, the loading state and the write; the signature state sits on top of it and decides whether
 * a submit reaches that write. Success isn't read from the submit: the gate calls onSigned once
 * the run itself bears a signature. A second component looks up the current run first, for callers
 * that don't know its id.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useIsRobotConnectable } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CurrentRunToSign } from './CurrentRunToSign.tsx';
import { SignatureBox } from './SignatureBox.tsx';
import { useSignature } from './useSignature.ts';
import { useSignRunLoginGate } from './useSignRunLoginGate.ts';

export interface SignRunModalCurrentRunProps {
  robotName: string;
  documentationState: DocumentationState;
  onSigned: () => void;
  /** Also called when there is no run to be signed. */
  onClose: () => void;
}

/**
 * For callers that know the run; the base props are enough where the current run is meant.
 */
export interface SignRunModalProps extends SignRunModalCurrentRunProps {
  runId: string;
}

/** Has a finished run signed. It can be closed without that only while the robot is away. */
export function SignRunModal({
  runId,
  robotName,
  documentationState,
  onSigned,
  onClose,
}: SignRunModalProps): ReactElement {
  const { t } = useTranslation('access_control');
  // Decides whether the dialog can be closed: without an onClose the user has to sign or log out,
  // but a robot out of reach could accept neither a login nor a signature.
  const isConnectable = useIsRobotConnectable(robotName);
  // The gate has effects of its own: on mounting, it may open the login dialog before the user
  // touches anything here.
  const gate = useSignRunLoginGate({ runId, robotName, documentationState, onSigned });
  // Takes the gate whole, since the signature is dropped as soon as the gate isn't "done" or the
  // name changes.
  const { signature, isMissing, sign, submit } = useSignature(gate);

  return (
    <Modal
      title={t('sign_protocol_run')}
      zIndexOverlay={Z_INDEX_LAYERS.BLOCKING_MODALS}
      onClose={isConnectable ? undefined : onClose}
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular" marginBottom="1rem">
        {t('sign_protocol_run_description')}
      </StyledText>
      <SignatureBox
        prompt={t('click_to_sign')}
        signature={signature}
        name={gate.name}
        isMissing={isMissing}
        onSign={sign}
      />
      <LayoutBox justifyContent="space-between" alignItems="center" marginTop="1.5rem">
        <Btn type="button" textDecoration="underline" onClick={gate.logout}>
          <StyledText as="span" desktopStyle="bodyDefaultRegular">
            {t('log_out')}
          </StyledText>
        </Btn>
        <PrimaryButton
          type="button"
          display="flex"
          alignItems="center"
          gap="0.5rem"
          disabled={gate.isLoading}
          onClick={submit}
        >
          {gate.isLoading && <Icon name="qm-spinner" spin size="1rem" />}
          {t('submit')}
        </PrimaryButton>
      </LayoutBox>
    </Modal>
  );
}

export function SignRunModalCurrentRun(props: SignRunModalCurrentRunProps): ReactElement {
  // Renders nothing until a run id is known. The key mounts a fresh dialog when the current run
  // changes, so a signature set for one run can't be submitted for the next. The same onClose
  // serves a missing run and a closed dialog.
  return (
    <CurrentRunToSign onMissing={props.onClose}>
      {runId => <SignRunModal key={runId} runId={runId} {...props} />}
    </CurrentRunToSign>
  );
}
