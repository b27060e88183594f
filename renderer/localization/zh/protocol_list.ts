/*
 * Supplies the Chinese texts for the list of stored protocols: the state of their analysis,
 * sending them to a robot, setting up a run and deleting them.
 */
import type { protocol_list as English } from '../en/protocol_list.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * <analysisLink> and <errorLink> mark the words to click, so both reanalyze texts need the rich
 * form with elements of those names. Deletion has two texts: delete_protocol_message says it can't
 * be undone, while this_protocol_will_be_trashed says the file moves to the computer's recycle
 * bin.
 */
export const protocol_list: TranslationOf<typeof English> = {
  csv_file_required: '此协议需要CSV文件。请在设置运行时添加。',
  delete_protocol_message: '该协议及其运行记录将从此工作站中删除。此操作无法撤销。',
  delete_this_protocol: '删除此协议？',
  loading_data: '正在加载数据...',
  no_data: '无数据',
  peripherals: '外围设备',
  protocol_analysis_failure: '协议分析失败。',
  protocol_analysis_outdated: '此分析结果已过期。',
  protocol_deleted: '协议已删除',
  reanalyze_or_view_error:
    '<analysisLink>重新分析</analysisLink>协议，或<errorLink>查看错误详情</errorLink>。',
  reanalyze_to_view: '<analysisLink>重新分析</analysisLink>协议以查看其全部详细信息。',
  send_to_robot: '将协议发送到{{robot_display_name}}',
  send_to_robot_overflow: '发送到{{robot_display_name}}',
  show_in_folder: '在文件夹中显示',
  start_setup: '开始设置',
  tallyguard: 'Tallyguard',
  this_protocol_will_be_trashed: '该协议将移至此电脑的回收站。您或许可以从那里恢复它。',
  updated: '更新时间',
  yes_delete_this_protocol: '是，删除协议',
};
