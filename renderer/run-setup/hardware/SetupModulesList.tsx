/*
 * Turns the run's module requirements into rows, each with a picture, a location, a port and one
 * state or action. SetupModulesList joins the protocol's modules with the deck's compatibility
 * data, works out conflicts, and puts up to two banners above the rows. SetupModulesListItem then
 * picks the first state that applies, in the order conflict, missing module, stacker hardware,
 * calibration, connected. Each row keeps its own open and closed state for its two modals, while
 * whether the run has started comes from a shared hook and blocks homing and conflict resolving.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { FixturePicture } from '#components/scenes/pictures/FixturePicture.tsx';
import { ModulePicture } from '#components/scenes/pictures/ModulePicture.tsx';
import { MultipleModulesPicture } from '#components/scenes/pictures/ObjectPictures.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { createLogger } from '#core/helpers/logger.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useChainLiveCommands } from '#core/runs/command-hooks.ts';
import { MULTIPLE_MODULES_HELP_URL } from '#core/web-addresses.ts';
import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  MAGNETIC_BLOCK_TYPE,
  QM2_ROBOT_TYPE,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { getCutoutIdForSlot, getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import { type CutoutCompatibility, getCutoutD3ComboConflict } from '#definitions/deck-config/changes.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleSlotName } from '#definitions/modules/helpers.ts';
import { ModuleSetupModal } from '#renderer/devices/modules/ModuleSetupModal.tsx';
import { getStackerPrepareCommands } from '#renderer/devices/modules/module-preparation.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleRenderInfoForProtocol } from '../readiness/module-matching.ts';
import {
  useModuleRenderInfoForProtocolById,
  useUnmatchedModulesForProtocol,
} from '../readiness/useProtocolModules.ts';
import { CalibrateModuleButton } from './CalibrateModuleButton.tsx';
import { HardwareRow, HardwareState } from './HardwareRow.tsx';
import styles from './hardware.module.css';
import { LocationConflictModal } from './LocationConflictModal.tsx';

const log = createLogger('runs');

/**
 * The compatibility list is worked out by the caller and passed in. Here it serves just to find a
 * stacker that shares a D cutout, as the other conflicts arrive with the modules themselves.
 */
export interface SetupModulesListProps {
  robotName: string;
  runId: string;
  deckConfigCompatibility: readonly CutoutCompatibility[];
}

/** The modules that the protocol needs, and how they stand. */
export function SetupModulesList({
  robotName,
  runId,
  deckConfigCompatibility,
}: SetupModulesListProps): ReactElement {
  const modules = Object.values(useModuleRenderInfoForProtocolById(runId, true));
  // Both lists matter for the warning below: a missing module alone is told by its own row, and a
  // spare module alone is no problem. With both, the user may have plugged in the wrong one.
  const { missingModuleIds, remainingAttachedModules } = useUnmatchedModulesForProtocol(robotName, runId);
  // Any type other than QM2 counts as Zevo here, so a new robot type would get the conflict checks
  // and lose the help on multiple modules.
  const isZevo = useRobotType(robotName) !== QM2_ROBOT_TYPE;
  // Repeated models are found by comparing this list with a set of it. Two modules of one model
  // and one of another give 3 entries and a set of 2, and 2 < 3 shows the help on a QM2.
  const models = modules.map(({ moduleDef }) => moduleDef.model);
  const combination = getCutoutD3ComboConflict(deckConfigCompatibility);

  // Magnetic blocks are filtered out of the rows after the banners are decided, so they still
  // count in the list of models but get no row.
  return (
    <>
      {!isZevo && new Set(models).size < models.length && <MultipleModulesHelp />}
      {missingModuleIds.length > 0 && remainingAttachedModules.length > 0 && <UnMatchedModuleWarning />}
      {modules
        .filter(({ moduleDef }) => moduleDef.moduleType !== MAGNETIC_BLOCK_TYPE)
        .map(module => {
          // With a combination present, a stacker in D4 takes its conflict and its fixture from
          // the combination, while a stacker in C4 falls back to its own conflictedFixture. The
          // null check has to stay in this condition, because the props below read fields of the
          // combination on the strength of it.
          const isCombined =
            combination !== null &&
            module.moduleDef.moduleType === ZEVO_STACKER_MODULE_TYPE &&
            module.slotName.startsWith('D');
          // The key is the protocol's module id, so two modules of one model keep separate modal
          // state. A conflict is never passed on for a QM2, whatever conflictedFixture holds.
          return (
            <SetupModulesListItem
              key={module.moduleId}
              module={module}
              isConflict={
                isZevo && (isCombined ? combination.comboFixtureConflict : module.conflictedFixture !== null)
              }
              comboFixtureId={isCombined ? combination.comboFixtureId : undefined}
              robotName={robotName}
              runId={runId}
            />
          );
        })}
    </>
  );
}

