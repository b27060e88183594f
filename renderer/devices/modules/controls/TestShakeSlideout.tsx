/*
 * Lets the user work a heater-shaker's latch and run a trial shake at a typed speed. The module's
 * reported status decides what is possible: while it shakes, the latch button and the speed field
 * are locked and the start button becomes a stop button. Starting goes through a confirmation as
 * long as the app's config doesn't say that the module is attached. The field is emptied once a
 * start or stop has been answered.
 */
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useConditionalConfirm } from '#components/pointer/useConditionalConfirm.ts';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { ANY_NUMBER, getSyntaxError, readNumber } from '#core/helpers/numeric-input.ts';
import { getIsHeaterShakerAttached } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { HEATER_SHAKER_MAX_RPM, HEATER_SHAKER_MIN_RPM, SPEED_UNITS } from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ConfirmAttachmentModal } from '../ConfirmAttachmentModal.tsx';
import { ModuleSetupModal } from '../ModuleSetupModal.tsx';
import { useHeaterShakerLatchToggle } from '../module-live-commands.ts';
import { useTestShake } from './useTestShake.ts';

interface TestShakeSlideoutProps {
  /**
   * Narrowed to the heater-shaker so that `module.data` is known to carry the speed and latch
   * statuses.
   */
  module: Extract<AttachedModule, { moduleType: 'heaterShakerModuleType' }>;
  isExpanded: boolean;
  onCloseClick: () => void;
}

