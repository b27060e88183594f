/*
 * Gives a page the means to add a fixture to a cutout or to remove one, each ending in one
 * updateDeckConfiguration call with the deck before and after. Removing writes at once. Adding
 * first stores the place and the deck as it then was, which opens the modal, and the chosen option
 * is written from there. Polling goes on meanwhile: the list of unconfigured modules follows the
 * live deck, while the modal's deckConfig and the write keep to the stored one.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useUpdateDeckConfigurationMutation } from '#core/data/hardware-writes.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { updateDeckConfigForFixtureGroup } from '#definitions/deck-config/changes.ts';
import { type ConfiguratorOption, getSlotFixtureIdForCutout } from '#definitions/deck-config/placement.ts';
import { AddFixtureModal } from './AddFixtureModal.tsx';
import { type FreePlace, getDeckConfigWithOption } from './fixture-options.ts';
import { useIdentifyModule } from './useIdentifyModule.ts';

export const DECK_CONFIG_POLL_MS = 5000;

/**
 * A constant, since a literal [] as the default would be a new array at each render until the
 * first answer.
 */
const NOTHING: readonly CutoutConfig[] = [];

interface DeckConfigurationEditingTools {
  addFixtureToCutout: (cutoutId: string, addressableAreaId: string) => void;
  removeFixtureFromCutout: (cutoutId: string, cutoutFixtureId: string, addressableAreaId?: string) => void;
  /** To be shown by the page. */
  addFixtureModal: ReactElement | null;
}

/** Changes what the robot believes to stand in its deck, one click at a time. */
export function useDeckConfigurationEditingTools(isOnDevice: boolean): DeckConfigurationEditingTools {
  const { data: deckConfig = NOTHING } = useNotifyDeckConfigurationQuery({
    refetchInterval: DECK_CONFIG_POLL_MS,
  });
  const modules = useAttachedModules({ refetchInterval: DECK_CONFIG_POLL_MS });
  const { updateDeckConfiguration } = useUpdateDeckConfigurationMutation(useDocumentationState(), {
    onError: useFailureToast(),
  });
  const { identify, stopIdentifying } = useIdentifyModule();
  // Also says whether the modal is open: null means closed.
  const [place, setPlace] = useState<FreePlace | null>(null);
  /** When the user chose the place: what has come there since isn't theirs to replace. */
  const [seenDeck, setSeenDeck] = useState(NOTHING);

  // Called from the modal alone, which is drawn only while place is set; the assertion on place
  // rests on that.
  function add(option: ConfiguratorOption, module: AttachedModule | undefined): void {
    if (module) stopIdentifying(module);
    // Both sides start from seenDeck, so they differ by the user's choice alone. With the live
    // deck as from, a fixture that came while the modal was open would be in from but not in to,
    // and would look like one the user took out.
    updateDeckConfiguration({
      from: seenDeck,
      to: getDeckConfigWithOption(option, place!.cutoutId, seenDeck),
    });
    setPlace(null);
  }

  return {
    addFixtureToCutout: (cutoutId, addressableAreaId) => {
      // Without an entry for the cutout, as before the first answer, cutoutFixtureId is undefined.
      const current = deckConfig.find(entry => entry.cutoutId === cutoutId);
      setSeenDeck(deckConfig);
      setPlace({ cutoutId, addressableAreaId, cutoutFixtureId: current?.cutoutFixtureId });
    },
    removeFixtureFromCutout: (cutoutId, cutoutFixtureId, addressableAreaId) => {
      const remaining = getSlotFixtureIdForCutout(cutoutFixtureId, cutoutId, addressableAreaId);
      // No dialog lies between the click and this write, so the deck of the current render serves
      // for both sides.
      updateDeckConfiguration({
        from: deckConfig,
        to: updateDeckConfigForFixtureGroup(
          cutoutId,
          cutoutFixtureId,
          remaining,
          deckConfig,
          qm3StandardDeck,
        ),
      });
    },
    addFixtureModal:
      place &&
      createPortal(
        <AddFixtureModal
          isOnDevice={isOnDevice}
          place={place}
          deckConfig={seenDeck}
          unconfiguredModules={modules.filter(
            ({ serialNumber }) =>
              !deckConfig.some(entry => entry.quillmarkModuleSerialNumber === serialNumber),
          )}
          onAdd={add}
          onIdentify={identify}
          closeModal={() => setPlace(null)}
        />,
        getTopPortalEl(),
      ),
  };
}
