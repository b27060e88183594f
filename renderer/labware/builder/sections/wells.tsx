/*
 * Renders the builder sections about the wells: volume, shape and sides, bottom and depth,
 * spacing, and the offset of the first well from the edge. They read the shared form and bind
 * their inputs to it by field name. Nouns derived from the values let the same texts speak of
 * wells, tubes or tips. The diagrams come from lookup tables or small functions of the values, so
 * they change as soon as the user picks another shape or type.
 */
import type { ReactElement } from 'react';
import { readNumber } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { WELL_BOTTOM_SHAPE_OPTIONS, WELL_SHAPE_OPTIONS } from '../form/options.ts';
import { RadioField } from '../form/RadioField.tsx';
import { TextField } from '../form/TextField.tsx';
import { getWellNoun, getWellNouns, type LabwareFields } from '../model/fields.ts';
import { type Diagram, Measurement, SectionBody } from './SectionBody.tsx';

/**
 * The one section here without a diagram: Measurement gets no pictures at all.
 */
export function Volume(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  return (
    <SectionBody label={t('volume_heading')} fields={['wellVolume']}>
      <Measurement guide={<p>{t('volume_guide', getWellNouns(values, t))}</p>}>
        <TextField name="wellVolume" units="µL" />
      </Measurement>
    </SectionBody>
  );
}

/**
 * Keyed by the values of wellShape, so a new shape needs an entry here before it can be shown.
 */
const SHAPE_DIAGRAMS: Record<'circular' | 'rectangular', Diagram> = {
  circular: ['shape-circular', 'image_circular'],
  rectangular: ['shape-rectangular', 'image_rectangular'],
};

/**
 * Until a shape is chosen there is no diagram, yet the diameter is already asked for, because only
 * 'rectangular' switches to the two side lengths. SectionBody is told of both sets of fields,
 * whichever is on the page.
 */
export function WellShapeAndSides(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  // The noun is also part of the translation keys: 'tube' leads to shape_tube and shape_tube_use.
  // A tip has a heading of its own and no "use" text, so a further noun would need both keys.
  const noun = getWellNoun(values);
  const nouns = getWellNouns(values, t);
  return (
    <SectionBody
      label={noun === 'tip' ? t('shape_tip_heading') : t('shape_heading', nouns)}
      fields={['wellShape', 'wellDiameter', 'wellXDimension', 'wellYDimension']}
    >
      <Measurement
        guide={
          <>
            <p>{t.rich(`shape_${noun}`, { b: <strong /> })}</p>
            {noun !== 'tip' && <p>{t(`shape_${noun}_use`, nouns)}</p>}
          </>
        }
        pictures={values.wellShape ? [SHAPE_DIAGRAMS[values.wellShape]] : []}
      >
        <RadioField name="wellShape" options={WELL_SHAPE_OPTIONS} />
        {values.wellShape === 'rectangular' ? (
          <>
            <TextField name="wellXDimension" units="mm" />
            <TextField name="wellYDimension" units="mm" />
          </>
        ) : (
          <TextField name="wellDiameter" units="mm" />
        )}
      </Measurement>
    </SectionBody>
  );
}

/**
 * Diagrams by bottom shape for labware that is neither a reservoir nor a tube rack. The keys must
 * match those of TUBE_DEPTH_DIAGRAMS, as one index serves both tables.
 */
const DEPTH_DIAGRAMS: Record<'flat' | 'u' | 'v', Diagram> = {
  flat: ['depth-plate-flat', 'image_depth_flat'],
  u: ['depth-plate-round', 'image_depth_u'],
  v: ['depth-plate-v', 'image_depth_v'],
};

const TUBE_DEPTH_DIAGRAMS: Record<'flat' | 'u' | 'v', Diagram> = {
  flat: ['depth-reservoir-and-tubes-flat', 'image_tube_depth_flat'],
  u: ['depth-reservoir-and-tubes-round', 'image_tube_depth_u'],
  v: ['depth-reservoir-and-tubes-v', 'image_tube_depth_v'],
};

/**
 * Tip racks get their own heading and guide, without the nouns. The inputs are the same for each
 * type as far as this section goes.
 */
export function WellBottomAndDepth(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  const nouns = getWellNouns(values, t);
  const isTipRack = values.labwareType === 'tipRack';
  return (
    <SectionBody
      label={isTipRack ? t('depth_tip_heading') : t('depth_heading', nouns)}
      fields={['wellBottomShape', 'wellDepth']}
    >
      <Measurement
        guide={
          isTipRack ? (
            <p>{t('depth_tip')}</p>
          ) : (
            <>
              <p>{t.rich('depth_guide', { b: <strong /> }, nouns)}</p>
              <p>{t('depth_use', nouns)}</p>
            </>
          )
        }
        pictures={getDepthDiagrams(values)}
      >
        <RadioField name="wellBottomShape" options={WELL_BOTTOM_SHAPE_OPTIONS} />
        <TextField name="wellDepth" units="mm" />
      </Measurement>
    </SectionBody>
  );
}

