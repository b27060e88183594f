/*
 * Chooses what the user sees during a step that concerns a labware. As long as the check has no
 * initial position, the user is asked to place the labware; confirming makes the robot move there
 * and report a position, and that brings up the jog screen. Picking up a tip adds a third state,
 * the question whether the tip is on, while returning it needs just the placement. The texts come
 * from one shared hook, and a step whose labware has no loaded definition renders nothing.
 */
import type { ReactElement, ReactNode } from 'react';
import type { LegacyLabwareOffsetLocation } from '#contract/robot-api/runs.ts';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import {
  describeLegacyOffsetLocation,
  describeLegacyOffsetSlot,
} from '../../legacy-offsets/offset-views.tsx';
import type { LegacyPlacementStep } from '../legacy-lpc-steps.ts';
import type { LegacyCheck } from '../useLegacyCheck.ts';
import { JogToWell } from './JogToWell.tsx';
import { Question } from './messages.tsx';
import { PrepareSpace } from './PrepareSpace.tsx';

interface PlacementScreenProps {
  check: LegacyCheck;
  step: LegacyPlacementStep;
}

/** What the screens say of a labware and its place. */
function useStepTexts({ check: { analysis }, step: { definitionUri, location } }: PlacementScreenProps) {
  const { t } = useTranslation('labware_position_check');
  const definitions = getLoadedLabwareDefinitionsByUri(analysis.commands);
  // Falls back to the bare URI, which matters for an adapter: the screens give up when the
  // labware's own definition is missing, but not when the adapter's is.
  const getName = (uri: string) => {
    const definition = definitions[uri];
    return definition ? getLabwareDisplayName(definition) : uri;
  };
  const describe = (place: LegacyLabwareOffsetLocation) =>
    describeLegacyOffsetLocation(place, definitions, t);
  const bold = { bold: <strong /> };
  const place = describe(location);
  const labware = getName(definitionUri);
  // All wordings are prepared here and each screen takes its own. The sentence about an adapter
  // names it separately, so its location is described again with definitionUri removed; otherwise
  // place, which still includes the adapter, would be used.
  return {
    t,
    definition: definitions[definitionUri],
    place,
    slot: describeLegacyOffsetSlot(location, t),
    placeRack: t.rich('place_a_full_tip_rack_in_location', bold, { tip_rack: labware, location: place }),
    placeRackAgain: t.rich('place_previous_tip_rack_in_location', bold, {
      tip_rack: labware,
      location: place,
    }),
    placeLabware: location.definitionUri
      ? t.rich('place_labware_in_adapter_in_location', bold, {
          adapter: getName(location.definitionUri),
          labware,
          location: describe({ ...location, definitionUri: undefined }),
        })
      : t.rich('place_labware_in_location', bold, { labware, location: place }),
  };
}

export function CheckItem({ check, step }: PlacementScreenProps): ReactElement | null {
  const { t, definition, slot, placeRack, placeLabware } = useStepTexts({ check, step });
  // Has to stay below the hook call, because React needs the same hooks to run on each render.
  if (definition === undefined) return null;
  const isTipRack = definition.parameters.isTiprack;
  const words = { item: t(isTipRack ? 'tip_rack' : 'labware'), location: slot };
  // Tests for null, not for zero: a point is an object, so even 0, 0, 0 opens the jog screen.
  // Going back in the check clears the point and thereby returns the user to the placement. This
  // is also the one placement here that can be skipped.
  return check.initialPosition ? (
    <JogToWell
      check={check}
      step={step}
      header={t('check_item_in_location', words)}
      labwareDef={definition}
      initialPosition={check.initialPosition}
    />
  ) : (
    <PrepareSpace
      check={check}
      step={step}
      header={t('prepare_item_in_location', words)}
      instructions={[t('legacy_clear_all_slots'), isTipRack ? placeRack : placeLabware]}
      onSkip={check.skip}
      confirmPlacement={() => check.confirmPlacement(step)}
    />
  );
}

/** Measures the last tip rack, and takes a tip from it for all other labware. */
export function PickUpTip({ check, step }: PlacementScreenProps): ReactElement | null {
  const { t, definition, place, placeRack } = useStepTexts({ check, step });
  if (definition === undefined) return null;
  // Must come before the test of initialPosition. That point is still set after the pick-up, so in
  // the other order the jog screen would return and the question would never be seen.
  if (check.isTipUnconfirmed) return <TipConfirmation check={check} step={step} />;
  if (check.initialPosition) {
    return (
      <JogToWell
        check={check}
        step={step}
        header={t('pick_up_tip_from_rack_in_location', { location: place })}
        labwareDef={definition}
        initialPosition={check.initialPosition}
      />
    );
  }
  // No onSkip is passed below: the tip picked up here is needed for the labware that follows.
  const instructions: ReactNode[] = [t('legacy_clear_all_slots'), placeRack];
  // Index 1 is where the check arrives from its opening step. Only there, and only if the protocol
  // has modules, does the list start with placing them.
  const isFirst = check.stepIndex === 1 && check.analysis.modules.length > 0;
  return (
    <PrepareSpace
      check={check}
      step={step}
      header={t('prepare_item_in_location', { item: t('tip_rack'), location: place })}
      instructions={isFirst ? [t('place_modules'), ...instructions] : instructions}
      confirmPlacement={() => check.confirmPlacement(step)}
    />
  );
}

/**
 * Trying again drops the tip but keeps the initial position, so the user lands on the jog screen
 * and not at the placement. Answering yes retracts the pipette and goes to the next step.
 */
function TipConfirmation({ check, step }: PlacementScreenProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <Question
      header={t('did_pipette_pick_up_tip')}
      footer={
        <>
          <NeedHelpLink href={LABWARE_OFFSETS_HELP_URL} />
          <WizardButton look="secondary" text={t('try_again')} onClick={() => check.retryTip(step)} />
          <WizardButton text={t('yes')} onClick={() => check.confirmTip(step)} />
        </>
      }
    />
  );
}

/**
 * There is no jogging here: confirming makes the robot put the tip back with the offset found at
 * the pick-up, and then the check moves on.
 */
export function ReturnTip({ check, step }: PlacementScreenProps): ReactElement | null {
  const { t, definition, place, placeRackAgain } = useStepTexts({ check, step });
  if (definition === undefined) return null;
  return (
    <PrepareSpace
      check={check}
      step={step}
      header={t('return_tip_rack_to_location', { location: place })}
      instructions={[t('legacy_clear_all_slots'), placeRackAgain]}
      confirmPlacement={() => check.returnTip(step)}
    />
  );
}
