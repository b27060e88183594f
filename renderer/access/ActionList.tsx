/*
 * Turns the actions waiting for the user's note into a list of readable lines.
 * useDocumentedCommands gives the robot commands among them at the same positions, together with
 * the data their texts need. A position with a command is drawn by DocumentedCommandText; the
 * others get their text from getActionText, which translates named actions, module attachments and
 * pipette flows.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import type { CommandTextInput } from '#renderer/commands/text/command-text-data.ts';
import { useCommandTextString } from '#renderer/commands/text/useCommandTextString.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDocumentedCommands } from './useDocumentedCommands.ts';

type TranslateAction = Translate<'audit_log' | 'deck_configuration'>;

/** What is about to be done to the robot. */
export function ActionList({
  actionsToDocument,
}: {
  actionsToDocument: readonly DocumentedAction[];
}): ReactElement {
  const { t } = useTranslation(['audit_log', 'deck_configuration']);
  const { commands, ...context } = useDocumentedCommands(actionsToDocument);
  return (
    <ul>
      {actionsToDocument.map((action, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes, and may name an action twice
        <StyledText as="li" key={position} desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
          {commands[position] ? (
            <DocumentedCommandText {...context} command={commands[position]} robotType={QM3_ROBOT_TYPE} />
          ) : (
            getActionText(action, t)
          )}
        </StyledText>
      ))}
    </ul>
  );
}

/**
 * A component of its own, because a hook can't be called for just some of the rows in the loop
 * above.
 */
function DocumentedCommandText(props: CommandTextInput): string {
  return useCommandTextString(props).commandText;
}

function getActionText(action: DocumentedAction, t: TranslateAction): string {
  if (typeof action === 'string') return t(action);
  // Reached when no command was found for this position; the bare type, such as prepareToAspirate,
  // then serves as the text.
  if ('commandType' in action) return action.commandType;
  return action.type === 'attach_module'
    ? t('attach_module', { module: getModuleDisplayName(action.module.moduleModel) })
    : getPipetteFlowText(action, t);
}

const FLOW_TEXTS = { ATTACH: 'attach', DETACH: 'detach', CALIBRATE: 'calibrate' } as const;

function getPipetteFlowText(
  { flowType, pipette, pipetteInfo, mount, step }: Extract<DocumentedAction, { type: 'pipette_wizard_flow' }>,
  t: TranslateAction,
): string {
  // With ATTACH, the left mount and step end, the sentence is filled with the lower-cased word for
  // attach and the left mount, and the word for end is set before it. The pipette's display name
  // is used where pipetteInfo has one, otherwise the general name of its type.
  const isEnd = step === 'end';
  const flow = t(FLOW_TEXTS[flowType]);
  const pipetteType = t(pipette === '96-Channel' ? '96_channel' : 'single_channel_and_8_channel');
  const text = t('pipette_wizard_flow', {
    flowtype: isEnd ? flow.toLowerCase() : flow,
    pipette: pipetteInfo?.displayName ?? pipetteType,
    mount: t(mount === 'left' ? 'left_mount' : 'right_mount'),
  });
  return isEnd ? `${t('end')} ${text}` : text;
}
