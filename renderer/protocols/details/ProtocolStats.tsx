/*
 * Shows how often a protocol uses the gripper and each pipette, as rows with a name, an
 * explanation and a number. The counting is done by the helpers from protocol-statistics; here
 * their results are only joined with translated texts. The gripper row comes first and is drawn
 * even when its count is 0.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { countByPipette, countGripperMoves } from './protocol-statistics.ts';
import styles from './tab-contents.module.css';

/**
 * Each entry holds the command type to count and the translation keys for the name and the
 * description. The order sets the order of the rows, and as const keeps the literal types, which
 * would otherwise widen to string.
 */
const PIPETTE_STATS = [
  ['pickUpTip', 'pipette_pick_up_count', 'pipette_pick_up_count_description'],
  ['aspirate', 'pipette_aspirate_count', 'pipette_aspirate_count_description'],
  ['dispense', 'pipette_dispense_count', 'pipette_dispense_count_description'],
] as const;

export function ProtocolStats({
  analysis,
}: {
  analysis: ProtocolAnalysisOutput | null;
}): ReactElement | null {
  const { t } = useTranslation('protocol_details');
  if (analysis === null) return null;
  // Pipette rows are grouped by command first: if two pipettes are returned for each of the three
  // commands, six rows follow the gripper's. The key needs both parts because a pipette can recur
  // under several commands.
  return (
    <div className={styles.scrolling_column}>
      <StatRow
        displayName={t('gripper_pick_up_count')}
        description={t('gripper_pick_up_count_description')}
        datum={countGripperMoves(analysis)}
      />
      {PIPETTE_STATS.flatMap(([commandType, name, description]) =>
        countByPipette(analysis, commandType).map(({ pipetteId, pipette, count }) => (
          <StatRow
            key={`${commandType} ${pipetteId}`}
            displayName={t(name, { pipette })}
            description={t(description, { pipette })}
            datum={count}
          />
        )),
      )}
    </div>
  );
}

interface StatRowProps {
  displayName: string;
  description: string;
  datum: number;
}

/**
 * The digits 1A after the colour act as its alpha channel in CSS hex notation, 26 of 255 or about
 * a tenth. That requires blue50 to be a six-digit hex colour.
 */
export function StatRow({ displayName, description, datum }: StatRowProps): ReactElement {
  return (
    <div className={styles.stat}>
      <div>
        <StyledText desktopStyle="bodyDefaultSemiBold">{displayName}</StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
          {description}
        </StyledText>
      </div>
      <StyledText
        as="span"
        desktopStyle="bodyDefaultSemiBold"
        className={styles.stat_count}
        backgroundColor={`${COLORS.blue50}1A`}
      >
        {datum}
      </StyledText>
    </div>
  );
}