interface SetupModulesListItemProps {
  module: ModuleRenderInfoForProtocol;
  /**
   * Takes precedence over the connection state: a module that is plugged in still shows the
   * conflict first.
   */
  isConflict: boolean;
  /** Where the module shares its place with the waste chute. */
  comboFixtureId?: string;
  robotName: string;
  runId: string;
}

/**
 * One row. The definition and slot come from the protocol, whereas the attached match is null
 * until a fitting module is found, so each use of it has to allow for null.
 */
function SetupModulesListItem({
  module: { moduleDef, slotName, attachedModuleMatch: attached },
  isConflict,
  comboFixtureId,
  robotName,
  runId,
}: SetupModulesListItemProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'deck_configuration']);
  const { parseModuleUSBPort } = useModuleUSBPort();
  // Hooks can't be called conditionally, so the commands are prepared for every module and stay an
  // empty list unless a stacker is attached. The button that sends them appears in the stacker
  // branch of renderState, where the list has been filled.
  const homeCommands =
    attached?.moduleType === ZEVO_STACKER_MODULE_TYPE ? getStackerPrepareCommands(attached) : [];
  const { chainLiveCommands, isCommandMutationLoading } = useChainLiveCommands(homeCommands, runId);
  const hasStarted = useRunHasStarted(runId);
  // The two flags are independent of the module's state. A change in the state shown by the row
  // doesn't close a modal that is already open.
  const [areInstructionsShown, setAreInstructionsShown] = useState(false);
  const [isResolving, setIsResolving] = useState(false);
  const robotType = useRobotType(robotName);
  const deck = getDeckDefFromRobotType(robotType);
  // May be null when the slot has no cutout. The conflict text is then shown without a button,
  // since the modal can't work without a cutout to change.
  const cutoutId = getCutoutIdForSlot(slotName, deck);
  // A stacker combined with the waste chute goes by the name of the joint fixture, and the picture
  // and its label follow suit, so that the row describes what must really stand on the deck.
  const name =
    comboFixtureId === undefined ? moduleDef.displayName : getFixtureDisplayName(t, comboFixtureId);
  const label = t('image_of', { name });

  // The promise isn't awaited by the click handler, so its rejection must be caught here or it
  // would go unhandled. Documented mutation errors are left out of the log, and all others are
  // written to it.
  function homeStacker(): void {
    chainLiveCommands(homeCommands, true).catch((error: unknown) => {
      if (!isDocumentedMutationError(error)) log.error('error homing stacker:', error);
    });
  }

  // The order of the checks is the priority of the messages. The null check must come before the
  // stacker and calibration checks, which read fields of the attached module.
  function renderState(): ReactElement {
    if (isConflict) {
      return (
        <>
          <HardwareState text={t('location_conflict')} />
          {cutoutId !== null && (
            <TertiaryButton disabled={hasStarted} onClick={() => setIsResolving(true)}>
              {t('resolve')}
            </TertiaryButton>
          )}
        </>
      );
    }
    if (attached === null) return <HardwareState text={t('module_not_connected')} />;
    if (attached.moduleType === ZEVO_STACKER_MODULE_TYPE) {
      const { platformState, latchState } = attached.data;
      // This check must precede the one for a missing shuttle. A platform that is 'missing' with
      // an open latch gets the homing button, and once the latch is 'closed' the same platform
      // gets the message about the shuttle.
      if (platformState === 'unknown' || platformState === 'retracted' || latchState !== 'closed') {
        return (
          <TertiaryButton disabled={hasStarted || isCommandMutationLoading} onClick={homeStacker}>
            {t('home_stacker')}
          </TertiaryButton>
        );
      }
      if (platformState === 'missing') return <HardwareState text={t('missing_shuttle')} />;
    }
    // Reached by a stacker too, once its platform and latch are in order; it is exempt by type and
    // so goes straight to connected. The cast widens the list, as includes would otherwise reject
    // other module types.
    const needsCalibration =
      robotType !== QM2_ROBOT_TYPE &&
      !([ABSORBANCE_READER_TYPE, ZEVO_STACKER_MODULE_TYPE, VACUUM_MODULE_TYPE] as string[]).includes(
        attached.moduleType,
      );
    // The loose comparison covers both a module without any offset and an offset without a date.
    // Either one asks for calibration.
    return needsCalibration && attached.moduleOffset?.last_modified == null ? (
      <CalibrateModuleButton module={attached} robotName={robotName} runId={runId} />
    ) : (
      <HardwareState isReady text={t('module_connected')} />
    );
  }

  // The setup instructions depend on the protocol's definition, so they can be read before the
  // module is plugged in. The conflict modal follows isResolving and not isConflict, so it stays
  // until it is closed even if the conflict disappears meanwhile.
  return (
    <HardwareRow
      picture={
        comboFixtureId === undefined ? (
          <ModulePicture model={moduleDef.model} label={label} />
        ) : (
          <FixturePicture fixture={comboFixtureId} label={label} />
        )
      }
      name={name}
      location={getModuleSlotName(moduleDef.moduleType, slotName)}
      port={attached && parseModuleUSBPort(attached)}
      instructions={
        ([HEATERSHAKER_MODULE_TYPE, ABSORBANCE_READER_TYPE] as string[]).includes(moduleDef.moduleType) && (
          <Btn type="button" className={linkTextClass('link')} onClick={() => setAreInstructionsShown(true)}>
            {t('view_setup_instructions')}
          </Btn>
        )
      }
    >
      {renderState()}
      {areInstructionsShown && (
        <ModuleSetupModal
          moduleDisplayName={moduleDef.displayName}
          moduleModel={moduleDef.model}
          close={() => setAreInstructionsShown(false)}
        />
      )}
      {isResolving && cutoutId !== null && (
        <LocationConflictModal
          cutoutId={cutoutId}
          robotName={robotName}
          deckDef={deck}
          requiredFixtureId={comboFixtureId}
          requiredModule={moduleDef.model}
          moduleSerialNumber={attached?.serialNumber}
          onCloseClick={() => setIsResolving(false)}
        />
      )}
    </HardwareRow>
  );
}

