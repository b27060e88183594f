/*
 * Supplies the Chinese texts for the list of labware definitions: importing, creating, deleting
 * and showing them in a folder, along with the messages for files or folders that can't be used.
 */
import type { labware_landing as English } from '../en/labware_landing.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * One key has hyphens and therefore needs quotes. Failures have separate texts because the
 * remedies differ: unable_to_store asks the user to check the folder, while
 * unable_to_store_disk_full names the full disk.
 */
export const labware_landing: TranslationOf<typeof English> = {
  api_name: 'API名称',
  'cannot-run-python-missing-labware': '在您重新导入此耗材之前，使用它的协议将无法运行。',
  category: '类别',
  choose_file_to_upload: '选择您电脑上的耗材定义文件（.json）。',
  create_new_def: '创建新的耗材定义',
  custom_def: '自定义定义',
  date_added: '添加日期',
  def_moved_to_trash: '该耗材定义文件将移至此电脑的回收站。您或许可以从那里恢复它。',
  delete: '删除',
  delete_this_labware: '删除此耗材？',
  duplicate_labware_def: '您已有名称和版本相同的耗材定义。请先将其删除，或修改新的定义。',
  error_importing_file: '无法导入{{filename}}。',
  folder_unreadable:
    '无法读取文件夹{{folder}}，因此缺少您自己的耗材。请连接该文件夹所在的驱动器，或在应用设置中选择其他文件夹。',
  import: '导入',
  import_custom_def: '导入自定义耗材定义',
  imported: '已导入{{filename}}',
  invalid_labware_def: '此文件不是有效的耗材定义。请检查该文件，或在耗材构建器中重新创建。',
  labware: '耗材',
  open_rackwright: '打开Rackwright',
  show_in_folder: '在文件夹中显示',
  unable_to_store: '无法保存耗材。请确认应用设置中指定的文件夹存在且可写入。',
  unable_to_store_disk_full: '无法保存耗材：磁盘已满。',
  unable_to_upload: '无法导入该文件。请确认您可以打开它，然后重试。',
  yes_delete_def: '是，删除定义',
};
