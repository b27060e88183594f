/*
 * Turns the grouped cutouts of a deck configuration into drawings, one group after another, with a
 * shared deck definition and three shared colors. `memo` compares props shallowly, so a redraw is
 * skipped only if the caller passes the same `groups` object again.
 */
import { Fragment, memo, type ReactElement } from 'react';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { FixtureGroups } from './fixture-groups.ts';
import { SingleSlotFixture } from './SingleSlotFixture.tsx';
import { StagingAreaFixture } from './StagingAreaFixture.tsx';
import { WasteChuteFixture, WasteChuteStagingAreaFixture } from './WasteChute.tsx';
import { ZevoTrash } from './ZevoTrash.tsx';

export interface FixtureColors {
  /**
   * Colors the slot bases and also the icon on a trash bin.
   */
  lightFill: string;
  /**
   * Colors the trash bin's background and the waste chute.
   */
  mediumFill: string;
  darkFill: string;
}

export interface DeckFixturesProps extends FixtureColors {
  groups: FixtureGroups;
  /**
   * Passed to the single slots alone; the slot beneath a trash bin keeps the default of its
   * component.
   */
  showExpansion: boolean;
}

/** What the deck configuration says of the newer deck. It seldom changes while a page shows a deck. */
export const DeckFixtures = memo(function DeckFixtures({
  groups,
  showExpansion,
  lightFill,
  mediumFill,
  darkFill,
}: DeckFixturesProps): ReactElement {
  const slot = {
    deckDefinition: qm3StandardDeck,
    fixtureBaseColor: lightFill,
    slotClipColor: darkFill,
  };
  // SVG paints later elements over earlier ones, so a trash bin follows the slot it stands on.
  // Stacker cutouts are drawn as staging areas from one merged list, in which a cutout present in
  // both groups would give a duplicate key.
  return (
    <>
      {groups.singleSlot.map(cutoutId => (
        <SingleSlotFixture key={cutoutId} cutoutId={cutoutId} {...slot} showExpansion={showExpansion} />
      ))}
      {[...groups.stagingArea, ...groups.stacker].map(cutoutId => (
        <StagingAreaFixture key={cutoutId} cutoutId={cutoutId} {...slot} />
      ))}
      {groups.trashBin.map(cutoutId => (
        <Fragment key={cutoutId}>
          <SingleSlotFixture cutoutId={cutoutId} {...slot} />
          <ZevoTrash
            robotType={QM3_ROBOT_TYPE}
            trashCutoutId={cutoutId}
            trashIconColor={lightFill}
            backgroundColor={mediumFill}
          />
        </Fragment>
      ))}
      {groups.wasteChute.map(cutoutId => (
        <WasteChuteFixture
          key={cutoutId}
          cutoutId={cutoutId}
          deckDefinition={qm3StandardDeck}
          fixtureBaseColor={lightFill}
          wasteChuteColor={mediumFill}
        />
      ))}
      {groups.wasteChuteWithStagingArea.map(cutoutId => (
        <WasteChuteStagingAreaFixture
          key={cutoutId}
          cutoutId={cutoutId}
          {...slot}
          wasteChuteColor={mediumFill}
        />
      ))}
    </>
  );
});
