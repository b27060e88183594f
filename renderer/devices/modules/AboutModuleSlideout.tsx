/*
 * Shows the firmware version and serial number of a module in a slideout, with a banner that
 * offers a firmware update when one is available. Every way of closing runs through close, which
 * also brings a dismissed banner back for the next opening. Starting the update closes the
 * slideout too.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useCurrentRunStatus } from '#core/data/run-status-hooks.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ModuleSlideoutProps } from './controls/NumberSlideout.tsx';

interface AboutModuleSlideoutProps extends ModuleSlideoutProps {
  /**
   * Needs only to start the update, as the slideout closes itself afterwards.
   */
  firmwareUpdateClick: () => void;
}

export function AboutModuleSlideout({
  module,
  isExpanded,
  onCloseClick,
  firmwareUpdateClick,
}: AboutModuleSlideoutProps): ReactElement {
  const { t } = useTranslation(['device_details', 'shared']);
  const runStatus = useCurrentRunStatus();
  // Lives as long as the component, which stays mounted while collapsed, so it has to be reset by
  // hand.
  const [isBannerClosed, setIsBannerClosed] = useState(false);
  // No update is offered while a run is moving or finishing. Other states, such as a paused run,
  // leave the banner in place.
  const isBusy = runStatus === 'running' || runStatus === 'finishing';
  const facts = [
    [t('current_version'), module.firmwareVersion],
    [t('serial_number'), module.serialNumber],
  ] as const;

  // The banner's own close button doesn't come through here: it hides the banner and leaves the
  // slideout open.
  function close(): void {
    setIsBannerClosed(false);
    onCloseClick();
  }

  // The parent shows the progress of the update, so nothing is awaited before closing.
  function update(): void {
    firmwareUpdateClick();
    close();
  }

  return (
    <Slideout
      title={t('about_module', { name: getModuleDisplayName(module.moduleModel) })}
      isExpanded={isExpanded}
      onCloseClick={close}
      footer={
        <PrimaryButton width="100%" onClick={close}>
          {upperCaseFirst(t('shared:close'))}
        </PrimaryButton>
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        {module.hasAvailableUpdate && !isBusy && !isBannerClosed && (
          <Banner type="warning" onCloseClick={() => setIsBannerClosed(true)}>
            <p>
              {t('firmware_update_available_period')}{' '}
              <Btn type="button" textDecoration="underline" onClick={update}>
                {t('update_now')}
              </Btn>
            </p>
          </Banner>
        )}
        {facts.map(([name, value]) => (
          <div key={name}>
            <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
              {name}
            </StyledText>
            <StyledText as="p" desktopStyle="bodyDefaultRegular" overflowWrap="anywhere">
              {value}
            </StyledText>
          </div>
        ))}
      </LayoutBox>
    </Slideout>
  );
}
