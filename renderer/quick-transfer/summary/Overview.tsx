/*
 * Lists the choices behind a transfer as rows of label and value. The rows are rebuilt from the
 * state on every render and can't be edited: a tap on any of them only brings up a hint to create
 * a new transfer instead. That hint goes through the toaster context.
 */
import type { ReactElement } from 'react';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getDestinationLabware } from '../model/destination-labware.ts';
import { getDisposalText } from '../model/disposal-text.ts';
import type { QuickTransferSummaryState } from '../types.ts';
import styles from './summary.module.css';

/**
 * The state holds a single volume; the transfer type decides which side it is told for. The
 * literal types let t check the keys.
 */
const VOLUME_LABELS = {
  transfer: 'volume_per_well',
  consolidate: 'aspirate_volume',
  distribute: 'dispense_volume',
} as const;

/**
 * The path is separate from the transfer type: a distribute transfer that goes well by well has
 * the path single and is told so.
 */
const PATH_TEXTS = { single: 'single', multiAspirate: 'consolidate', multiDispense: 'distribute' } as const;

/** What was chosen in the wizard. It can't be changed any more. */
export function Overview({ state }: { state: QuickTransferSummaryState }): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { makeSnackbar } = useToaster();
  const {
    pipette,
    tipRack,
    source,
    transferType,
    volume,
    path,
    changeTip,
    dropTipLocation,
    liquidClassName,
  } = state;
  // Labels also serve as React keys, so no two may read the same in any language. A drop location
  // that is a string means the tips go back to their rack; otherwise it is a place that
  // getDisposalText can name. A liquid class without a definition, such as 'none', falls back to
  // the text for none.
  const rows: [label: string, value: string][] = [
    [t('pipette'), pipette.displayName],
    [t('tip_rack'), tipRack.metadata.displayName],
    [t('source_labware'), source.metadata.displayName],
    [t('destination_labware'), getDestinationLabware(state).metadata.displayName],
    [t(VOLUME_LABELS[transferType]), `${volume}µL`],
    [t('pipette_path'), t(PATH_TEXTS[path])],
    [t('tip_change_frequency'), t(changeTip)],
    [
      t('tip_drop_location'),
      typeof dropTipLocation === 'string' ? t('tip_rack') : getDisposalText(dropTipLocation, t),
    ],
    [t('liquid_class'), getAllLiquidClassDefinitions()[liquidClassName]?.displayName ?? t('none')],
  ];
  return (
    <div className={styles.rows}>
      {rows.map(([label, value]) => (
        <ListItem
          key={label}
          type="default"
          justifyContent="space-between"
          gap="1.5rem"
          onClick={() => makeSnackbar(t('create_new_to_edit'))}
        >
          <StyledText oddStyle="level4HeaderSemiBold">{label}</StyledText>
          <StyledText oddStyle="level4HeaderRegular" textAlign="right">
            {value}
          </StyledText>
        </ListItem>
      ))}
    </div>
  );
}
