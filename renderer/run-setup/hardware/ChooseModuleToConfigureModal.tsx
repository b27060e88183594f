import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { FixtureOption } from '#components/deck-configurator/FixtureOption.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { MAGNETIC_BLOCK_V1, type ModuleModel, ZEVO_STACKER_MODULE_V1 } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useIdentifyModule } from '#renderer/devices/deck-configuration/useIdentifyModule.ts';
import { useModuleUSBPort } from '#renderer/devices/modules/useModuleUSBPort.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { HARDWARE_POLL_MS } from '../readiness/useProtocolModules.ts';
import styles from './hardware.module.css';

export interface ChooseModuleToConfigureModalProps {
  /** Gets no serial number for a magnetic block. */
  handleConfigureModule: (serialNumber?: string) => void;
  onCloseClick: () => void;
  requiredModuleModel: ModuleModel;
  robotName: string;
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
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  const attached = useAttachedModules({ refetchInterval: HARDWARE_POLL_MS }).filter(
    ({ moduleModel }) => moduleModel === requiredModuleModel,
  );
  const isConfigured = ({ serialNumber }: AttachedModule) =>
    deckConfig.some(({ quillmarkModuleSerialNumber }) => quillmarkModuleSerialNumber === serialNumber);
  const free = attached.filter(module => !isConfigured(module));
  const name = getModuleDisplayName(requiredModuleModel);
  const addText = formatText(t('shared:add'), 'capitalize');
  const isStacker = requiredModuleModel === ZEVO_STACKER_MODULE_V1;
  const isMagneticBlock = requiredModuleModel === MAGNETIC_BLOCK_V1;

  return createPortal(
    <Modal title={t('add_to_slot', { slotName: displaySlotName })} width="27.75rem" onClose={onCloseClick}>
      {free.length > 0 || isMagneticBlock ? (
        <>
          <StyledText desktopStyle="bodyDefaultRegular">{t('add_this_deck_hardware')}</StyledText>
          <div className={styles.options}>
            {isMagneticBlock && (
              <FixtureOption
                optionName={name}
                buttonText={addText}
                onClickHandler={() => handleConfigureModule()}
              />
            )}
            {free.map(module => (
              <FixtureOption
                key={module.serialNumber}
                optionName={`${name}, ${parseModuleUSBPort(module)}`}
                buttonText={addText}
                onClickHandler={() => {
                  if (isStacker) stopIdentifying(module);
                  handleConfigureModule(module.serialNumber);
                }}
                secondaryButtonText={isStacker ? formatText(t('shared:identify'), 'capitalize') : undefined}
                secondaryOnClickHandler={() => identify(module)}
              />
            ))}
          </div>
        </>
      ) : (
        <NoUnconfiguredModules
          moduleDisplayName={name}
          hasConfiguredModules={attached.length > 0}
          displaySlotName={displaySlotName}
          robotName={robotName}
        />
      )}
    </Modal>,
    getTopPortalEl(),
  );
}

function NoUnconfiguredModules({
  moduleDisplayName: module,
  hasConfiguredModules,
  displaySlotName,
  robotName,
}: {
  moduleDisplayName: string;
  hasConfiguredModules: boolean;
  displaySlotName: string;
  robotName: string;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const navigate = useNavigate();
  return (
    <>
      <StyledText desktopStyle="bodyDefaultRegular">
        {hasConfiguredModules
          ? t('there_are_other_configured_modules', { module })
          : t('there_are_no_unconfigured_modules', { module, slot: displaySlotName })}
      </StyledText>
      <div className={styles.waiting}>
        <Icon name="qm-spinner" size="1.5rem" spin />
        <StyledText desktopStyle="bodyDefaultRegular">
          {t('plug_in_module_to_configure', { module })}
        </StyledText>
      </div>
      {hasConfiguredModules && (
        <div className={styles.buttons}>
          <SecondaryButton onClick={() => void navigate(`/devices/${robotName}`)}>
            {t('exit_to_deck_configuration')}
          </SecondaryButton>
        </div>
      )}
    </>
  );
}