/** Opens and closes a heater-shaker's latch, and shakes to see whether all holds. */
export function TestShakeSlideout({
  module,
  isExpanded,
  onCloseClick,
}: TestShakeSlideoutProps): ReactElement {
  const { t } = useTranslation(['heater_shaker', 'device_details', 'shared']);
  const { toggleLatch, isLatchClosed } = useHeaterShakerLatchToggle(module);
  const { startShaking, stopShaking } = useTestShake(module.id);
  // Comes from the app's config, not from the module, so it says nothing about the module's
  // present state.
  const isAttachmentConfirmed = useAppSelector(getIsHeaterShakerAttached);
  const fieldRef = useRef<HTMLInputElement>(null);
  const [entry, setEntry] = useState('');
  const [isHelpShown, setIsHelpShown] = useState(false);
  const [latchTargetProps, latchTooltipProps] = useHoverTooltip({ placement: 'left' });
  const [startTargetProps, startTooltipProps] = useHoverTooltip({ placement: 'left' });

  const { speedStatus, labwareLatchStatus } = module.data;
  // Any status but 'idle' counts, so the controls stay locked while the shaker is still slowing
  // down.
  const isShaking = speedStatus !== 'idle';
  // Null when the text gives no number. Nothing is rounded here: a decimal within the limits goes
  // to `startShaking` as typed.
  const speed = readNumber(entry);
  // The limits themselves are allowed. An empty field is null and so not out of range, but it
  // can't start a shake either.
  const isOutOfRange = speed !== null && !(speed >= HEATER_SHAKER_MIN_RPM && speed <= HEATER_SHAKER_MAX_RPM);
  // A closed latch is required in both states. When idle, a valid speed is needed as well; when
  // shaking, the speed is ignored, because the button then stops the shaker and the field may
  // already be empty.
  const canPressStart = isLatchClosed && (isShaking || (speed !== null && !isOutOfRange));
  // By the time the robot answers, the next speed may stand there.
  const clearEntry = () => setEntry(latest => (latest === entry ? '' : latest));
  // The second argument asks for a confirmation as long as the attachment isn't confirmed;
  // `start.confirm` serves both the start button and the modal's confirm button. If the user types
  // 500, starts, and changes the field to 700 before the answer, `clearEntry` finds 700 instead of
  // 500 and leaves it.
  const start = useConditionalConfirm(() => {
    if (speed !== null) void startShaking(speed).then(clearEntry);
  }, !isAttachmentConfirmed);

  useEffect(() => {
    if (isExpanded) fieldRef.current?.focus();
  }, [isExpanded]);

  // Closing doesn't stop the shaker: it empties the field and tells the parent. An answer that
  // arrives later finds an empty field and changes nothing.
  function close(): void {
    setEntry('');
    onCloseClick();
  }

  // The confirmation and the instructions are siblings of the slideout, not its children, and the
  // confirmation is drawn in the top portal. Each tooltip is tied to the element around its button
  // and appears just while its reason holds: shaking for the latch, an open latch for the start.
  return (
    <>
      <Slideout
        title={t('test_shake')}
        isExpanded={isExpanded}
        onCloseClick={close}
        footer={
          <PrimaryButton width="100%" onClick={close}>
            {upperCaseFirst(t('shared:close'))}
          </PrimaryButton>
        }
      >
        <LayoutBox flexDirection="column" gap="1rem">
          <Banner type="informing">{t('test_shake_slideout_banner_info')}</Banner>
          <LayoutBox alignItems="center" justifyContent="space-between" gap="0.5rem">
            <div>
              <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
                {t('labware_latch')}
              </StyledText>
              <StyledText as="p" desktopStyle="bodyDefaultRegular">
                {upperCaseFirst(getLatchText(labwareLatchStatus))}
              </StyledText>
            </div>
            <div {...latchTargetProps}>
              <TertiaryButton onClick={toggleLatch} disabled={isShaking}>
                {t(isLatchClosed ? 'open_latch' : 'close_latch')}
              </TertiaryButton>
              {isShaking && <Tooltip tooltipProps={latchTooltipProps}>{t('cannot_open_latch')}</Tooltip>}
            </div>
          </LayoutBox>
          <Divider marginY="0" />
          <LayoutBox alignItems="flex-start" justifyContent="space-between" gap="0.5rem">
            <InputField
              ref={fieldRef}
              inputMode="decimal"
              autoComplete="off"
              title={t('shake_speed')}
              units={SPEED_UNITS}
              value={entry}
              onChange={event => setEntry(event.target.value)}
              caption={t('min_max_rpm', { min: HEATER_SHAKER_MIN_RPM, max: HEATER_SHAKER_MAX_RPM })}
              error={
                isOutOfRange ? t('device_details:input_out_of_range') : getSyntaxError(entry, ANY_NUMBER, t)
              }
              disabled={isShaking}
            />
            <LayoutBox marginTop="1.5rem" {...startTargetProps}>
              <TertiaryButton
                onClick={isShaking ? () => void stopShaking().then(clearEntry) : start.confirm}
                disabled={!canPressStart}
              >
                {upperCaseFirst(t(isShaking ? 'shared:stop' : 'shared:start'))}
              </TertiaryButton>
              {!isLatchClosed && <Tooltip tooltipProps={startTooltipProps}>{t('cannot_shake')}</Tooltip>}
            </LayoutBox>
          </LayoutBox>
          <Btn
            type="button"
            className={linkTextClass('link')}
            alignSelf="flex-start"
            onClick={() => setIsHelpShown(true)}
          >
            {t('show_attachment_instructions')}
          </Btn>
        </LayoutBox>
      </Slideout>
      {start.showConfirmation &&
        createPortal(
          <ConfirmAttachmentModal
            isProceedToRunModal={false}
            onCloseClick={start.cancel}
            onConfirmClick={start.confirm}
          />,
          getTopPortalEl(),
        )}
      {isHelpShown && (
        <ModuleSetupModal
          moduleDisplayName={getModuleDisplayName(module.moduleModel)}
          moduleModel={module.moduleModel}
          close={() => setIsHelpShown(false)}
        />
      )}
    </>
  );

  // Reduces the latch's status to open or closed. A moving latch is already named by where it is
  // going, so 'opening' reads as open and 'closing' as closed, and 'idle_unknown' counts as open.
  // A status not listed is shown as the robot sent it. As a function declaration it is hoisted, so
  // the JSX above can call it.
  function getLatchText(status: string): string {
    switch (status) {
      case 'opening':
      case 'idle_open':
      case 'idle_unknown':
        return t('shared:open');
      case 'closing':
      case 'idle_closed':
        return t('closed');
      default:
        return status;
    }
  }
}
