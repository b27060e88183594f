/*
 * Draws the deck for one offset location, with the selected adapter and labware stacked at the
 * measured place. The stack goes to one of two props of BaseDeck: nested in the module that the
 * location names, or straight onto the slot if it names none.
 */
import type { ReactElement } from 'react';
import { BaseDeck } from '#components/deck/BaseDeck.tsx';
import { useAppSelector } from '#core/store/hooks.ts';
import type { OffsetLocationDetails } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { selectSelectedAdapterDef, selectSelectedLabwareDef } from '../../selectors.ts';
import styles from '../screens.module.css';
import { useLPCWizard } from '../wizard-context.ts';

/** The deck as it has to be, with nothing on it but what is measured. */
export function LPCDeck({ location }: { location: OffsetLocationDetails }): ReactElement {
  const { runId, analysis, deckConfig } = useLPCWizard();
  const labwareDef = useAppSelector(state => selectSelectedLabwareDef(state, runId));
  const adapterDef = useAppSelector(state => selectSelectedAdapterDef(state, runId));
  // Ordered from bottom to top, so the adapter has to come first. A null definition drops out.
  const stack = [adapterDef, labwareDef].filter(definition => definition !== null);
  const slotName = location.addressableAreaName;
  const moduleId = location.kind === 'default' ? undefined : location.closestBeneathModuleId;

  // Without a module beneath, a module in the measured slot is left out: for slot C2, one in C2
  // goes and one in D1 stays.
  const modules = analysis.modules.filter(
    module => moduleId !== undefined || module.location.slotName !== slotName,
  );
  return (
    <div className={styles.deck}>
      <BaseDeck
        robotType={QM3_ROBOT_TYPE}
        deckConfig={deckConfig}
        modulesOnDeck={modules.map(module => ({
          moduleModel: module.model,
          moduleLocation: module.location,
          nestedLabwareDefsBottomToTop: module.id === moduleId ? stack : [],
        }))}
        labwareOnDeck={
          moduleId === undefined
            ? stack.map(definition => ({ labwareLocation: { slotName }, definition }))
            : []
        }
      />
    </div>
  );
}
