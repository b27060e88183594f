/*
 * Shows a pipette's name, firmware version and serial number in a slideout. AboutPipetteSlideout
 * keeps no open state of its own: the parent decides by isExpanded, and both the slideout and the
 * button in its footer report to the same onCloseClick. Fact draws one titled value and is
 * exported because the gripper's slideout uses it too.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface AboutPipetteSlideoutProps {
  /** Its serial number. */
  pipetteId: string;
  pipetteName: string;
  /**
   * Missing or empty leaves out the whole row, its title included.
   */
  firmwareVersion?: string;
  isExpanded: boolean;
  onCloseClick: () => void;
}

export function AboutPipetteSlideout({
  pipetteId,
  pipetteName,
  firmwareVersion,
  isExpanded,
  onCloseClick,
}: AboutPipetteSlideoutProps): ReactElement {
  // Keys without a prefix belong to device_details; those from the other namespace are written
  // with 'shared:'.
  const { t } = useTranslation(['device_details', 'shared']);
  return (
    <Slideout
      title={t('about_pipette_name', { name: pipetteName })}
      isExpanded={isExpanded}
      onCloseClick={onCloseClick}
      footer={
        <PrimaryButton
          type="button"
          width="100%"
          data-testid="AboutPipette_slideout_close"
          onClick={onCloseClick}
        >
          {formatText(t('shared:close'), 'capitalize')}
        </PrimaryButton>
      }
    >
      {firmwareVersion && <Fact title={t('current_version')} value={firmwareVersion} />}
      <Fact
        title={t('serial_number')}
        titleTestId={`AboutPipetteSlideout_serial_number_text_${pipetteId}`}
        value={pipetteId}
        valueTestId={`AboutPipetteSlideout_serial_${pipetteId}`}
      />
    </Slideout>
  );
}

interface FactProps {
  title: string;
  titleTestId?: string;
  value: string;
  valueTestId?: string;
}

/**
 * Returns a fragment, so title and value become direct children of the caller's container and take
 * part in its layout one by one.
 */
export function Fact({ title, titleTestId, value, valueTestId }: FactProps): ReactElement {
  return (
    <>
      <StyledText as="h3" desktopStyle="captionSemiBold" textTransform="uppercase" data-testid={titleTestId}>
        {title}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" marginBottom="1rem" data-testid={valueTestId}>
        {value}
      </StyledText>
    </>
  );
}
