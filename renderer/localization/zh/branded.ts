/*
 * Supplies the Chinese texts of the branded table, among them those that name the desktop app, the
 * robot, its gripper and its stacker. It is plain data: each key leads to one string, which may
 * hold {{placeholders}} for values and paired tags for elements. The values are filled in first,
 * and the tags are turned into elements only by the rich form of translate. The English table is
 * imported as a type alone, so it checks this one without being loaded by it.
 */
import type { branded as English } from '../en/branded.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * Keys, placeholder names and tag names are identifiers shared with the calling code and stay
 * untranslated; only the words around them may change. Placeholders are found by name, so they can
 * move to suit Chinese word order. In labware_offsets_conflict_description, "timestamp" is both:
 * {{timestamp}} takes the value, then the <timestamp> pair around it becomes the element passed
 * under that name. Texts in <block> pairs need the rich form, or the tags show on screen.
 * connect_via_usb_description_3 carries its step number "3." inside the text.
 */
export const branded: TranslationOf<typeof English> = {
  a_robot_software_update_is_available:
    '需要更新工作站软件，才能使用此版本的Quillmark App运行协议。<robotLink>转到工作站</robotLink>',
  about_zevo_gripper: '关于Zevo抓手',
  account_page_footer: '如需更改其他账户设置，请在电脑上打开Quillmark App。',
  alternative_security_types_description:
    'Quillmark App支持更多Wi-Fi安全类型。请通过USB将工作站连接到电脑，并在电脑上设置网络。',
  attach_a_pipette: '将移液器安装到您的Zevo',
  attach_a_pipette_for_quick_transfer: '请将移液器安装到您的Zevo，以创建快速移液。',
  calibration_block_description:
    '校准块是一种可放入甲板板位的工具，随工作站提供。如果找不到，请联系Quillmark技术支持。',
  calibration_on_quillmark_tips_is_important:
    '请使用此处列出的Quillmark吸头和吸头盒进行校准。工作站的准确性取决于它们的已知尺寸。',
  choose_what_data_to_share: '选择要与Quillmark共享的数据。',
  clear_images_on_desktop: '请在Quillmark App中删除图像，以释放工作站的存储空间。',
  close_stacker_doors_description: '请关闭所有Zevo外置堆栈的门。只要有一扇门打开，工作站就无法移动。',
  computer_in_app_is_controlling_robot: '一台装有Quillmark App的电脑正在控制此工作站。',
  confirm_terminate: '此操作会停止Quillmark App当前在此工作站上进行的活动。未保存的进度将会丢失。',
  connect_and_screw_in_gripper: '连接Zevo抓手并拧紧螺丝',
  connect_via_usb_description_3: '3. 在电脑上打开Quillmark App。',
  connection_description_usb: '直接连接到装有Quillmark App的电脑。',
  connection_lost_description: 'Quillmark App目前无法连接此工作站。请检查USB或网络连接。',
  contact_information: '如需帮助，请在Quillmark App中下载运行日志，并发送给Quillmark技术支持。',
  contact_support_for_connection_help: '如果以上方法均无效，请联系Quillmark技术支持。',
  deck_fixture_setup_modal_bottom_description:
    '有关每种固定装置的详细说明，请扫描二维码或访问Quillmark帮助中心。',
  delete_protocol_from_app: '请在此删除协议，修改后从Quillmark App重新发送。',
  delete_transfer_from_app: '请删除此移液，修改后重新创建。如果问题仍然存在，请联系Quillmark技术支持。',
  door_circuit_error_description:
    '工作站无法判断Zevo外置堆栈的门是否已关闭。请检查外置堆栈的线缆是否已插紧，然后重试。如果问题仍然存在，请联系Quillmark技术支持。',
  download_audit_logs_in_vqpynxwfz_nex: '在Quillmark App中下载审计日志',
  download_audit_logs_on_device_description:
    '必须先保存审计日志才能继续。请在电脑上打开Quillmark App进行下载，或将U盘插入工作站。',
  enter_this_key_into_the_app: '请在Quillmark App中输入此密钥，以连接到此工作站。',
  error_boundary_description:
    '请重新启动触摸屏以继续。如果再次出现此问题，请在Quillmark App中下载工作站日志，并发送给Quillmark技术支持。',
  estop_pressed_description:
    '首先，清理甲板上溅出的液体和障碍物。然后顺时针旋转急停按钮，将其释放。恢复Zevo运行时，请勿将手伸入Zevo：它可能会立即移动。',
  find_your_robot: '请在Quillmark App中找到您的工作站，以安装软件更新。',
  firmware_update_download_logs:
    '该硬件可能仍无法工作。请重新启动工作站，然后重试。如果更新再次失败，请在Quillmark App中下载工作站日志，并发送给Quillmark技术支持。',
  general_error_message:
    '如果再次出现此消息，请重新启动APP和工作站。如果仍无法解决，请联系Quillmark技术支持。',
  get_the_app: '获取VA-2 APP',
  gripper: 'Zevo抓手',
  gripper_still_attached: 'Zevo抓手仍处于安装状态',
  gripper_successfully_attached_and_calibrated: 'Zevo抓手已安装并校准',
  gripper_successfully_calibrated: 'Zevo抓手已校准',
  gripper_successfully_detached: 'Zevo抓手已卸下',
  help_us_improve_send_error_report: '帮助我们改进：请将错误报告发送至{{support_email}}。',
  if_issue_persists_call_support: '如果问题仍然存在，请联系Quillmark技术支持。',
  image_capture_window_title: 'Quillmark App：{{step}}，{{timestamp}}',
  ip_description_second: '请与网络管理员合作，为工作站分配固定IP地址。这样，Quillmark App总能找到它。',
  issue_persists_contact_support: '如果问题仍然存在，请联系Quillmark技术支持。',
  labware_offsets_conflict_description:
    '自此协议上次于<timestamp>{{timestamp}}</timestamp>运行以来，此工作站上的耗材偏移已发生变化。您想使用哪些偏移？',
  language_preference_description:
    'Quillmark App使用您的系统语言，除非您在此选择其他语言。您以后可以在APP设置中更改。',
  learn_uninstalling: '了解如何卸载Quillmark App',
  live_video_description_odd: '在Quillmark App中观看工作站的实时视频。',
  livestream_window_title: 'Quillmark App：{{robotName}}的实时视频',
  loosen_screws_and_detach: '拧松螺丝并卸下Zevo抓手',
  modal_instructions:
    '有关模块设置的分步说明，请参阅包装盒中的快速入门指南。您也可以在Quillmark帮助中心找到该指南。',
  module_calibration_failed: '模块校准失败。请重试。如果再次失败，请联系Quillmark技术支持。',
  module_calibration_get_started:
    '<block>清空甲板，取下所有耗材：龙门架会在甲板上方移动。</block><block>同时取下{{module}}上的所有耗材和盖子。校准适配器随模块提供，校准探头随Zevo提供。</block>',
  module_error_contact_support: '请关闭模块，再重新开启。如果再次出现错误，请联系Quillmark技术支持。',
  module_setup_failed:
    '<block>{{error}}</block><block>请退出并重新开始设置。如果再次失败，请联系Quillmark技术支持。</block>',
  network_setup_menu_description: '通过此连接，您可以从Quillmark App控制工作站并安装软件更新。',
  new_robot_instructions: '设置新的Zevo时，请按照其触摸屏上的说明操作。有关详细信息，请参阅快速入门指南。',
  oem_mode_description: '开启OEM模式，以移除触摸屏上所有提及Quillmark的内容。',
  previous_releases: '查看Quillmark App的早期版本',
  protocol_from_future_version:
    '协议{{name}}使用了更新版本的Quillmark软件才支持的硬件或模块。请将Quillmark App更新到最新版本，然后再运行此协议。',
  qm2_protocol_detected: '检测到VA-2协议',
  qm2_protocol_detected_description:
    '此版本的Quillmark App用于运行Zevo的协议。请使用单独的VA-2 APP运行此协议。',
  quillmark_cares_about_privacy: 'Quillmark重视您的隐私。我们仅收集匿名数据，用于改进产品。',
  quillmark_def: 'Quillmark定义',
  quillmark_labware_def: '此名称属于Quillmark耗材定义。请为您的耗材另取名称，然后重新导入。',
  quillmark_tip_rack_name: 'Quillmark',
  quillmark_tip_racks_recommended: '建议使用Quillmark吸头盒。无法保证使用其他吸头盒时的准确性。',
  quillmark_zevo_quickstart_guide: 'Quillmark Zevo快速入门指南',
  receive_alert: 'Quillmark App有可用更新时接收提醒。',
  require_logs_to_be_saved_in_app: '要求将日志保存到Quillmark App',
  restore_description:
    'Quillmark不建议恢复到早期版本，但您可以在下方找到以往的版本。安装早期版本前，请先卸载当前的APP。工作站必须运行相匹配的软件版本。',
  retrieve_labware_from_stacker_to: '从Zevo外置堆栈中取出{{primaryDefinitionDisplayName}}，放到{{slotName}}',
  robot_server_version_qm3_description: 'Zevo的软件包含工作站服务器和触摸屏界面。',
  run_failed_modal_description_desktop: '如需帮助，请下载运行日志并发送给Quillmark技术支持。',
  secure_labware_explanation_magnetic_module:
    '<block>Quillmark建议使用固定支架将耗材固定在磁力模块上，使磁铁降下时耗材保持不动。</block><block>每个模块均附带适用于标准孔板和深孔板的固定支架。</block>',
  secure_labware_explanation_thermocycler:
    '只要运行期间会关闭热盖，热循环仪上的耗材就必须用模块的锁扣固定，否则热盖打开时可能会带起孔板。',
  send_a_protocol_to_store: '请从Quillmark App发送协议以开始使用。',
  setup_instructions_description:
    '有关模块设置的分步说明，请参阅包装盒中的快速入门指南。您也可以打开下方链接或扫描二维码，访问Quillmark帮助中心的模块部分。',
  setup_wizard_create_service_account_description:
    '如果您被锁定，Quillmark技术支持会使用此账户为您提供帮助。请记下一次性密码，并妥善保管。',
  setup_wizard_service_pin_description: '请输入您从Quillmark收到的服务PIN码。',
  share_app_analytics: '与Quillmark共享APP分析数据',
  share_app_analytics_description: '自动发送匿名的诊断和使用数据，帮助Quillmark改进产品。',
  share_display_usage_description: '关于您如何使用Zevo触摸屏的数据。',
  share_logs_with_quillmark: '与Quillmark共享工作站日志',
  share_logs_with_quillmark_description:
    '自动发送匿名的工作站日志，帮助Quillmark改进产品。Quillmark使用这些日志解决工作站问题并发现错误。',
  show_labware_offset_snippets_description:
    '仅适用于在Quillmark App之外应用耗材偏移数据的用户。开启后，可在协议设置期间使用Jupyter Notebook和SSH代码片段。',
  something_seems_wrong: '您的移液器可能有问题。请退出设置，并联系Quillmark技术支持。',
  storage_limit_reached_description: '您的Zevo无法再存储更多快速移液。请先删除一个，再创建新的快速移液。',
  store_labware_from_slot_to_stacker: '将{{primaryDefinitionDisplayName}}从{{slotName}}存入Zevo外置堆栈',
  system_language_preferences_update_description: '要在Quillmark App中也使用该语言吗？',
  these_are_advanced_settings: '这些设置仅适用于高级用户。如果没有Quillmark技术支持的协助，请勿更改。',
  u2e_driver_description: 'VA-2使用此适配器通过USB连接到Quillmark App。',
  unexpected_error: '发生意外错误。请重试。如果再次发生，请重新启动APP，并联系Quillmark技术支持。',
  update_requires_restarting_app: '此更新会重新启动Quillmark App。',
  update_robot_software_description: '从此电脑上的文件安装软件，而不使用Quillmark App附带的版本。',
  update_robot_software_link: '打开Quillmark App下载页面',
  versions_sync: '了解如何使Quillmark App与工作站软件保持同步',
  view_latest_release_notes_at: '请访问{{url}}查看最新发布说明',
  vqpynxwfz_nex_successfully_updated: 'Quillmark App已更新。',
  vqpynxwfz_nex_update: 'Quillmark App更新',
  vqpynxwfz_nex_update_available: 'Quillmark App有可用更新',
  vqpynxwfz_nex_update_available_variation: 'Quillmark App有可用更新。',
  vqpynxwfz_nex_will_use_interpreter:
    '如果您选择一个文件夹，Quillmark App将使用其中的Python解释器，而不使用自带的解释器。',
  want_to_help_out: '想为Quillmark提供帮助吗？',
  welcome_title: '欢迎使用Quillmark Zevo！',
  why_use_lpc:
    '耗材位置检查可确保移液器移动到耗材中的正确位置。Quillmark建议对每个新协议或每种新耗材都进行此检查。',
  zevo_camera: 'Zevo摄像头',
  zevo_stacker_empty: '清空Zevo外置堆栈',
  zevo_stacker_empty_from_location: '清空{{stackerColumn}}的Zevo外置堆栈',
  zevo_stacker_fill: '装填Zevo外置堆栈',
  zevo_stacker_fill_with_quantity_and_labware:
    '向{{stackerColumn}}的Zevo外置堆栈装入{{quantity}} × {{labwareAndLidDisplayNames}}',
  zevo_stacker_retrieve: '从Zevo外置堆栈中取出耗材',
  zevo_stacker_set_stored_labware: '设置Zevo外置堆栈中存放的耗材',
  zevo_stacker_set_stored_labware_with_quantity_and_location:
    '将{{stackerColumn}}的Zevo外置堆栈设置为存放{{quantity}} × {{labwareAndLidDisplayNames}}',
  zevo_stacker_store: '将耗材存入Zevo外置堆栈',
};
