import type { ReactElement } from 'react';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getDestinationLabware } from '../model/destination-labware.ts';
import { isTrashBin } from '../model/disposals.ts';
import type { DropTipLocation, QuickTransferSummaryState } from '../types.ts';
import styles from './summary.module.css';

const VOLUME_LABELS = {
  transfer: 'volume_per_well',
  consolidate: 'aspirate_volume',
  distribute: 'dispense_volume',
} as const;

const PATH_TEXTS = { single: 'single', multiAspirate: 'consolidate', multiDispense: 'distribute' } as const;

/** What was chosen in the wizard. It can't be changed any more. */
export function Overview({ state }: { state: QuickTransferSummaryState }): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { makeSnackbar } = useToaster();
  const { pipette, tipRack, source, transferType, volume, path, changeTip, liquidClassName } = state;
  const rows: [label: string, value: string][] = [
    [t('pipette'), pipette.displayName],
    [t('tip_rack'), tipRack.metadata.displayName],
    [t('source_labware'), source.metadata.displayName],
    [t('destination_labware'), getDestinationLabware(state).metadata.displayName],
    [t(VOLUME_LABELS[transferType]), `${volume}µL`],
    [t('pipette_path'), t(PATH_TEXTS[path])],
    [t('tip_change_frequency'), t(changeTip)],
    [t('tip_drop_location'), describeDropTipLocation(state.dropTipLocation, t)],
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

function describeDropTipLocation(location: DropTipLocation, t: Translate<'quick_transfer'>): string {
  if (typeof location === 'string') return t('tip_rack');
  return t(isTrashBin(location) ? 'trashBin_location' : 'wasteChute_location', {
    slotName: getSlotNameFromCutoutId(location.cutoutId),
  });
}
