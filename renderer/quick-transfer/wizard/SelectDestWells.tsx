/*
 * Has the user select destination wells and takes them only if their number goes with that of the
 * source wells. A selection that fits is dispatched; any other marks the screen as refused and
 * raises a toast, whose link opens a modal with more help. The mark goes away with the next edit.
 */
import { type ReactElement, useState } from 'react';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { NumberWellsSelectedErrorModal } from './NumberWellsSelectedErrorModal.tsx';
import { getSelectionUnits } from './selection-units.ts';
import { WellsScreen } from './WellsScreen.tsx';

/** Each source well needs a well of its own, or all take one, or all come from one. */
export function SelectDestWells(props: WizardScreenProps): ReactElement {
  const { t } = useTranslation(['quick_transfer', 'shared']);
  const { makeToast } = useToaster();
  const { state, dispatch } = props;
  const [isRefused, setIsRefused] = useState(false);
  const [isHelpShown, setIsHelpShown] = useState(false);
  const units = getSelectionUnits(state.pipette?.channels ?? 1);
  // For pipettes with several channels an entry stands for all wells reached at once, so 12 full
  // columns of a 96-well plate count as 12.
  const wellCount = state.sourceWells?.length ?? 0;

  function refuse(): void {
    setIsRefused(true);
    makeToast(
      t('number_wells_selected_error_message', { wellCount, selectionUnits: t(units.many) }),
      'error',
      {
        buttonText: formatText(t('shared:close'), 'capitalize'),
        disableTimeout: true,
        displayType: 'odd',
        linkText: t('learn_more'),
        // The toast has no timeout, so this link stays within reach until the toast is closed.
        onLinkClick: () => setIsHelpShown(true),
      },
    );
  }

  return (
    <>
      <WellsScreen
        {...props}
        title={t('select_dest_wells')}
        labware={state.destination === 'source' ? state.source : state.destination}
        storedWells={state.destinationWells}
        isRefused={isRefused}
        onEdit={() => setIsRefused(false)}
        onContinue={wells => {
          // With 8 source wells, 1 or 8 destination wells pass and 4 don't; with 1 source well the
          // number doesn't matter.
          const fits = wells.length === 1 || wellCount === 1 || wells.length === wellCount;
          if (fits) dispatch({ type: 'SET_DEST_WELLS', wells });
          else refuse();
          // Tells the wells screen whether the selection was taken. Stepping on is left to that
          // screen, which gets onNext with the other props.
          return fits;
        }}
      />
      {isHelpShown && (
        <NumberWellsSelectedErrorModal
          setShowNumberWellsSelectedErrorModal={setIsHelpShown}
          wellCount={wellCount}
          selectionUnit={t(units.one)}
          selectionUnits={t(units.many)}
        />
      )}
    </>
  );
}
