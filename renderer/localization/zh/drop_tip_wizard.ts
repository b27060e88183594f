/*
 * Supplies the Chinese texts for removing tips from a pipette: choosing whether to blow out liquid
 * first, picking a place, positioning the pipette, and the messages for progress, success and
 * failure. The strings are plain data, with placeholders for the mount and the slot and with tags
 * for the parts that become elements.
 */
import type { drop_tip_wizard as English } from '../en/drop_tip_wizard.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * The slot choices come in pairs that differ in the verb: the plain key says 选择 (choose), the one
 * ending in _odd says 点按 (tap). A change to the rest of one text belongs in both. Their two
 * <block> parts become two separate elements when drawn with rich. In liquid_damages_this_pipette
 * the <mount> tag wraps the {{mount}} value, so the caller supplies both a value and an element
 * named mount.
 */
export const drop_tip_wizard: TranslationOf<typeof English> = {
  before_you_begin_do_you_want_to_blowout: '丢弃吸头前，要保留其中的液体吗？',
  begin_removal: '开始取下',
  blowout: '吹出',
  blowout_complete: '吹出已完成',
  blowout_liquid: '吹出液体',
  cant_safely_drop_tips: '无法安全地丢弃吸头',
  choose_blowout_location: '选择吹出位置',
  choose_deck_location: '选择甲板板位',
  choose_drop_tip_location: '选择丢弃吸头的位置',
  close_door_and_try_again: '请关闭工作站前门，然后重试。',
  confirm_blowout_location: '移液器是否位于要排出液体的位置？',
  confirm_drop_tip_location: '移液器是否位于要丢弃吸头的位置？',
  confirm_removal_and_home: '确认取下并归位',
  continue: '继续',
  door_is_open: '工作站前门已打开',
  drop_tip_complete: '吸头已丢弃',
  drop_tip_failed: '无法丢弃吸头。',
  drop_tips: '丢弃吸头',
  exit: '退出',
  exit_and_home_pipette: '退出并将移液器归位',
  fixed_trash_in_12: '板位 12的固定垃圾桶',
  getting_ready: '正在准备...',
  liquid_damages_this_pipette:
    '如果吸头中有液体，将<mount>{{mount}}</mount>移液器归位可能会损坏移液器。请先取下所有吸头，再使用移液器。',
  move_to_slot: '移动到板位',
  no_proceed_to_drop_tip: '否，继续丢弃吸头',
  position_and_blowout: '请确保吸头位于要排出液体的位置上方。使用控制按钮移动移液器。',
  position_and_drop_tip: '请确保吸头位于要丢弃吸头的位置上方。使用控制按钮移动移液器。',
  position_the_pipette: '定位移液器',
  remove_any_attached_tips: '取下所有已装上的吸头',
  remove_the_tips_manually: '请手动取下吸头，然后将龙门架归位。装有吸头时归位可能会吸入液体并损坏移液器。',
  select_blowout_slot:
    '<block>选择要吹出液体的板位。</block><block>工作站会将移液器移动到此板位中央的上方。</block>',
  select_blowout_slot_odd:
    '<block>点按要吹出液体的板位。</block><block>工作站会将移液器移动到此板位中央的上方。</block>',
  select_drop_tip_slot:
    '<block>选择要丢弃吸头的板位。</block><block>工作站会将移液器移动到此板位中央的上方。</block>',
  select_drop_tip_slot_odd:
    '<block>点按要丢弃吸头的板位。</block><block>工作站会将移液器移动到此板位中央的上方。</block>',
  skip_and_home_pipette: '跳过并将移液器归位',
  stand_back_blowing_out: '请离开，工作站正在吹出液体',
  stand_back_dropping_tips: '请离开，工作站正在丢弃吸头',
  stand_back_robot_in_motion: '请离开，工作站在运动',
  trash_bin_in_slot: '{{slot}}的垃圾桶',
  try_again: '重试',
  waste_chute_in_slot: '{{slot}}的垃圾滑槽',
  where_to_blowout: '您想在哪里吹出液体？',
  where_to_drop_tips: '您想在哪里丢弃吸头？',
  yes_blow_out_liquid: '是，先吹出液体',
};
