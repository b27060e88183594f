/*
 * Shows the deck with one labware drawn in its place, together with the instructions for putting
 * it there, and waits for the user to confirm. Nothing here keeps state or talks to the robot: the
 * picture is worked out on each render from the placement step and the protocol analysis, and the
 * buttons hand control back through the callbacks. The labware is drawn either in the module that
 * the step names or straight on the slot, on top of its adapter if the location has one.
 */
import type { ReactElement, ReactNode } from 'react';
import { BaseDeck } from '#components/deck/BaseDeck.tsx';
import { LABWARE_OFFSETS_HELP_URL } from '#core/web-addresses.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLoadedLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { UnorderedList } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import { NeedHelpLink } from '#renderer/wizards/frame/GenericWizardTile.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { getDeckLayerBlocklist } from '../../deck-map.ts';
import type { LegacyPlacementStep } from '../legacy-lpc-steps.ts';
import type { LegacyCheck } from '../useLegacyCheck.ts';
import { CheckTile } from './CheckTile.tsx';
import styles from './screens.module.css';

interface PrepareSpaceProps {
  check: LegacyCheck;
  step: LegacyPlacementStep;
  /**
   * Serves twice: as the tile's heading and as the accessible name of the deck picture.
   */
  header: string;
  instructions: ReactNode[];
  /** Without it the step can't be left out. */
  onSkip?: () => void;
  confirmPlacement: () => void;
}

/** The user puts one labware onto the deck. */
export function PrepareSpace({
  check: { analysis, robotType, deckConfig },
  step,
  header,
  instructions,
  onSkip,
  confirmPlacement,
}: PrepareSpaceProps): ReactElement {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  return (
    <CheckTile
      header={header}
      body={<UnorderedList items={instructions} />}
      picture={
        <div className={styles.deck}>
          <BaseDeck
            robotType={robotType}
            deckConfig={deckConfig}
            deckLayerBlocklist={getDeckLayerBlocklist(robotType)}
            {...placeOnDeck(step, analysis)}
            svgProps={{ role: 'img', 'aria-label': header }}
          />
        </div>
      }
      footer={
        <>
          <NeedHelpLink href={LABWARE_OFFSETS_HELP_URL} />
          {onSkip && <WizardButton look="secondary" text={t('skip')} onClick={onSkip} />}
          <WizardButton text={t('shared:confirm_placement')} onClick={confirmPlacement} />
        </>
      }
    />
  );
}

/**
 * Builds the part of the deck's props that depends on the step. All modules of the protocol are
 * drawn, but just the one whose id equals moduleId carries the labware.
 */
function placeOnDeck(
  { definitionUri, location, moduleId }: LegacyPlacementStep,
  { commands, modules }: CompletedProtocolAnalysis,
) {
  const definitions = getLoadedLabwareDefinitionsByUri(commands);
  // Order matters: the adapter comes first because the list runs from bottom to top. A URI without
  // a loaded definition drops out instead of breaking the picture.
  const stack = [location.definitionUri, definitionUri]
    .map(uri => definitions[uri ?? ''])
    .filter((definition): definition is LabwareDefinition => definition !== undefined);
  // The two lists exclude each other, so the labware isn't drawn twice. With a moduleId,
  // labwareOnDeck is empty; without one, an adapter and its labware become two entries with the
  // same slotName.
  return {
    modulesOnDeck: modules.map(({ id, model, location: moduleLocation }) => ({
      moduleModel: model,
      moduleLocation,
      innerProps: { lidMotorState: 'open' as const },
      nestedLabwareDefsBottomToTop: id === moduleId ? stack : [],
    })),
    labwareOnDeck: moduleId
      ? []
      : stack.map(definition => ({ definition, labwareLocation: { slotName: location.slotName } })),
  };
}
