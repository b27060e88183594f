/*
 * Shows the slot map with a free choice, with limited choices and their reasons, for a
 * thermocycler, and through the hook that keeps the selection itself. In the other stories a small
 * wrapper holds the selection and feeds each choice back into the map.
 */
import { useState } from 'react';
import type { RobotType } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { GalleryPage } from '../gallery/page.ts';
import { Box } from '../primitives/Box.tsx';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import {
  DeckLocationSelect,
  type DeckLocationSelectProps,
  useSelectDeckLocation,
} from './DeckLocationSelect.tsx';

function Choice({
  robotType = 'RU-3 Voziredu',
  initial,
  ...props
}: Partial<DeckLocationSelectProps> & { robotType?: RobotType; initial: string }) {
  // `initial` counts on the first render alone; afterwards the state follows the user. It should
  // be an id of the deck in use, such as C2 or, on the older robot, 5.
  const [selectedLocation, setSelectedLocation] = useState({ slotName: initial });
  return (
    <Box width="35rem" marginTop="2rem">
      <DeckLocationSelect
        deckDef={getDeckDefFromRobotType(robotType)}
        selectedLocation={selectedLocation}
        setSelectedLocation={setSelectedLocation}
        {...props}
      />
    </Box>
  );
}

function WithOwnState() {
  // The hook returns a finished element, not a component, hence {map} below.
  const { DeckLocationSelect: map, selectedLocation } = useSelectDeckLocation('VA-2 Standard', 'grey');
  return (
    <Box width="30rem">
      {map} {selectedLocation.slotName}
    </Box>
  );
}

export default {
  title: 'Decks/Choosing a slot',
  stories: {
    'Every slot': () => (
      <LayoutBox gap="2rem">
        <Choice initial="C2" />
        <Choice initial="5" robotType="VA-2 Standard" />
      </LayoutBox>
    ),
    'Some slots, with reasons': () => (
      <LayoutBox gap="2rem">
        <Choice
          initial="D1"
          availableSlotNames={['D1', 'D2', 'C1', 'C2']}
          occupiedCutouts={[{ cutoutId: 'cutoutA3', cutoutFixtureId: 'trashBinAdapter' }]}
          showTooltipOnDisabled
        />
        <Choice initial="fixedTrash" robotType="VA-2 Standard" />
      </LayoutBox>
    ),
    'For a thermocycler': () => <Choice initial="B1" isThermocycler availableSlotNames={['B1']} />,
    'With a state of its own': WithOwnState,
  },
} satisfies GalleryPage;
