/*
 * Puts a small icon beside commands that pause, wait or carry a message. The component gets a name
 * from the command's type and parameters through getIconName, and renders nothing when there is
 * none.
 */
import type { ReactElement } from 'react';
import { Icon, type IconName, type IconProps } from '#components/icons/Icon.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { CommandType, RunTimeCommand } from '#definitions/protocol/types.ts';

const COMMAND_ICON_BY_COMMAND_TYPE: { readonly [Type in CommandType]?: IconName } = {
  comment: 'comment',
  delay: 'pause-circle',
  pause: 'pause-circle',
  waitForDuration: 'pause-circle',
  waitForResume: 'pause-circle',
};

export interface CommandIconProps extends Omit<IconProps, 'name'> {
  command: RunTimeCommand;
}

/** Only commands that wait or say something have one. */
export function CommandIcon({
  command,
  size = '1rem',
  color = COLORS.black90,
  ...props
}: CommandIconProps): ReactElement | null {
  const name = getIconName(command);
  // The spread comes last, so a caller's flexShrink wins over the 0 set here.
  return name === undefined ? null : <Icon name={name} size={size} color={color} flexShrink={0} {...props} />;
}

function getIconName({ commandType, params }: RunTimeCommand): IconName | undefined {
  // The table goes by type alone, so the two types whose icon hangs on a parameter are decided
  // before it is read.
  if (commandType === 'moveLabware' && params.strategy === 'manualMoveWithPause') return 'pause-circle';
  if (commandType === 'custom' && params.legacyCommandType === 'command.COMMENT') return 'comment';
  return COMMAND_ICON_BY_COMMAND_TYPE[commandType];
}
