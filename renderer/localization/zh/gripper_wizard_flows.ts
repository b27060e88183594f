/*
 * Supplies the Chinese texts for attaching, detaching and recalibrating the gripper, from the
 * preparations through the screws and the calibration pin to the result. Texts with <block> or
 * <bold> tags are meant for the rich form of translate, the others work as plain strings.
 */
import type { gripper_wizard_flows as English } from '../en/gripper_wizard_flows.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * return_pin_error nests <bold> inside <block>; renderTags handles this by parsing the content of
 * each tag again. Its {{error}} is masked first, so a "<" in the error shows as a character. The
 * attaching and detaching introductions read the same here but keep separate keys, while the
 * recalibrating one says that the pin is stored on the gripper.
 */
export const gripper_wizard_flows: TranslationOf<typeof English> = {
  are_you_sure_exit: '您确定要在完成“{{flow}}”之前退出吗？',
  attach_gripper: '安装抓手',
  attached_gripper_and_screw_in:
    '将抓手靠在抓手安装支架上，对齐定位销。然后将其推到平贴，并用六角螺丝刀拧紧固定螺丝。',
  before_you_begin: '在您开始之前',
  calibrate_gripper: '校准抓手',
  calibration_pin_touching: '校准针会触碰板位 {{slot}}中的校准方块，以确定抓手的精确位置。',
  complete_calibration: '完成校准',
  continue: '继续',
  continue_calibration: '继续校准',
  detach_gripper: '卸下抓手',
  firmware_up_to_date: '抓手固件已是最新版本。',
  firmware_updating: '正在更新抓手固件...',
  gripper_recalibration: '抓手重新校准',
  gripper_successfully_attached: '抓手已安装',
  hold_gripper_and_loosen_screws:
    '扶住抓手，以免其掉落。用六角螺丝刀拧松固定螺丝，然后将抓手从安装支架上取下。',
  insert_pin_into_front_jaw: '将校准针插入前夹爪',
  insert_pin_into_rear_jaw: '将校准针插入后夹爪',
  move_gantry_to_front: '将龙门架移到前方',
  move_pin_from_front_to_rear_jaw: '从前夹爪取出校准针，插入后夹爪。磁铁会将其固定。',
  move_pin_from_rear_jaw_to_storage: '从后夹爪取出校准针，放回抓手上的存放位置。',
  move_pin_from_storage_to_front_jaw: '从抓手上的存放位置取出校准针，插入前夹爪。磁铁会将其固定。',
  progress_will_be_lost: '您的进度将会丢失',
  provided_with_robot_use_right_size: '随工作站提供。使用其他尺寸可能会损坏螺丝。',
  recalibrate_gripper: '重新校准抓手',
  remove_calibration_pin: '取下校准针',
  remove_labware_to_get_started_attaching:
    '<block>清空甲板，取下所有耗材：龙门架会在甲板上方移动。</block><block>准备好此处所示的工具。</block>',
  remove_labware_to_get_started_detaching:
    '<block>清空甲板，取下所有耗材：龙门架会在甲板上方移动。</block><block>准备好此处所示的工具。</block>',
  remove_labware_to_get_started_recalibrating:
    '<block>清空甲板，取下所有耗材：龙门架会在甲板上方移动。</block><block>校准针存放在抓手上。</block>',
  return_pin_error:
    '<block>退出前，请将校准针<bold>放回抓手上的存放位置</bold>。</block><block>{{error}}</block>',
  select_deck_slot: '选择甲板板位',
  stand_back_gripper_is_calibrating: '请离开，工作站正在校准抓手',
  try_again: '重试',
  unable_to_detect_gripper: '无法检测到抓手',
};
