/*
 * Renders the builder sections about the labware as a whole: whether its wells are alike, its
 * footprint, its height and its grid of rows and columns. The sections take no props; they read
 * the shared form through useBuilderForm and name the fields they own. Each gives SectionBody a
 * heading and a field list, and those that measure something wrap their inputs in Measurement with
 * a guide text and a diagram. For the height, both text and diagram follow the labware type,
 * chosen by two helpers that must be kept in step.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useBuilderForm } from '../form/builder-form.ts';
import { HeightAlerts, XYDimensionAlerts } from '../form/notes.tsx';
import { YES_NO_OPTIONS } from '../form/options.ts';
import { RadioField } from '../form/RadioField.tsx';
import { TextField } from '../form/TextField.tsx';
import { getWellNouns, isTubeLike, type LabwareFields } from '../model/fields.ts';
import { type Diagram, Measurement, SectionBody } from './SectionBody.tsx';

/**
 * Asks two yes/no questions, but names only homogeneousWells to SectionBody. The wizard step for
 * this section lists the same single field, so hasLpcQuirk does not take part in deciding whether
 * the user can go on.
 */
export function Regularity(): ReactElement {
  const { t } = useTranslation('labware_builder');
  return (
    <SectionBody label={t('regularity_heading')} fields={['homogeneousWells']}>
      <RadioField name="homogeneousWells" options={YES_NO_OPTIONS} />
      <RadioField name="hasLpcQuirk" options={YES_NO_OPTIONS} />
    </SectionBody>
  );
}

/**
 * The diagram and both inputs are the same for every type; a tip rack only gets one more
 * paragraph, ahead of the common guide.
 */
export function Footprint(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { labwareType } = useBuilderForm().values;
  return (
    <SectionBody
      label={t('footprint_heading')}
      fields={['footprintXDimension', 'footprintYDimension']}
      notes={<XYDimensionAlerts />}
    >
      <Measurement
        guide={
          <>
            {labwareType === 'tipRack' && <p>{t.rich('footprint_adapter', { b: <strong /> })}</p>}
            <p>{t.rich('footprint_bottom', { b: <strong /> })}</p>
            <p>{t('footprint_use')}</p>
          </>
        }
        pictures={[['footprint', 'image_footprint']]}
      >
        <TextField name="footprintXDimension" units="mm" />
        <TextField name="footprintYDimension" units="mm" />
      </Measurement>
    </SectionBody>
  );
}

/**
 * labwareType is in the field list although it has no input here, while the matching wizard step
 * waits for labwareZDimension alone.
 */
export function Height(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  return (
    <SectionBody
      label={t('height_heading')}
      fields={['labwareType', 'labwareZDimension']}
      notes={<HeightAlerts />}
    >
      <Measurement
        guide={
          <>
            <HeightGuidingText />
            <p>{t('height_use')}</p>
          </>
        }
        pictures={[getHeightDiagram(values)]}
      >
        <TextField name="labwareZDimension" units="mm" />
      </Measurement>
    </SectionBody>
  );
}

/**
 * The order of the tests matters. Tip racks leave first, then whatever is neither tube rack nor
 * aluminum block takes the plate text, including a type not chosen yet. Past that point only two
 * types remain, so the single flag isRack is enough to pick both keys.
 */
function HeightGuidingText(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { labwareType } = useBuilderForm().values;
  if (labwareType === 'tipRack') return <p>{t.rich('height_tips', { b: <strong /> })}</p>;
  if (labwareType !== 'tubeRack' && labwareType !== 'aluminumBlock') return <p>{t('height_plate')}</p>;
  const isRack = labwareType === 'tubeRack';
  return (
    <>
      <p>{t(isRack ? 'height_tubes' : 'height_block')}</p>
      <p>{t.rich(isRack ? 'height_tubes_reference' : 'height_block_reference', { b: <strong /> })}</p>
    </>
  );
}

/**
 * Gives a picture name with the key of its caption. Only an aluminum block needs a second look, at
 * whether it holds something tube-like; for the other types the labware type settles it.
 */
function getHeightDiagram(values: LabwareFields): Diagram {
  if (values.labwareType === 'tubeRack') return ['height-tube-rack', 'image_height_tubes'];
  if (values.labwareType === 'aluminumBlock') {
    return isTubeLike(values)
      ? ['height-alum-block-tubes', 'image_height_block_tubes']
      : ['height-alum-block-plate', 'image_height_block_plate'];
  }
  // Tip racks, plates, reservoirs and an unset type share one caption key, and only the picture
  // differs for tip racks.
  const picture = values.labwareType === 'tipRack' ? 'height-tip-rack' : 'height-plate-and-reservoir';
  return [picture, 'image_height_plate'];
}

/**
 * getWellNouns supplies the words that the guide text fills in, so the same sentence serves
 * different kinds of labware. Each count is followed by the question whether its spacing is
 * regular.
 */
export function Grid(): ReactElement {
  const { t } = useTranslation('labware_builder');
  const { values } = useBuilderForm();
  return (
    <SectionBody
      label={t('grid_heading')}
      fields={['gridRows', 'gridColumns', 'regularRowSpacing', 'regularColumnSpacing']}
    >
      <Measurement
        guide={<p>{t('grid_guide', getWellNouns(values, t))}</p>}
        pictures={[['grid-rows-and-columns', 'image_grid']]}
      >
        <TextField name="gridRows" />
        <RadioField name="regularRowSpacing" options={YES_NO_OPTIONS} />
        <TextField name="gridColumns" />
        <RadioField name="regularColumnSpacing" options={YES_NO_OPTIONS} />
      </Measurement>
    </SectionBody>
  );
}
