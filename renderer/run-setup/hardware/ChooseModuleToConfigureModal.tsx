/*
 * Lets the user pick which attached module of the required model goes into a slot, and leaves the
 * change of the deck to the caller. Attached modules are polled and compared with the deck
 * configuration by serial number, so one that is already placed isn't offered. With none left to
 * offer, a waiting dialog takes over until polling finds one. A magnetic block skips that dialog,
 * since it is offered without a serial number.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { FixtureOption } from '#components/deck-configurator/FixtureOption.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useCloseCurrentRun } from '#core/runs/useCloseCurrentRun.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { MAGNETIC_BLOCK_V1, type ModuleModel, ZEVO_STACKER_MODULE_V1 } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { ODDFixtureOption } from '#renderer/devices/deck-configuration/ODDFixtureOption.tsx';
import { useIdentifyModule } from '#renderer/devices/deck-configuration/useIdentifyModule.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { HARDWARE_POLL_MS } from '../readiness/useProtocolModules.ts';
import { DeckDialog } from './DeckDialog.tsx';
import styles from './hardware.module.css';

export interface ChooseModuleToConfigureModalProps {
  /** Gets no serial number for a magnetic block. */
  handleConfigureModule: (serialNumber?: string) => void;
  onCloseClick: () => void;
  requiredModuleModel: ModuleModel;
  robotName: string;
  /**
   * For the texts only. It can name two slots at once, as "A1 + B1" for a thermocycler.
   */
  displaySlotName: string;
}

/** Which of the attached modules stands in the place that the protocol names. */
export function ChooseModuleToConfigureModal({
  handleConfigureModule,
  onCloseClick,
  requiredModuleModel,
  robotName,
  displaySlotName,
}: ChooseModuleToConfigureModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared']);
  const { parseModuleUSBPort } = useModuleUSBPort();
  const { identify, stopIdentifying } = useIdentifyModule();
  // Until the configuration has loaded, the empty default makes each attached module of the model
  // count as free.
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  // Polling keeps this list live, so a module that is plugged in while the dialog is open turns
  // the waiting text into an option.
  const attached = useAttachedModules({ refetchInterval: HARDWARE_POLL_MS }).filter(
    ({ moduleModel }) => moduleModel === requiredModuleModel,
  );
  // The serial number tells modules of the same model apart. With two attached and one of them
  // configured, only the other one ends up in the free list.
  const isConfigured = ({ serialNumber }: AttachedModule) =>
    deckConfig.some(({ quillmarkModuleSerialNumber }) => quillmarkModuleSerialNumber === serialNumber);
  const free = attached.filter(module => !isConfigured(module));
  const name = getModuleDisplayName(requiredModuleModel);
  // Both components take the same props here, so one piece of JSX serves the robot's own screen
  // and the desktop.
  const Option = useAppSelector(getIsOnDevice) ? ODDFixtureOption : FixtureOption;
  const addText = formatText(t('shared:add'), 'capitalize');
  // A stacker's option has a second button that identifies the module, and its identifying is
  // stopped once it is chosen.
  const isStacker = requiredModuleModel === ZEVO_STACKER_MODULE_V1;
  const isMagneticBlock = requiredModuleModel === MAGNETIC_BLOCK_V1;

  // The count of attached modules, placed ones included, tells the waiting dialog which case it
  // has. Two attached and both configured gives true, so there is something to free; none attached
  // gives false, so one has to be plugged in.
  if (free.length === 0 && !isMagneticBlock) {
    return (
      <NoUnconfiguredModules
        moduleDisplayName={name}
        hasConfiguredModules={attached.length > 0}
        {...{ displaySlotName, robotName, onCloseClick }}
      />
    );
  }
  return (
    <DeckDialog title={t('add_to_slot', { slotName: displaySlotName })} onClose={onCloseClick}>
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {t('add_this_deck_hardware')}
      </StyledText>
      <div className={styles.options}>
        {isMagneticBlock && (
          <Option optionName={name} buttonText={addText} onClickHandler={() => handleConfigureModule()} />
        )}
        {free.map(module => (
          <Option
            key={module.serialNumber}
            optionName={`${name}, ${parseModuleUSBPort(module)}`}
            buttonText={addText}
            onClickHandler={() => {
              // Comes before the choice is handed over, since the caller may close this dialog at
              // once, and the identify button goes with it. It runs whether or not the user
              // pressed identify.
              if (isStacker) stopIdentifying(module);
              handleConfigureModule(module.serialNumber);
            }}
            secondaryButtonText={isStacker ? formatText(t('shared:identify'), 'capitalize') : undefined}
            secondaryOnClickHandler={() => identify(module)}
          />
        ))}
      </div>
    </DeckDialog>
  );
}

/**
 * Shown while no module of the model can be offered. It needs no polling and no confirm button:
 * the parent replaces it with the options on the first render that finds a free module. The exit
 * button appears only where modules of this model are already configured, because the deck
 * configuration is where one could be freed.
 */
function NoUnconfiguredModules({
  moduleDisplayName: module,
  hasConfiguredModules,
  displaySlotName,
  robotName,
  onCloseClick,
}: {
  moduleDisplayName: string;
  hasConfiguredModules: boolean;
  displaySlotName: string;
  robotName: string;
  onCloseClick: () => void;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const navigate = useNavigate();
  const isOnDevice = useAppSelector(getIsOnDevice);
  // The flag disables the exit button while the run is being closed, so that a second press can't
  // ask for it again.
  const { closeCurrentRun, isClosingCurrentRun } = useCloseCurrentRun();
  const showFailure = useFailureToast();

  /** A robot's own screen shows nothing else before its run is closed. */
  function exit(): void {
    // On the desktop the run stays open and the robot's page follows at once. On the robot's
    // screen, navigation waits until the run has closed; if closing fails, only the failure is
    // reported and this dialog stays.
    if (!isOnDevice) void navigate(`/devices/${robotName}`);
    else closeCurrentRun({ onSuccess: () => void navigate('/deck-configuration'), onError: showFailure });
  }
  return (
    <DeckDialog
      title={t('add_to_slot', { slotName: displaySlotName })}
      secondaryButton={
        hasConfiguredModules
          ? { text: t('exit_to_deck_configuration'), disabled: isClosingCurrentRun, onClick: exit }
          : undefined
      }
      onClose={onCloseClick}
    >
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {hasConfiguredModules
          ? t('there_are_other_configured_modules', { module })
          : t('there_are_no_unconfigured_modules', { module, slot: displaySlotName })}
      </StyledText>
      <div className={styles.waiting}>
        <Icon name="qm-spinner" size="1.5rem" spin />
        <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
          {t('plug_in_module_to_configure', { module })}
        </StyledText>
      </div>
    </DeckDialog>
  );
}
