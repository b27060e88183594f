/*
 * Lets the user pick one labware from a list with tabs and hands it to the caller on continuing.
 * The pick stays in local state until then, so going back drops it. The pipette's channels and the
 * open tab decide what is listed, while the pick itself outlives a change of tab.
 */
import { type ReactElement, useState } from 'react';
import { Tabs } from '#components/lists/Tabs.tsx';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getQuickTransferLabware, type LabwareTab } from '../model/labware-choices.ts';
import type { WizardScreenProps } from '../types.ts';
import { type Choice, ChoiceScreen } from './ChoiceScreen.tsx';

interface LabwareScreenProps<Labware> extends WizardScreenProps {
  title: string;
  /**
   * Read on the first render only, as the initial selection.
   */
  stored: Labware | undefined;
  /** Stands before all labware. */
  firstChoice?: Omit<Choice<Labware>, 'isSelected'>;
  /**
   * The caller must store the labware and move on itself; onNext isn't called here.
   */
  onContinue: (labware: Labware) => void;
}

/** Offers the labware that the pipette can use, by kind. */
export function LabwareScreen<Other extends 'source'>({
  title,
  stored,
  firstChoice,
  state,
  onBack,
  onContinue,
  exitButtonProps,
}: LabwareScreenProps<LabwareDefinition | Other>): ReactElement | null {
  const { t } = useTranslation('quick_transfer');
  const [openTab, setOpenTab] = useState<LabwareTab>('all');
  const [labware, setLabware] = useState(stored);
  // Must stay below the hooks, which React needs called in the same order on every render.
  if (!state.pipette) return null;

  const { channels } = state.pipette;
  const tabs: LabwareTab[] = [
    'all',
    'wellPlate',
    'reservoir',
    ...(channels === 1 ? ['tubeRack' as const] : []),
  ];
  // Undefined for 'source', so that no listed labware is marked; the first choice is compared by
  // its own value instead.
  const selectedName = typeof labware === 'object' ? labware.metadata.displayName : undefined;
  const choices = getQuickTransferLabware(channels, openTab).map(value => {
    const label = value.metadata.displayName;
    return { value, label, isSelected: label === selectedName };
  });
  return (
    <ChoiceScreen<LabwareDefinition | Other>
      title={title}
      choices={
        firstChoice && openTab === 'all'
          ? [{ ...firstChoice, isSelected: labware === firstChoice.value }, ...choices]
          : choices
      }
      onChoose={setLabware}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={labware && (() => onContinue(labware))}
    >
      <Tabs
        tabs={tabs.map(tab => ({
          text: t(tab),
          isActive: tab === openTab,
          onClick: () => setOpenTab(tab),
        }))}
      />
    </ChoiceScreen>
  );
}
