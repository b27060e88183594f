/*
 * Shows one picture of a labware large and, if there are several, a row of small ones to choose
 * from. The drawing and the photos are put into one list, and a single index in the state selects
 * from it. Clicking a small picture sets the index, which changes both the large picture and the
 * pressed button.
 */
import { type ReactElement, useState } from 'react';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getLabwareImages } from '../labware-images.ts';
import { getLabwareViewBox } from '../labware-view.ts';
import styles from './LabwareDetails.module.css';

/** The drawing of a labware and its photos, one of them large. */
export function Gallery({ definition }: { definition: LabwareDefinition }): ReactElement {
  const { t } = useTranslation('labware_details');
  // An index into pictures, starting with the drawing at 0, so the drawing must stay first to be
  // what the user sees first.
  const [selected, setSelected] = useState(0);
  const { loadName } = definition.parameters;
  // The keys do double duty: they identify the list items here and, read back as picture.key, the
  // buttons below. Photo addresses therefore have to differ from one another.
  const pictures = [
    <RobotWorkSpace key="drawing" viewBox={getLabwareViewBox(definition)}>
      {() => <LabwareRender definition={definition} />}
    </RobotWorkSpace>,
    ...getLabwareImages(loadName).map(address => (
      // biome-ignore lint/a11y/noRedundantAlt: it tells the photos from the drawing
      <img key={address} src={address} alt={`Image of ${loadName}`} />
    )),
  ];
  // With no photos the list has length 1 and the row of buttons is left out. With two photos it
  // has three entries, whose labels count from 1 to 3 while the index runs from 0 to 2.
  return (
    <div>
      <div className={styles.large_picture}>{pictures[selected]}</div>
      {pictures.length > 1 && (
        <div className={styles.small_pictures}>
          {pictures.map((picture, index) => (
            <Btn
              key={picture.key}
              type="button"
              className={styles.small_picture}
              aria-label={t('picture_number', { number: index + 1, total: pictures.length })}
              aria-pressed={index === selected}
              onClick={() => setSelected(index)}
            >
              {picture}
            </Btn>
          ))}
        </div>
      )}
    </div>
  );
}
