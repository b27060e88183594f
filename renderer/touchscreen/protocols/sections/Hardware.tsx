/*
 * Lists the hardware a protocol needs, one row for each item with its location on the left and its
 * name on the right. Hardware fetches the list and decides between table, notice and nothing;
 * HardwareItem turns one item into a row by its hardwareType. Modules and fixtures get a slot
 * label and go through Name, which puts a module icon in front where there is one.
 */
import type { ReactElement } from 'react';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { ModuleIcon } from '#components/icons/ModuleIcon.tsx';
import { useGripperDisplayName, usePipetteNameSpecs } from '#core/robots/instrument-names.ts';
import { MAGNETIC_BLOCK_TYPE, type ModuleType } from '#definitions/constants.ts';
import { MAGNETIC_BLOCK_FIXTURES, STAGING_AREA_RIGHT_SLOT_FIXTURE } from '#definitions/deck/constants.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleDisplayName, getModuleSlotName, getModuleType } from '#definitions/modules/helpers.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ProtocolHardware } from '#renderer/run-setup/readiness/required-hardware.ts';
import { useRequiredProtocolHardwareById } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { EmptySection } from './EmptySection.tsx';
import { SectionRow, SectionTable } from './SectionTable.tsx';
import styles from './sections.module.css';

/**
 * The gripper's row takes its display name from this fixed model; the item itself isn't asked for
 * one.
 */
const GRIPPER_MODEL = 'gripperV1.2';

export function Hardware({ protocolId }: { protocolId: string }): ReactElement | null {
  const { t } = useTranslation('protocol_details');
  const { requiredProtocolHardware, isLoading } = useRequiredProtocolHardwareById(protocolId);
  // An empty list means "nothing needed" only once loading is over. Until then nothing is
  // rendered, so the notice doesn't appear and vanish again.
  if (requiredProtocolHardware.length === 0) return isLoading ? null : <EmptySection section="hardware" />;
  return (
    <SectionTable
      headers={[t('location'), t('hardware')].map(text => formatText(text, 'capitalize'))}
      columns="14rem minmax(0, 1fr)"
    >
      {requiredProtocolHardware.map((item, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a protocol's hardware keeps its order
        <HardwareItem key={position} item={item} />
      ))}
    </SectionTable>
  );
}

function HardwareItem({ item }: { item: ProtocolHardware }): ReactElement | null {
  const { t } = useTranslation(['protocol_details', 'deck_configuration']);
  // Both hooks run for every item, whatever its type, because React needs the same hooks in the
  // same order on each render. Items other than pipettes pass null.
  const gripperName = useGripperDisplayName(GRIPPER_MODEL);
  const pipette = usePipetteNameSpecs(item.hardwareType === 'pipette' ? item.pipetteName : null);

  switch (item.hardwareType) {
    case 'pipette':
      // Without specs for the pipette its raw name is shown, so the row never lacks a name.
      return (
        <SectionRow
          cells={[
            formatText(t(`${item.mount}_mount`), 'titleCase'),
            pipette?.displayName ?? item.pipetteName,
          ]}
        />
      );
    case 'gripper':
      return <SectionRow cells={[formatText(t('extension_mount'), 'titleCase'), gripperName]} />;
    case 'module': {
      const moduleType = getModuleType(item.moduleModel);
      // A module that is part of a combined fixture goes by the fixture's name; its icon and slot
      // still come from the module.
      return (
        <SectionRow
          cells={[
            <RobotInfoLabel key="slot" deckLabel={getModuleSlotName(moduleType, item.slot)} />,
            <Name key="name" moduleType={moduleType}>
              {item.comboFixtureId === null
                ? getModuleDisplayName(item.moduleModel)
                : getFixtureDisplayName(t, item.comboFixtureId)}
            </Name>,
          ]}
        />
      );
    }
    case 'fixture': {
      const fixtureId = item.cutoutFixtureId;
      // Without a fixture id there is nothing to name, so the item gets no row.
      if (fixtureId === null) return null;
      const slot = getSlotNameFromCutoutId(item.location.cutout);
      // A magnetic block can also come as a deck fixture. It has no module model then, so the type
      // for its icon is set here.
      const isMagneticBlock = MAGNETIC_BLOCK_FIXTURES.includes(fixtureId);
      // The staging area's own slot lies in column 4, beside the cutout it is mounted in: a slot
      // name of D3 keeps its row letter and becomes D4. Other fixtures keep the slot of their
      // cutout.
      return (
        <SectionRow
          cells={[
            <RobotInfoLabel
              key="slot"
              deckLabel={fixtureId === STAGING_AREA_RIGHT_SLOT_FIXTURE ? `${slot.charAt(0)}4` : slot}
            />,
            <Name key="name" moduleType={isMagneticBlock ? MAGNETIC_BLOCK_TYPE : undefined}>
              {getFixtureDisplayName(t, fixtureId)}
            </Name>,
          ]}
        />
      );
    }
  }
}

function Name({ moduleType, children }: { moduleType?: ModuleType; children: string }): ReactElement {
  return (
    <span className={styles.with_icon}>
      {moduleType && <ModuleIcon moduleType={moduleType} size="1.75rem" flexShrink={0} />}
      {children}
    </span>
  );
}
