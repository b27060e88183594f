/*
 * Draws the row of one module and offers the one action that its status calls for. The status is
 * derived on each render from the attached module, the conflict and the calibration, so fresh data
 * moves the row on without any step here. renderStatus turns it into a chip, a text or a button;
 * the buttons either open one of two dialogs or call calibrate, which starts the wizard.
 */
import { type ReactElement, useState } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleSlotName } from '#definitions/modules/helpers.ts';
import { isModuleHot } from '#renderer/devices/modules/module-preparation.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LocationConflictModal } from '#renderer/run-setup/hardware/LocationConflictModal.tsx';
import type { RunCalibrationStatus } from '#renderer/run-setup/readiness/calibration-status.ts';
import type { MatchedModule } from '#renderer/run-setup/readiness/module-matching.ts';
import { openModuleWizardFlows } from '#renderer/wizards/module/open-module-wizard.tsx';
import { HardwareRow } from './HardwareRow.tsx';
import { HomeStackerWarningModal } from './HomeStackerWarningModal.tsx';
import { getModuleSetupStatus } from './module-status.ts';

export interface ModuleTableItemProps {
  module: MatchedModule;
  /** Of the instruments that measure modules. */
  calibrationStatus: RunCalibrationStatus;
  /** Where something else is configured. */
  conflictedCutoutId: string | null;
  /** The fixture that joins the module with the waste chute. */
  comboFixtureId: string | undefined;
  robotName: string;
  runId: string;
}

/**
 * The attached module is null when nothing plugged in matches the one that the protocol needs.
 */
export function ModuleTableItem({
  module: { moduleDef, slotName, attachedModuleMatch: attached },
  calibrationStatus,
  conflictedCutoutId,
  comboFixtureId,
  robotName,
  runId,
}: ModuleTableItemProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'module_wizard_flows', 'deck_configuration']);
  const { makeSnackbar } = useToaster();
  // One value for both dialogs, so they can't be open together. Each dialog also needs its data, a
  // conflicted cutout or an attached module, and vanishes if that goes away.
  const [dialog, setDialog] = useState<'conflict' | 'home' | null>(null);
  const status = getModuleSetupStatus(attached, conflictedCutoutId !== null, calibrationStatus);
  const close = () => setDialog(null);

  // Ends in a snackbar or in the wizard. The button that calls this appears only for an attached
  // module, and the null test lets the compiler rely on that in the later branches.
  function calibrate(): void {
    if (attached === null) makeSnackbar(t('attach_module'));
    else if (isModuleHot(attached)) makeSnackbar(t('module_wizard_flows:module_too_hot'));
    else openModuleWizardFlows({ robotName, attachedModule: attached, isLoadedInRun: true });
  }

  // There is no default case: with the declared return type, strict type checks reject a new
  // status that has no case here.
  function renderStatus(): ReactElement {
    switch (status) {
      case 'connected':
        return <Chip type="success" background={false} text={t('module_connected')} />;
      // The dialog for this needs no attached module, as a conflict is reported before the
      // connection is looked at.
      case 'locationConflict':
        return (
          <>
            <Chip
              type="warning"
              iconName="connection-status"
              background={false}
              text={t('location_conflict')}
            />
            <SmallButton
              buttonCategory="rounded"
              buttonText={t('resolve')}
              onClick={() => setDialog('conflict')}
            />
          </>
        );
      // Only a chip, for homing isn't offered until the platform is reported as something other
      // than missing.
      case 'shuttleMissing':
        return <Chip type="warning" iconName="qm-alert" background={false} text={t('missing_shuttle')} />;
      // The button sends no command itself; it opens the warning, and the user has to confirm
      // there.
      case 'needsHome':
        return (
          <SmallButton
            buttonCategory="rounded"
            buttonText={t('home_stacker')}
            onClick={() => setDialog('home')}
          />
        );
      case 'needsCalibration':
        return (
          <SmallButton
            buttonCategory="rounded"
            buttonText={formatText(t('calibrate'), 'capitalize')}
            onClick={calibrate}
          />
        );
      // Calibration is needed but can't begin yet, so the row says what comes first and has no
      // button.
      case 'calibrationBlocked': {
        // The reason can be read only after complete is known to be false. A missing pipette gives
        // the text about attaching one; any other reason gives the text about calibrating it.
        const needsPipette =
          !calibrationStatus.complete && calibrationStatus.reason === 'attach_pipette_failure_reason';
        return (
          <StyledText oddStyle="bodyTextSemiBold">
            {t(
              needsPipette
                ? 'calibration_required_attach_pipette_first'
                : 'calibration_required_calibrate_pipette_first',
            )}
          </StyledText>
        );
      }
      case 'disconnected':
        return (
          <Chip
            type="warning"
            iconName="connection-status"
            background={false}
            text={t('module_disconnected')}
          />
        );
    }
  }

  // When a combination fixture is given, the row bears that fixture's name in place of the
  // module's. Only the status 'connected' marks the row as ready; each other status still asks
  // something of the user.
  return (
    <HardwareRow
      name={comboFixtureId === undefined ? moduleDef.displayName : getFixtureDisplayName(t, comboFixtureId)}
      location={getModuleSlotName(moduleDef.moduleType, slotName)}
      isReady={status === 'connected'}
    >
      {renderStatus()}
      {dialog === 'conflict' && conflictedCutoutId !== null && (
        <LocationConflictModal
          cutoutId={conflictedCutoutId}
          robotName={robotName}
          deckDef={qm3StandardDeck}
          requiredModule={moduleDef.model}
          requiredFixtureId={comboFixtureId}
          moduleSerialNumber={attached?.serialNumber}
          onCloseClick={close}
        />
      )}
      {dialog === 'home' && attached !== null && (
        <HomeStackerWarningModal module={attached} runId={runId} onClose={close} />
      )}
    </HardwareRow>
  );
}