function UnMatchedModuleWarning(): ReactElement | null {
  const { t } = useTranslation('protocol_setup');
  // Kept in this component alone: if the mismatch goes away and comes back, the banner is mounted
  // afresh and shows again even after it was closed.
  const [isClosed, setIsClosed] = useState(false);
  if (isClosed) return null;
  return (
    <Banner type="warning" onCloseClick={() => setIsClosed(true)}>
      <div>
        <StyledText desktopStyle="bodyDefaultSemiBold" data-testid="UnMatchedModuleWarning_title">
          {t('extra_module_attached')}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" data-testid="UnMatchedModuleWarning_body">
          {t('module_mismatch_body')}.
        </StyledText>
      </div>
    </Banner>
  );
}

/** The older robot tells modules of one kind apart by their ports alone. */
function MultipleModulesHelp(): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // The banner's close button is relabelled as a link that opens the modal, so clicking it doesn't
  // dismiss the banner. The modal is rendered through a portal, outside the list's own place in
  // the page.
  return (
    <>
      <Banner
        type="informing"
        onCloseClick={() => setIsOpen(true)}
        closeButton={<span className={linkTextClass('link')}>{t('learn_more')}</span>}
      >
        <div>
          <StyledText desktopStyle="bodyDefaultSemiBold">{t('multiple_modules')}</StyledText>
          <StyledText desktopStyle="bodyDefaultRegular">{t('view_moam')}</StyledText>
        </div>
      </Banner>
      {isOpen &&
        createPortal(
          <Modal title={t('multiple_modules_modal')} width="44.75rem" onClose={close}>
            <div className={styles.rows}>
              <StyledText desktopStyle="bodyDefaultRegular">{t('multiple_modules_explanation')}</StyledText>
              <ExternalLink href={MULTIPLE_MODULES_HELP_URL}>{t('multiple_modules_learn_more')}</ExternalLink>
              <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
                {t('example')}
              </StyledText>
              <StyledText desktopStyle="bodyDefaultRegular">{t('multiple_modules_example')}</StyledText>
              <MultipleModulesPicture label="2 temperature modules plugged into the usb ports" />
            </div>
            <div className={styles.buttons}>
              <PrimaryButton onClick={close}>{formatText(t('shared:close'), 'capitalize')}</PrimaryButton>
            </div>
          </Modal>,
          getTopPortalEl(),
        )}
    </>
  );
}
