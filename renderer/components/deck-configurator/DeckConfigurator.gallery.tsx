/*
 * Shows the deck configurator in several situations, each with a made-up deck. `configure`
 * produces the decks by replacing single fixtures in the simplest configuration, and
 * `Configurator` supplies defaults, records clicks and prints the last one below the deck. The
 * stories then differ only in the props they pass.
 */
import { useState } from 'react';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { ZEVO_SIMPLEST_DECK_CONFIG } from '#definitions/deck-config/deck-configuration.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { DeckConfigurator, type DeckConfiguratorProps } from './DeckConfigurator.tsx';
import { FixtureOption } from './FixtureOption.tsx';

/**
 * Takes short names for the places: `cutoutA1` is looked up as `A1`, and a place without an entry
 * keeps its fixture. The result has the same places in the same order as the base, so a key that
 * matches none of them is ignored, and the compiler doesn't check the keys.
 */
function configure(fixtures: Record<string, string>): CutoutConfig[] {
  return ZEVO_SIMPLEST_DECK_CONFIG.map(({ cutoutId, cutoutFixtureId }) => ({
    cutoutId,
    cutoutFixtureId: fixtures[cutoutId.replace('cutout', '')] ?? cutoutFixtureId,
  }));
}

/**
 * Fills the deck with modules. The thermocycler takes two entries, its rear part in `A1` and its
 * front part in `B1`.
 */
const MODULES = configure({
  A1: 'thermocyclerModuleV2Rear',
  B1: 'thermocyclerModuleV2Front',
  C1: 'heaterShakerModuleV1',
  D1: 'temperatureModuleV2',
  C2: 'magneticBlockV1',
  A3: 'vacuumModuleV1',
  B3: 'absorbanceReaderV1',
  C3: 'zevoStackerModuleV1WithMagneticBlockV1',
  D3: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
});

/**
 * Names five places; the others stay as in the simplest configuration. This is the deck
 * `Configurator` shows unless a story passes another.
 */
const FIXTURES = configure({
  A1: 'trashBinAdapter',
  A3: 'trashBinAdapter',
  B3: 'stagingAreaRightSlot',
  C3: 'stagingAreaSlotWithMagneticBlockV1',
  D3: 'wasteChuteRightAdapterCovered',
});

/**
 * The props are spread last, so a story can replace the deck, the height or even the click
 * handlers; with its own handlers the line below would no longer change.
 */
function Configurator(props: Partial<DeckConfiguratorProps>) {
  // Takes whatever arguments the handler receives, joined by spaces after `add` or `remove`, so
  // the page shows exactly what a click reports. It starts empty and keeps only the latest click.
  const [lastClick, setLastClick] = useState('');
  return (
    <div>
      <DeckConfigurator
        deckConfig={FIXTURES}
        handleClickAdd={(...place) => setLastClick(`add ${place.join(' ')}`)}
        handleClickRemove={(...fixture) => setLastClick(`remove ${fixture.join(' ')}`)}
        height="400px"
        {...props}
      />
      <p>{lastClick}</p>
    </div>
  );
}

/**
 * An empty `editableCutoutIds` is what makes a deck read only here, while the editable story
 * leaves the prop out. The stories for placing a module pass `moduleModel`, once together with a
 * selected place that already holds that module.
 */
export default {
  title: 'Deck configurator',
  stories: {
    // The same component twice, with separate state, so a click on one deck doesn't change the
    // line under the other.
    Editable: () => (
      <LayoutBox flexWrap="wrap">
        <Configurator />
        <Configurator deckConfig={MODULES} />
      </LayoutBox>
    ),
    'Read only, with static tiles': () => (
      <LayoutBox flexWrap="wrap">
        <Configurator
          editableCutoutIds={[]}
          additionalStaticFixtures={[
            { location: 'cutoutB2', label: 'Tips' },
            { location: 'cutoutC2', label: 'Source' },
          ]}
        />
        <Configurator deckConfig={MODULES} editableCutoutIds={[]} />
      </LayoutBox>
    ),
    'Placing a module': () => (
      <LayoutBox flexWrap="wrap">
        <Configurator moduleModel="heaterShakerModuleV1" deckConfig={MODULES} selectedCutoutId="cutoutC1" />
        <Configurator moduleModel="thermocyclerModuleV2" />
        <Configurator moduleModel="zevoStackerModuleV1" deckConfig={configure({ C3: 'trashBinAdapter' })} />
      </LayoutBox>
    ),
    'What may be added': () => (
      <LayoutBox flexDirection="column" gap="0.5rem" width="35rem">
        <FixtureOption optionName="Trash bin" buttonText="Add" onClickHandler={() => {}} />
        <FixtureOption
          optionName="Waste chute"
          buttonText="Add"
          onClickHandler={() => {}}
          secondaryButtonText="Find out more"
        />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