/**
 * Gives a list so that it can be empty: with no bottom shape chosen there is nothing to draw,
 * except for a tip rack, whose length diagram does not depend on a shape.
 */
function getDepthDiagrams({ labwareType, wellBottomShape }: LabwareFields): Diagram[] {
  // This has to come before the lookup below, since null is not a key of either table.
  if (wellBottomShape === null) {
    return labwareType === 'tipRack' ? [['length-tip-rack', 'image_tip_length']] : [];
  }
  // Decided by the labware type alone. A reservoir with bottom 'v' gets
  // depth-reservoir-and-tubes-v, while an aluminum block with the same bottom gets depth-plate-v,
  // even if it holds tubes.
  const isDeep = labwareType === 'reservoir' || labwareType === 'tubeRack';
  return [(isDeep ? TUBE_DEPTH_DIAGRAMS : DEPTH_DIAGRAMS)[wellBottomShape]];
}

/**
 * Asks for the two distances in millimetres; getSpacingDiagram chooses the one picture that goes
 * with them.
 */
export function WellSpacing(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  const nouns = getWellNouns(values, t);
  return (
    <SectionBody label={t('spacing_heading', nouns)} fields={['gridSpacingX', 'gridSpacingY']}>
      <Measurement
        guide={
          <>
            <p>{t.rich('spacing_guide', { b: <strong /> }, nouns)}</p>
            <p>{t('spacing_use', nouns)}</p>
          </>
        }
        pictures={[getSpacingDiagram(values)]}
      >
        <TextField name="gridSpacingX" units="mm" />
        <TextField name="gridSpacingY" units="mm" />
      </Measurement>
    </SectionBody>
  );
}

/**
 * For a reservoir the number of rows decides and the well shape is ignored; for other types it is
 * the other way round. An unset shape counts as circular.
 */
function getSpacingDiagram({ labwareType, gridRows, wellShape }: LabwareFields): Diagram {
  // gridRows goes through readNumber first, and a missing number counts as 0. So 2 rows give the
  // multi-row diagram, while 1 row or no readable number gives the single-row one.
  if (labwareType === 'reservoir') {
    return (readNumber(gridRows) ?? 0) > 1
      ? ['spacing-reservoir-multi-row', 'image_spacing_rows']
      : ['spacing-reservoir', 'image_spacing_row'];
  }
  return wellShape === 'rectangular'
    ? ['spacing-well-rectangular', 'image_spacing_rectangular']
    : ['spacing-well-circular', 'image_spacing_circular'];
}

/**
 * The first of two pictures in the offset section, keyed by what getWellNoun gives; not used for
 * reservoirs.
 */
const OFFSET_GUIDE_DIAGRAMS: Record<'tip' | 'tube' | 'well', Diagram> = {
  tip: ['first-tip', 'image_grid_offset_tip'],
  tube: ['first-tube', 'image_grid_offset_tube'],
  well: ['first-well', 'image_grid_offset_well'],
};

/**
 * A reservoir gets one diagram. Other labware gets two: where the first well is, by noun, and how
 * to measure to it, by shape. Tubes in a rectangular shape, for example, show first-tube and then
 * offset-well-rectangular.
 */
export function GridOffset(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  const nouns = getWellNouns(values, t);
  const isReservoir = values.labwareType === 'reservoir';
  // This phrase is translated first and then inserted into offset_guide as a value, so the two
  // translations have to fit together as one sentence.
  const firstWell = isReservoir ? t('offset_first_reservoir') : t('offset_first_well', nouns);
  return (
    <SectionBody label={t('offset_heading')} fields={['gridOffsetX', 'gridOffsetY']}>
      <Measurement
        guide={
          <>
            <p>{t.rich('offset_guide', { b: <strong /> }, { firstWell })}</p>
            <p>{t('offset_use', nouns)}</p>
          </>
        }
        pictures={
          isReservoir
            ? [['offset-reservoir', 'image_offset_reservoir']]
            : [
                OFFSET_GUIDE_DIAGRAMS[getWellNoun(values)],
                values.wellShape === 'rectangular'
                  ? ['offset-well-rectangular', 'image_offset_rectangular']
                  : ['offset-well-circular', 'image_offset_circular'],
              ]
        }
      >
        <TextField name="gridOffsetX" units="mm" />
        <TextField name="gridOffsetY" units="mm" />
      </Measurement>
    </SectionBody>
  );
}
