/*
 * Shows two pictures that help to place the probe: the labware from above with the pipette over
 * it, and a side view of the height to reach. Both read the selected labware of the current run
 * from the store, so the pipette name is the one thing the caller supplies.
 */
import type { ReactElement } from 'react';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { PipetteRender } from '#components/pipettes/PipetteRender.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { LevelPicture } from '#components/scenes/pictures/LevelPicture.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { selectIsSelectedLabwareTiprack, selectSelectedLabwareDef } from '../../selectors.ts';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './edit-offset.module.css';

/**
 * Keyed by well name, so A1 alone gets the blue stroke. The label highlighted below names the same
 * well and has to change along with it.
 */
const FIRST_WELL = { A1: COLORS.blue50 };

/** Where the probe belongs: from above, and from the side. */
export function LPCLabwareJogRender({ pipetteName }: { pipetteName: string }): ReactElement | null {
  const { runId } = useLPCWizard();
  const definition = useAppSelector(state => selectSelectedLabwareDef(state, runId));
  // Both drawings need the definition, so without one the side view is left out as well.
  if (definition === null) return null;
  return (
    <div className={styles.pictures}>
      <RobotWorkSpace viewBox="-10 -10 150 105" width="100%">
        {() => (
          <>
            <LabwareRender
              definition={definition}
              wellStroke={FIRST_WELL}
              wellLabelOption="SHOW_LABEL_OUTSIDE"
              highlightedWellLabels={{ wells: ['A1'] }}
              labwareStroke={COLORS.black90}
              wellLabelColor={COLORS.black90}
            />
            <PipetteRender labwareDef={definition} pipetteName={pipetteName} usingMetalProbe />
          </>
        )}
      </RobotWorkSpace>
      <LevelWithLabware />
    </div>
  );
}

/**
 * Reads the store itself instead of taking props. The caption about the top of the labware is left
 * out for a tip rack, where the tip is the reference.
 */
function LevelWithLabware(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId } = useLPCWizard();
  const isTiprack = useAppSelector(state => selectIsSelectedLabwareTiprack(state, runId));
  // One word picks both the text and the picture: a tip rack gives the key "level_with_tip" and
  // the picture "tip". Another value would need both.
  const item = isTiprack ? 'tip' : 'labware';
  return (
    <div className={styles.level}>
      <div role="img" aria-label={t(`level_with_${item}`)} className={styles.level_picture}>
        <LevelPicture at={item} />
      </div>
      {!isTiprack && (
        <StyledText desktopStyle="captionRegular" oddStyle="smallBodyTextRegular">
          {t('align_to_top_of_labware')}
        </StyledText>
      )}
    </div>
  );
}
