/*
 * Lets the user put the module into a cutout and confirm it. A click on the deck computes a whole
 * new configuration with `placeModule` or `removeModule` and writes it to the robot; the selection
 * shown comes from `deckConfig`, not from local state. Confirming creates the maintenance run and
 * then proceeds, so the following steps find a run made for the confirmed place.
 */
import { type ReactElement, useState } from 'react';
import { DeckConfigurator } from '#components/deck-configurator/DeckConfigurator.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { useUpdateDeckConfigurationMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { VACUUM_MODULE_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { StepText } from '../../frame/step-parts.tsx';
import { getEditableCutouts, getModuleCutout, placeModule, removeModule } from '../module-placement.ts';
import { useModuleWizard } from '../useModuleWizardState.ts';

/** Where the module stands. The robot's maintenance run begins with it. */
export function SelectLocation({ isLoadedInRun }: { isLoadedInRun: boolean }): ReactElement {
  const { t } = useTranslation('module_wizard_flows');
  const { module, deckConfig, run, createRun, proceed, showError } = useModuleWizard();
  const { parseModuleUSBPort } = useModuleUSBPort();
  const showFailure = useFailureToast();
  // A failed write is shown as a toast and not through `showError`, so the user stays on this step
  // and can choose again.
  const { updateDeckConfiguration, isLoading } = useUpdateDeckConfigurationMutation(run.documentationState, {
    onSuccess: () => run.addActionToDocument('update_deck_configuration'),
    onError: showFailure,
  });
  const cutoutId = getModuleCutout(module, deckConfig);
  // These two types get the hint about pulsing lights, the others the alert and the sentence that
  // the location must be correct.
  const isFoundByLight = [ZEVO_STACKER_MODULE_TYPE, VACUUM_MODULE_TYPE].some(
    type => type === module.moduleType,
  );

  // A change is dropped while another is being written. It would be computed from the `deckConfig`
  // that the pending write is about to replace.
  function change(next: CutoutConfig[]): void {
    if (!isLoading) updateDeckConfiguration({ from: deckConfig, to: next });
  }

  const [isConfirming, setIsConfirming] = useState(false);
  /** On a slow network it takes a while. A second press would skip the next step. */
  async function confirm(): Promise<void> {
    // Set before the first `await`, so that the button is already disabled while the robot
    // answers.
    setIsConfirming(true);
    try {
      // `proceed` has to wait for this. If creating the run fails, the step stays current and the
      // error is shown.
      await createRun();
      proceed();
    } catch (error) {
      showError(error);
    }
    // Reached after success and failure alike, since the `catch` ends the error. Without it the
    // button would stay disabled after a failed attempt.
    setIsConfirming(false);
  }

  // With a module that is loaded in a run no cutout is editable, but its present place can still
  // be confirmed.
  return (
    <GenericWizardTile
      header={t('select_location')}
      bodyText={
        <>
          <StepText>
            <p>
              {t('select_the_slot', {
                module: getModuleDisplayName(module.moduleModel),
                port: parseModuleUSBPort(module),
              })}{' '}
              {!isFoundByLight && t('location_must_be_correct')}
            </p>
          </StepText>
          {isFoundByLight ? (
            <InlineNotification type="neutral" message={t('look_for_pulsing_lights')} />
          ) : (
            <InlineNotification type="alert" message={t('module_secured')} />
          )}
        </>
      }
      rightHandBody={
        <DeckConfigurator
          height="250px"
          deckConfig={deckConfig}
          moduleModel={module.moduleModel}
          selectedCutoutId={cutoutId}
          editableCutoutIds={isLoadedInRun ? [] : getEditableCutouts(module, deckConfig)}
          handleClickAdd={chosen => {
            // Choosing the cutout it already has writes nothing. A move from C1 to D3 is one
            // write, because `placeModule` frees the old place in the same list.
            if (chosen !== cutoutId) change(placeModule(module, chosen, deckConfig));
          }}
          handleClickRemove={() => change(removeModule(module, deckConfig))}
        />
      }
      proceed={() => void confirm()}
      proceedIsDisabled={cutoutId === undefined || isLoading || isConfirming}
      disableProceedReason={
        cutoutId === undefined ? 'Current deck configuration prevents module placement' : undefined
      }
      proceedButtonText={t('confirm_location')}
    />
  );
}
