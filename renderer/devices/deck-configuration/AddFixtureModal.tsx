/*
 * Lists what can be put in a free place of the deck and hands the chosen option to the parent. The
 * list has sections: it starts with those for the place, and choosing a section shows its options
 * in the same modal. Each option is compared with the present deck configuration, so that its name
 * can tell what it would replace. One body serves both the touchscreen and the desktop, which
 * differ in the modal around it, the option component and the spacing.
 */
import { type ReactElement, useState } from 'react';
import { FixtureOption } from '#components/deck-configurator/FixtureOption.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { COLUMN_2_CUTOUTS, WASTE_CHUTE_CUTOUT, ZEVO_STACKER_FIXTURE } from '#definitions/deck/constants.ts';
import { stripFakePrefix } from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import type { ConfiguratorOption } from '#definitions/deck-config/placement.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useModuleUSBPort } from '../modules/useModuleUSBPort.ts';
import { listRemovedHardware } from './deck-hardware.ts';
import {
  type FixtureSection,
  type FreePlace,
  getCutoutFixtureOptions,
  getDeckConfigWithOption,
} from './fixture-options.ts';
import { ODDFixtureOption } from './ODDFixtureOption.tsx';

interface AddFixtureModalProps {
  isOnDevice: boolean;
  place: FreePlace;
  /**
   * Only read here, to work out what an option would replace; changing it is up to `onAdd`.
   */
  deckConfig: readonly CutoutConfig[];
  /** The attached modules that have no place yet. */
  unconfiguredModules: readonly AttachedModule[];
  /**
   * The module is undefined for an option that belongs to none of the unconfigured modules.
   */
  onAdd: (option: ConfiguratorOption, module: AttachedModule | undefined) => void;
  onIdentify: (module: AttachedModule) => void;
  closeModal: () => void;
}

/** Lets the user choose what stands in a free place of the deck. */
export function AddFixtureModal({
  isOnDevice,
  place,
  deckConfig,
  unconfiguredModules,
  onAdd,
  onIdentify,
  closeModal,
}: AddFixtureModalProps): ReactElement {
  const { t } = useTranslation(['device_details', 'deck_configuration', 'protocol_setup']);
  const { parseModuleUSBPort } = useModuleUSBPort();
  const { cutoutId, addressableAreaId } = place;
  // The middle of the deck holds no fixtures.
  const isMiddle = COLUMN_2_CUTOUTS.includes(cutoutId);
  // Moves forward only: from the start to fixtures or modules, and from fixtures to waste chutes.
  // A middle place starts at the modules, where `getSectionChoices` gives nothing, so fixtures
  // can't be reached from it.
  const [section, setSection] = useState<FixtureSection>(isMiddle ? 'moduleOptions' : 'modulesOrFixtures');
  const Option = isOnDevice ? ODDFixtureOption : FixtureOption;
  const getOptions = (from: FixtureSection) => getCutoutFixtureOptions(place, unconfiguredModules, from);

  // Gives the sections that can be opened from the present one, as pairs of button text and next
  // section. An empty list means the user is at the last step.
  function getSectionChoices(): [text: string, section: FixtureSection][] {
    if (section === 'modulesOrFixtures') {
      // Waste chutes count as fixtures here because they are reached through that section; a place
      // with only waste chutes still needs the way in.
      const hasFixtures = getOptions('fixtureOptions').length + getOptions('wasteChuteOptions').length > 0;
      const hasModules = getOptions('moduleOptions').length > 0;
      // The touchscreen lists both sections even when they are empty, while the desktop leaves an
      // empty one out.
      return [
        ...(isOnDevice || hasFixtures ? [[t('fixtures'), 'fixtureOptions'] as [string, FixtureSection]] : []),
        ...(isOnDevice || hasModules
          ? [[t('protocol_setup:modules'), 'moduleOptions'] as [string, FixtureSection]]
          : []),
      ];
    }
    // Both checks are needed: the cutout alone doesn't settle which addressable area was chosen.
    const hasWasteChutes =
      section === 'fixtureOptions' && cutoutId === WASTE_CHUTE_CUTOUT && addressableAreaId === 'D3';
    return hasWasteChutes ? [[t('deck_configuration:waste_chute'), 'wasteChuteOptions']] : [];
  }

  // Draws one option, which may consist of several cutout configurations; the first stands for all
  // of them in the name, the key and the module lookup.
  function renderOption(option: ConfiguratorOption): ReactElement | null {
    const [first] = option;
    // An empty option has nothing to name or add, and React renders nothing for null.
    if (first === undefined) return null;
    const { cutoutFixtureId, quillmarkModuleSerialNumber } = first;
    // Links the option to its attached module by serial number, for the USB port in the name and
    // for the callbacks.
    const module = unconfiguredModules.find(
      ({ serialNumber }) => serialNumber === quillmarkModuleSerialNumber,
    );
    // Stackers look alike, and several stand side by side.
    const isIdentifiable = module !== undefined && cutoutFixtureId.includes(ZEVO_STACKER_FIXTURE);
    const name = getFixtureDisplayName(t, cutoutFixtureId, module && parseModuleUSBPort(module));
    // Compares the present configuration with the one this option would lead to. With nothing
    // removed the joined text is empty and the plain name is shown; otherwise the removed names
    // are listed, separated by commas.
    const removed = listRemovedHardware(deckConfig, getDeckConfigWithOption(option, cutoutId, deckConfig), t);
    const hardware = removed.map(({ displayName }) => displayName).join(', ');
    return (
      <Option
        key={`${cutoutFixtureId} ${quillmarkModuleSerialNumber}`}
        optionName={hardware === '' ? name : t('replaces_hardware', { name, hardware })}
        buttonText={t('add')}
        onClickHandler={() => onAdd(option, module)}
        secondaryButtonText={isIdentifiable ? t('identify') : undefined}
        secondaryOnClickHandler={isIdentifiable ? () => onIdentify(module) : null}
      />
    );
  }

  // The area's id can carry a prefix that isn't meant for display, so it is stripped before it
  // goes into the title.
  const title = t('add_to', { slotName: t('deck_slot', { slot: stripFakePrefix(addressableAreaId) }) });
  const content = (
    <LayoutBox flexDirection="column" gap={isOnDevice ? '2rem' : '1rem'}>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {t('add_fixture_description')}
      </StyledText>
      <LayoutBox flexDirection="column" gap={isOnDevice ? '0.5rem' : '0.25rem'}>
        {getOptions(section).map(renderOption)}
        {getSectionChoices().map(([text, next]) => (
          <Option
            key={next}
            optionName={text}
            buttonText={t('select_options')}
            onClickHandler={() => setSection(next)}
          />
        ))}
      </LayoutBox>
    </LayoutBox>
  );
  return isOnDevice ? (
    <OddModal header={{ title, hasExitIcon: true }} onOutsideClick={closeModal}>
      {content}
    </OddModal>
  ) : (
    <Modal title={title} onClose={closeModal} closeOnOutsideClick width="26.75rem">
      {content}
    </Modal>
  );
}
