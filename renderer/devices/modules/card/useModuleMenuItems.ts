/*
 * Builds the menu entries of a module from its type and its live status. Most entries are made by
 * small helpers that share one `isDisabled`: `command` sends a command at once, `target` opens the
 * slideout that asks for a value, `item` runs a given callback. Where a part can be active, one
 * place in the list holds either the entry that sets it or the one that switches it off, depending
 * on the reported status.
 */
import type { PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { type ModuleCommandType, toCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  useHeaterShakerLatchToggle,
  useModuleLiveCommand,
  useVacuumModuleCommands,
} from '../module-live-commands.ts';

export interface ModuleMenuHandlers {
  /** Opens what sets the module's target: with `true` that of a thermocycler's lid. */
  handleSlideoutClick: (isSecondary: boolean) => void;
  handleAboutClick: () => void;
  handleTestShakeClick: () => void;
  handleInstructionsClick: () => void;
}

interface ModuleMenuRules {
  /** The robot is at work with a run. */
  isDisabled: boolean;
  /** The module doesn't work with this robot. */
  isIncompatible: boolean;
}

/** All that a user can do with a module, by its kind and state. */
export function useModuleMenuItems(
  module: AttachedModule,
  {
    handleSlideoutClick,
    handleAboutClick,
    handleTestShakeClick,
    handleInstructionsClick,
  }: ModuleMenuHandlers,
  { isDisabled, isIncompatible }: ModuleMenuRules,
): PopupMenuEntry[] {
  const { t } = useTranslation(['device_details', 'heater_shaker']);
  const { sendModuleLiveCommand } = useModuleLiveCommand();
  const { toggleLatch, isLatchClosed } = useHeaterShakerLatchToggle(module);
  const { deactivateVacuum, openVent, closeVent } = useVacuumModuleCommands(module);

  // Takes `isDisabled` from the rules, so whatever is built on it is blocked while a run holds the
  // module. An entry that must follow another rule has to override the field or be written out by
  // hand.
  const item = (text: string, onClick: () => void): PopupMenuEntry => ({ text, onClick, isDisabled });
  // The promise is dropped with `void`, as a menu click has nobody to await it. The optional
  // prefix is handed on for logging.
  const command = (text: string, commandType: ModuleCommandType, logPrefix?: string) =>
    item(
      text,
      () => void sendModuleLiveCommand(module, toCommand(commandType, { moduleId: module.id }), logPrefix),
    );
  // `isSecondary` is true just for the thermocycler's lid; the block and the other kinds of module
  // use the default.
  const target = (text: string, isSecondary = false) => item(text, () => handleSlideoutClick(isSecondary));
  // Stays usable during a run, since it is blocked by incompatibility alone. The spread comes
  // first so that this `isDisabled` wins over the one from `item`.
  const about = { ...item(t('overflow_menu_about'), handleAboutClick), isDisabled: isIncompatible };
  // Has no `isDisabled`, so neither a run nor an incompatible module blocks the instructions.
  const instructions = { text: t('overflow_menu_setup_instructions'), onClick: handleInstructionsClick };

  switch (module.moduleType) {
    case 'thermocyclerModuleType': {
      // Lid heat, lid position and block are judged apart from each other. With a lid target of
      // 105, `lidStatus` 'closed' and `status` 'idle', the menu offers to deactivate the lid, open
      // the lid and set the block temperature. The loose `== null` below also takes undefined as
      // no target, but a target of 0 counts as set.
      const { lidTargetTemperature, lidStatus, status } = module.data;
      const lidLogPrefix = 'error setting thermocycler module status with command type';
      return [
        lidTargetTemperature == null
          ? target(t('overflow_menu_lid_temp'), true)
          : command(t('overflow_menu_deactivate_lid'), 'thermocycler/deactivateLid'),
        lidStatus === 'open'
          ? command(t('close_lid'), 'thermocycler/closeLid', lidLogPrefix)
          : command(t('open_lid'), 'thermocycler/openLid', lidLogPrefix),
        status === 'idle'
          ? target(t('overflow_menu_set_block_temp'))
          : command(t('overflow_menu_deactivate_block'), 'thermocycler/deactivateBlock'),
        about,
        instructions,
      ];
    }
    case 'temperatureModuleType':
      return [
        module.data.status === 'idle'
          ? target(t('overflow_menu_mod_temp'))
          : command(t('overflow_menu_deactivate_temp'), 'temperatureModule/deactivate'),
        about,
        instructions,
      ];
    case 'magneticModuleType':
      return [
        module.data.status === 'disengaged'
          ? target(t('overflow_menu_engage'))
          : command(t('overflow_menu_disengage'), 'magneticModule/disengage'),
        about,
      ];
    case 'heaterShakerModuleType': {
      // Any speed status but 'idle' counts as shaking, including speeding up or slowing down. The
      // latch entry is then disabled with a hint that says why, and the last entry turns from the
      // test shake into stopping the shaker.
      const isShaking = module.data.speedStatus !== 'idle';
      return [
        module.data.temperatureStatus === 'idle'
          ? target(t('heater_shaker:set_temperature'))
          : command(t('heater_shaker:deactivate_heater'), 'heaterShaker/deactivateHeater'),
        {
          text: t(isLatchClosed ? 'heater_shaker:open_labware_latch' : 'heater_shaker:close_labware_latch'),
          onClick: toggleLatch,
          isDisabled: isDisabled || isShaking,
          hint: isShaking ? t('heater_shaker:cannot_open_latch') : null,
        },
        about,
        { text: t('heater_shaker:show_attachment_instructions'), onClick: handleInstructionsClick },
        isShaking
          ? command(t('heater_shaker:deactivate_shaker'), 'heaterShaker/deactivateShaker')
          : item(t('heater_shaker:test_shake'), handleTestShakeClick),
      ];
    }
    case 'absorbanceReaderType':
      // Overrides the incompatibility rule, so this kind of module can always show its details.
      return [{ ...about, isDisabled: false }, instructions];
    case 'zevoStackerModuleType':
      return [
        command(
          t('overflow_menu_home_shuttle'),
          'unsafe/zevoStacker/prepareShuttle',
          'error homing zevo stacker shuttle',
        ),
        about,
        instructions,
      ];
    case 'vacuumModuleType':
      // Pump and vent are independent: the first entry follows `status`, the second `ventStatus`.
      // Any vent status other than 'closed' offers to close it.
      return [
        module.data.status === 'idle'
          ? target(t('overflow_menu_set_vacuum'))
          : item(t('overflow_menu_deactivate_vacuum'), deactivateVacuum),
        module.data.ventStatus === 'closed'
          ? item(t('overflow_menu_open_vent'), openVent)
          : item(t('overflow_menu_close_vent'), closeVent),
        about,
        instructions,
      ];
    // A kind without a case gets an empty list instead of an error.
    default:
      return [];
  }
}
