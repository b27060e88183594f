/**
 * Builds the names shown for a run's files from its protocol name, its time and what else it
 * holds. Protocol, log and offsets come first in every result; images, output files and the CSV
 * parameter follow in that order where present. A kind has one entry at most, so translationKey is
 * unique within a result.
 */
export interface RunRecordContents {
  protocolName: string;
  runDateTime: string;
  hasImages: boolean;
  hasOutputFiles: boolean;
  /** Null for a run without such a parameter. */
  csvRtpFileName: string | null;
}

export interface RunRecordFileName {
  /** A text of "device_details". */
  translationKey:
    | 'file_name_protocol'
    | 'file_name_run_log'
    | 'file_name_labware_offsets'
    | 'file_name_images'
    | 'file_name_output_files'
    | 'file_name_runtime_parameters';
  value: string;
}

/** What the record of a run holds. */
export function getRunRecordFileNames({
  protocolName,
  runDateTime,
  hasImages,
  hasOutputFiles,
  csvRtpFileName,
}: RunRecordContents): RunRecordFileName[] {
  // Dots are removed before the extension is added: "My Protocol v1.2" becomes "My_Protocol_v12".
  const protocol = protocolName.replaceAll(' ', '_').replaceAll('.', '');
  // Windows allows no colons in file names, so 10:20:30 becomes 10_20_30.
  const run = `${protocol}_${runDateTime.replaceAll(':', '_')}`;
  const names: RunRecordFileName[] = [
    { translationKey: 'file_name_protocol', value: `${protocol}.py` },
    { translationKey: 'file_name_run_log', value: `${run}.json` },
    { translationKey: 'file_name_labware_offsets', value: `${run}_offsetdata.json` },
  ];
  if (hasImages) names.push({ translationKey: 'file_name_images', value: `${run}_images/` });
  if (hasOutputFiles) names.push({ translationKey: 'file_name_output_files', value: `${run}_output/` });
  if (csvRtpFileName !== null) {
    names.push({ translationKey: 'file_name_runtime_parameters', value: csvRtpFileName });
  }
  return names;
}
