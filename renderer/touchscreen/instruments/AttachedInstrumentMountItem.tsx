/*
 * Shows one mount with the instrument on it, and decides what a tap does. An occupied mount leads
 * to the instrument's page. An empty extension mount opens the attach wizard right away, while an
 * empty pipette mount first asks for the kind of pipette, and the wizard opens with that answer.
 */
import { type ReactElement, Suspense, useState } from 'react';
import { useNavigate } from 'react-router';
import { lazyPage } from '#core/frame/lazy-page.ts';
import { SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import type { ChoosePipetteProps } from '#renderer/wizards/pipette/ChoosePipette.tsx';
import type { PipetteKind } from '#renderer/wizards/pipette/pipette-steps.ts';
import type { WizardRequest } from './InstrumentWizard.tsx';
import { type AttachedInstrument, type InstrumentMount, useInstrumentName } from './instruments.ts';
import { LabeledMount } from './LabeledMount.tsx';

/**
 * Loaded when it is first rendered. The Suspense below has no fallback, so nothing shows in its
 * place until then.
 */
const ChoosePipette = lazyPage<'ChoosePipette', ChoosePipetteProps>(
  () => import('#renderer/wizards/pipette/ChoosePipette.tsx'),
  'ChoosePipette',
);

export interface AttachedInstrumentMountItemProps {
  mount: InstrumentMount;
  attachedInstrument: AttachedInstrument | null;
  openWizard: (request: WizardRequest) => void;
}

/** Leads to what is on the mount, or has something attached to it. */
export function AttachedInstrumentMountItem({
  mount,
  attachedInstrument,
  openWizard,
}: AttachedInstrumentMountItemProps): ReactElement {
  const navigate = useNavigate();
  const instrumentName = useInstrumentName(attachedInstrument);
  /** Null while the user isn't asked. */
  const [chosenKind, setChosenKind] = useState<PipetteKind | null>(null);

  function handleClick(): void {
    if (attachedInstrument !== null) void navigate(`/instruments/${mount}`);
    else if (mount === 'extension') openWizard({ flowType: 'ATTACH' });
    else setChosenKind(SINGLE_AND_8_CHANNEL_MOUNT);
  }
  return (
    <>
      <LabeledMount mount={mount} instrumentName={instrumentName} handleClick={handleClick} />
      {chosenKind !== null && mount !== 'extension' && (
        <Suspense>
          <ChoosePipette
            mount={mount}
            selectedPipette={chosenKind}
            setSelectedPipette={setChosenKind}
            exit={() => setChosenKind(null)}
            proceed={initialDocstate => {
              setChosenKind(null);
              // chosenKind is still the value of this render, so the reset just before doesn't
              // affect the request.
              openWizard({ flowType: 'ATTACH', mount, selectedPipette: chosenKind, initialDocstate });
            }}
          />
        </Suspense>
      )}
    </>
  );
}
