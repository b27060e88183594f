/*
 * Draws the robot, its mounts, the modules and the deck fixtures as rows of a label and an item.
 * The small functions inside the component choose what an item shows: the loading text, an
 * instrument, the word for empty, or a name. Module rows come from the load commands and fixture
 * rows from the cutout requirements, but the name of a module in D3 may depend on both lists.
 */
import type { ReactElement, ReactNode } from 'react';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getRobotTypeDisplayName } from '#core/robots/robot-model.ts';
import {
  MAGNETIC_BLOCK_TYPE,
  type ModuleType,
  QM3_ROBOT_TYPE,
  type RobotType,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { MAGNETIC_BLOCK_FIXTURES, ZEVO_STACKER_FIXTURES } from '#definitions/deck/constants.ts';
import type { CutoutRequirement } from '#definitions/deck/types.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleDisplayName, getModuleSlotName, getModuleType } from '#definitions/modules/helpers.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import type { LoadModuleCommand } from '#definitions/protocol/types.ts';
import { InstrumentContainer } from '#renderer/devices/InstrumentContainer.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getFixtureRows } from './fixture-rows.ts';
import styles from './RobotConfigurationDetails.module.css';

interface RobotConfigurationDetailsProps {
  /**
   * A pipette name that still has to be looked up with getPipetteNameSpecs before it can be shown.
   */
  leftMountPipetteName: string | null;
  rightMountPipetteName: string | null;
  /**
   * Shown as it is, with no lookup, so the caller has to pass a display name.
   */
  extensionInstrumentName: string | null;
  requiredModuleDetails: readonly LoadModuleCommand[];
  requiredFixtureDetails: readonly CutoutRequirement[];
  /**
   * Replaces the robot and the instruments with the loading text. Module and fixture rows are
   * still drawn from whatever their lists contain.
   */
  isLoading: boolean;
  robotType: RobotType | null;
}

export function RobotConfigurationDetails({
  leftMountPipetteName,
  rightMountPipetteName,
  extensionInstrumentName,
  requiredModuleDetails,
  requiredFixtureDetails,
  isLoading,
  robotType,
}: RobotConfigurationDetailsProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'shared', 'deck_configuration']);
  // A pipette with 96 channels takes up both mounts. Its row is then labelled for both and the
  // right mount has no row, whatever rightMountPipetteName says. Without specs for the left name
  // the comparison is false, and both rows appear.
  const hasBigPipette = getPipetteNameSpecs(leftMountPipetteName)?.channels === 96;
  // toSorted makes a copy, so the read-only list of the caller keeps its order. Slot names are
  // compared as text: C1 comes before D1, but 10 also comes before 2.
  const modules = requiredModuleDetails.toSorted((a, b) =>
    a.params.location.slotName.localeCompare(b.params.location.slotName),
  );

  const unlessLoading = (item: ReactElement) => (isLoading ? <Words>{t('shared:loading')}</Words> : item);
  // While loading, the loading text wins even over a known name. Otherwise null, undefined and an
  // empty name all give the word for empty.
  const instrument = (name: string | null | undefined) =>
    unlessLoading(
      name ? (
        <InstrumentContainer displayName={name} />
      ) : (
        <Words>{formatText(t('shared:empty'), 'capitalize')}</Words>
      ),
    );

  /** A stacker in D3 may share the cutout with another fixture, and then both have one name. */
  function getModuleName({ model, location }: LoadModuleCommand['params']): string {
    // Undefined when nothing is required in that cutout, and the module then keeps its own name.
    const fixtureId = requiredFixtureDetails.find(({ cutoutId }) => cutoutId === 'cutoutD3')?.cutoutFixtureId;
    // A stacker in D3 takes the fixture's name if that fixture is among ZEVO_STACKER_FIXTURES. The
    // same stacker in C3 fails this test and is named by its model.
    const isStackerInD3 = getModuleType(model) === ZEVO_STACKER_MODULE_TYPE && location.slotName === 'D3';
    return isStackerInD3 && fixtureId && ZEVO_STACKER_FIXTURES.includes(fixtureId)
      ? getFixtureDisplayName(t, fixtureId)
      : getModuleDisplayName(model);
  }

  // The extension mount has a row for QM3_ROBOT_TYPE only, so an unknown robot type gets none.
  // Magnetic blocks arrive as fixtures but are given a module type here, so that they carry an
  // icon like the modules; other fixtures have none.
  return (
    <div className={styles.rows}>
      <RobotConfigurationDetailsItem
        label={t('robot')}
        item={unlessLoading(<Words>{getRobotTypeDisplayName(robotType)}</Words>)}
      />
      <RobotConfigurationDetailsItem
        label={t(hasBigPipette ? 'left_and_right_mounts' : 'left_mount')}
        item={instrument(getPipetteNameSpecs(leftMountPipetteName)?.displayName)}
      />
      {!hasBigPipette && (
        <RobotConfigurationDetailsItem
          label={t('right_mount')}
          item={instrument(getPipetteNameSpecs(rightMountPipetteName)?.displayName)}
        />
      )}
      {robotType === QM3_ROBOT_TYPE && (
        <RobotConfigurationDetailsItem
          label={t('extension_mount')}
          item={instrument(extensionInstrumentName)}
        />
      )}
      {modules.map(({ id, params }) => {
        // Serves both the label and the icon. The label may differ from the raw slot name, while
        // the sorting above goes by the raw one.
        const moduleType = getModuleType(params.model);
        return (
          <RobotConfigurationDetailsItem
            key={id}
            label={t('slot', { slotName: getModuleSlotName(moduleType, params.location.slotName) })}
            item={<Words moduleType={moduleType}>{getModuleName(params)}</Words>}
          />
        );
      })}
      {getFixtureRows(requiredFixtureDetails).map(({ fixtureId, slotName }) => (
        <RobotConfigurationDetailsItem
          key={`${slotName} ${fixtureId}`}
          label={t('slot', { slotName })}
          item={
            <Words moduleType={MAGNETIC_BLOCK_FIXTURES.includes(fixtureId) ? MAGNETIC_BLOCK_TYPE : undefined}>
              {getFixtureDisplayName(t, fixtureId)}
            </Words>
          }
        />
      ))}
    </div>
  );
}

/**
 * One row. The label, already translated, is also part of the test id, so a changed text or
 * another language changes the id that tests have to look for.
 */
export function RobotConfigurationDetailsItem({
  label,
  item,
}: {
  label: string;
  item: ReactElement;
}): ReactElement {
  return (
    <div className={styles.row}>
      <StyledText as="h3" desktopStyle="bodyDefaultRegular" className={styles.label}>
        {label}
      </StyledText>
      <div className={styles.item} data-testid={`RobotConfigurationDetails_${label}`}>
        {item}
      </div>
    </div>
  );
}

/**
 * The plain text form of an item, with an icon in front only when a module type is given.
 */
function Words({ moduleType, children }: { moduleType?: ModuleType; children: ReactNode }): ReactElement {
  return (
    <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.words}>
      {moduleType && <ModuleIcon moduleType={moduleType} size="1rem" color={COLORS.grey60} />}
      {children}
    </StyledText>
  );
}
