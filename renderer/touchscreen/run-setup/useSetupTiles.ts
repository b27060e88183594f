/*
 * Turns the state of a run's setup into the list of tiles for its overview, each with texts, a
 * status and the screen it leads to. Hardware findings come in ready-made, while offsets,
 * confirmed steps and the camera choice are read from the store and the labware from the analysis.
 * Small inner functions choose the texts, and where several things are wrong the first matching
 * check decides. The hooks all run at the top, before any of this choosing.
 */
import { selectMissingSetupSteps, selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { CAMERA_SETUP_STEP_KEY, LABWARE_SETUP_STEP_KEY } from '#core/store/protocol-runs-slice.ts';
import { MAGNETIC_BLOCK_TYPE } from '#definitions/constants.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleDisplayName, getModuleType } from '#definitions/modules/helpers.ts';
import { getLabwareStackList } from '#definitions/protocol/stacks.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { hasCustomValues } from '#renderer/protocols/parameters/parameter-values.ts';
import { useStartingLabware } from '#renderer/run-setup/labware/starting-labware.ts';
import {
  selectAreOffsetsApplied,
  selectIsAnyDefaultOffsetMissing,
  selectMissingOffsetCount,
  selectTotalLocationOffsetCount,
} from '#renderer/run-setup/position-check/selectors.ts';
import { usesGripper } from '#renderer/run-setup/readiness/calibration-status.ts';
import type { ProtocolHardware } from '#renderer/run-setup/readiness/required-hardware.ts';
import type { ProtocolSetupStepProps } from '../shared/ProtocolSetupStep.tsx';
import type { SetupScreen } from './setup-screen.ts';
import type { SetupReadiness } from './useSetupReadiness.ts';

type TileTexts = Pick<ProtocolSetupStepProps, 'detail' | 'subDetail'>;

export interface SetupTile
  extends TileTexts,
    Pick<ProtocolSetupStepProps, 'title' | 'status' | 'disabled' | 'interactionDisabled'> {
  screen: SetupScreen;
}

/** The steps that prepare a run, and how each of them stands. */
export function useSetupTiles(
  runId: string,
  analysis: CompletedProtocolAnalysis,
  readiness: SetupReadiness,
): SetupTile[] {
  const { t } = useTranslation(['protocol_setup', 'deck_configuration']);
  const missingSteps = useAppSelector(state => selectMissingSetupSteps(state, runId));
  const isCameraEnabled = useAppSelector(state => selectRunCameraEnablement(state, runId).enabled);
  // Selectors in an object literal are still hooks; they run on each render in the order written
  // here and must not be made conditional.
  const offsets = {
    total: useAppSelector(state => selectTotalLocationOffsetCount(state, runId)),
    missing: useAppSelector(state => selectMissingOffsetCount(state, runId)),
    areApplied: useAppSelector(state => selectAreOffsetsApplied(state, runId)),
    isDefaultMissing: useAppSelector(state => selectIsAnyDefaultOffsetMissing(state, runId)),
  };
  const { stacks, offDeckItems } = useStartingLabware(analysis);

  const { incompleteCalibrations, missingHardware, missingModuleIds, requiredFixtureCount } = readiness;
  // The type guard narrows the result to the one variant asked for, which is why the fixture id
  // can be read further down without a cast.
  const getMissing = <Type extends ProtocolHardware['hardwareType']>(type: Type) =>
    missingHardware.filter(
      (item): item is Extract<ProtocolHardware, { hardwareType: Type }> => item.hardwareType === type,
    );
  // Two pipettes and a gripper make 3. At 0 the instruments tile is disabled.
  const instrumentCount = analysis.pipettes.length + (usesGripper(analysis) ? 1 : 0);
  // Magnetic blocks are left out, so two other modules and a block count as 2, and a protocol with
  // just a block counts as 0.
  const moduleCount = analysis.modules.filter(
    ({ model }) => getModuleType(model) !== MAGNETIC_BLOCK_TYPE,
  ).length;

  // A CSV file counts as custom whatever its value; for the rest, the parameter values decide.
  function getParametersText(): string {
    const parameters = analysis.runTimeParameters;
    if (parameters.length === 0) return t('no_parameters_specified');
    const isCustom = parameters.some(({ type }) => type === 'csv_file') || hasCustomValues(parameters);
    return t(isCustom ? 'custom_values' : 'default_values');
  }

  // What is missing comes before what isn't calibrated. One missing pipette and one missing
  // gripper give a single text with the count 2. Calibrations are looked at only when nothing is
  // missing, and while their count is unknown the tile has no detail.
  function getInstrumentsText(): string | null {
    const pipettes = getMissing('pipette').length;
    const grippers = getMissing('gripper').length;
    if (pipettes > 0 && grippers > 0) return t('missing_instruments', { count: pipettes + grippers });
    if (pipettes > 0) return t('missing_pipettes', { count: pipettes });
    if (grippers > 0) return t('missing_gripper');
    if (incompleteCalibrations === undefined) return null;
    return incompleteCalibrations === 0
      ? t('instruments_connected', { count: instrumentCount })
      : t('instrument_calibrations_missing', { count: incompleteCalibrations });
  }

  // The order of the checks is the order of urgency on the tile: a conflict, then fixtures and
  // modules missing together, then fixtures, modules, calibration, and last the counts of what is
  // connected. Only one problem is told at a time.
  function getHardwareTexts(): TileTexts {
    if (readiness.hasFixtureConflict) return { detail: t('location_conflict') };
    const fixtures = getMissing('fixture');
    if (fixtures.length > 0 && getMissing('module').length > 0) return { detail: t('hardware_missing') };
    if (fixtures.length > 1) return { detail: t('multiple_fixtures_missing', { count: fixtures.length }) };
    // At most one missing fixture is left at this point. The loose comparison covers both an empty
    // list and an entry without an id, and either way the checks go on to the modules.
    const fixtureId = fixtures[0]?.cutoutFixtureId;
    if (fixtureId != null) return { detail: `${t('missing')} ${getFixtureDisplayName(t, fixtureId)}` };
    if (missingModuleIds.length > 1) {
      return { detail: t('multiple_modules_missing_plural', { count: missingModuleIds.length }) };
    }
    // Looks up the single missing id to name its model. With no missing ids there is nothing to
    // match, and the next check takes over.
    const missingModule = analysis.modules.find(({ id }) => id === missingModuleIds[0]);
    if (missingModule) return { detail: `${t('missing')} ${getModuleDisplayName(missingModule.model)}` };
    if (!readiness.areModulesCalibrated) return { detail: t('action_needed') };

    const modulesText = moduleCount > 0 ? t('modules_connected', { count: moduleCount }) : undefined;
    // The modules text moves up when there are no fixtures to tell about. Two modules alone fill
    // the detail; with one fixture besides, the fixture count is the detail and the modules go
    // below it.
    if (requiredFixtureCount === 0) return { detail: modulesText ?? t('no_modules_used_in_this_protocol') };
    return { detail: t('fixtures_connected', { count: requiredFixtureCount }), subDetail: modulesText };
  }

  // Ready means that no offsets are needed or that they are applied. Otherwise the text tells
  // whether they just wait to be applied or some are missing: 3 missing give the text with a
  // number, 1 the text for a single offset. Without any needed offsets the tile can't be opened.
  function getOffsetsTile(): Pick<SetupTile, 'detail' | 'status' | 'interactionDisabled'> {
    if (offsets.total === 0) {
      return { detail: t('offsets_not_required'), status: 'ready', interactionDisabled: true };
    }
    if (offsets.areApplied) {
      return { detail: t('num_offsets_applied', { num: offsets.total }), status: 'ready' };
    }
    if (!offsets.isDefaultMissing) return { detail: t('offsets_not_applied'), status: 'not ready' };
    const detail =
      offsets.missing > 1 ? t('num_missing_offsets', { num: offsets.missing }) : t('one_missing_offset');
    return { detail, status: 'not ready' };
  }

  // Counts single labware, not stacks: a module with three plates on it adds 3, as the module has
  // no labware id.
  const onDeckCount = getLabwareStackList(stacks).flatMap(({ stack }) =>
    stack.filter(item => 'labwareId' in item),
  ).length;
  // Adds up quantities, not groups: groups of 3 and 1 make 4.
  const offDeckCount = offDeckItems.reduce((sum, { quantity }) => sum + quantity, 0);
  // Narrower than the readiness flag of the same name: instruments and offsets are left out, since
  // they have tiles of their own and shouldn't mark the deck hardware as not ready.
  const isHardwareReady =
    missingModuleIds.length === 0 &&
    readiness.areModulesCalibrated &&
    !readiness.hasFixtureConflict &&
    getMissing('fixture').length === 0;

  // The labware and camera tiles turn 'general', not 'not ready', while their steps are still
  // open. The instruments tile counts an unknown number of calibrations as not ready. Each tile's
  // screen has to be one of the setup screens, as that is where a tap leads.
  return [
    {
      title: t('parameters'),
      detail: getParametersText(),
      status: 'ready',
      interactionDisabled: analysis.runTimeParameters.length === 0,
      screen: 'view only parameters',
    },
    {
      title: formatText(t('instruments'), 'capitalize'),
      detail: getInstrumentsText(),
      status: incompleteCalibrations === 0 ? 'ready' : 'not ready',
      disabled: instrumentCount === 0,
      screen: 'instruments',
    },
    {
      title: t('deck_hardware'),
      ...getHardwareTexts(),
      status: isHardwareReady ? 'ready' : 'not ready',
      interactionDisabled: moduleCount === 0 && requiredFixtureCount === 0,
      screen: 'modules',
    },
    { title: t('labware_offsets'), ...getOffsetsTile(), screen: 'offsets' },
    {
      title: t('labware_liquids_setup_step_title'),
      detail: onDeckCount > 0 ? t('on-deck_labware', { count: onDeckCount }) : null,
      subDetail: offDeckCount > 0 ? t('additional_labware', { count: offDeckCount }) : null,
      status: missingSteps.includes(LABWARE_SETUP_STEP_KEY) ? 'general' : 'ready',
      disabled: onDeckCount + offDeckCount === 0,
      screen: 'labware',
    },
    {
      title: t('camera_setup_step_title'),
      detail: formatText(t(isCameraEnabled ? 'enabled' : 'disabled'), 'capitalize'),
      status: missingSteps.includes(CAMERA_SETUP_STEP_KEY) ? 'general' : 'ready',
      screen: 'camera',
    },
  ];
}
