/*
 * Shows the deck labels in the gallery, in two stories. One lines up slot and icon labels in
 * several sizes; the other puts label sets around a sample item, selected, zoomed and stacked. A
 * small helper draws the item and shifts the set down by the height of its labels, which each
 * example states by hand.
 */
import type { ReactElement } from 'react';
import type { GalleryPage } from '../gallery/page.ts';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import { RobotWorkSpace } from '../space/RobotWorkSpace.tsx';
import { DeckLabelSet, type DeckLabelSetProps } from './DeckLabelSet.tsx';
import { RobotInfoLabel } from './RobotInfoLabel.tsx';

/** The grey box stands for the labware that the labels belong to. */
function LabelledItem({
  labelsHeight,
  ...setProps
}: Pick<DeckLabelSetProps, 'deckLabels' | 'showModuleIcon'> & { labelsHeight: number }): ReactElement {
  // The box stands at the origin. A set is placed by the lower corner of labels and item together,
  // so y is minus the labels' height: 28 gives -28, and the outline falls on the box. The view
  // reaches down to -60, which leaves room for the tallest set here, 54.
  return (
    <RobotWorkSpace viewBox="-10 -60 150 170" width="15rem">
      {() => (
        <>
          <rect width="128" height="86" fill="#dedede" />
          <DeckLabelSet {...setProps} x={0} y={-labelsHeight} width={128} height={86} />
        </>
      )}
    </RobotWorkSpace>
  );
}

/**
 * Changing the number, zoom or style of the labels in an example calls for a new labelsHeight, or
 * the outline no longer meets the box. The satisfies clause checks the page's shape without
 * widening its type.
 */
export default {
  title: 'Deck labels',
  stories: {
    'Slots and icons': () => (
      <LayoutBox gap="1rem" alignItems="center">
        <RobotInfoLabel deckLabel="C1" />
        <RobotInfoLabel deckLabel="C1" highlight />
        <RobotInfoLabel deckLabel="A1+B1" size="large" />
        <RobotInfoLabel deckLabel="D3" size="extraLarge" />
        <RobotInfoLabel iconName="stacked" />
        <RobotInfoLabel iconName="qm-heater-shaker" highlight />
        <RobotInfoLabel iconName="qm-thermocycler" size="large" />
      </LayoutBox>
    ),
    'Around an item': () => (
      <LayoutBox gap="1rem">
        <LabelledItem
          labelsHeight={28}
          deckLabels={[{ text: 'Aspirate', isSelected: true, isZoomed: false }]}
        />
        <LabelledItem
          showModuleIcon
          labelsHeight={13}
          deckLabels={[
            {
              text: 'Sample',
              isSelected: false,
              isZoomed: true,
              moduleModel: 'temperatureModuleV2',
              labelBorderRadius: '4px',
            },
          ]}
        />
        <LabelledItem
          labelsHeight={54}
          deckLabels={[
            { text: 'Lysate', isSelected: false, isZoomed: false },
            { text: 'Wash buffer', isSelected: true, isZoomed: false },
          ]}
        />
      </LayoutBox>
    ),
  },
} satisfies GalleryPage;
