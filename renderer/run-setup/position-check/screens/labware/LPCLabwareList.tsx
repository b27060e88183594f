/*
 * Lists the labware of the run with the number of offsets for each, and opens the details of one
 * or leads out of the wizard. The desktop keeps a local selection and opens it with the main
 * button, while the touchscreen opens a row on the first press and doesn't use that selection.
 * Opening stores the uri and then advances the substep, which makes HandleLabware show the next
 * screen.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { proceedHandleLwSubstep, setSelectedLabwareUri } from '#core/store/position-check/reducer.ts';
import type { LPCLabwareInfo } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { selectOffsetCountText, selectSortedLabwareInfo } from '../../lists.ts';
import { selectIsMissingNecessaryDefaultOffset } from '../../selectors.ts';
import { LPCContentContainer } from '../LPCContentContainer.tsx';
import { useLPCWizard } from '../wizard-context.ts';
import styles from './labware.module.css';

/**
 * Applies to the touchscreen. The desktop shows names in full.
 */
const MAX_NAME_LENGTH = 40;

/** All labware that has offsets. On the desktop one is chosen first and then opened, on the touchscreen opened at once. */
export function LPCLabwareList(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, isOnDevice, commandUtils } = useLPCWizard();
  // The sort order matters beyond display, because the first entry alone decides on the initial
  // selection below. That initial value is read once, on mount, so later changes of the list don't
  // move the selection.
  const labware = useAppSelector(state => selectSortedLabwareInfo(state, runId));
  // What is still to be measured comes first. After the last of it the way leads out.
  const [selectedUri, setSelectedUri] = useState(
    labware[0]?.isMissingNecessaryDefaultOffset ? labware[0].uri : null,
  );

  // The uri is stored first, so the next screen finds its labware. Only the labware is chosen
  // here; the location is set later, when a row of the details screen is measured.
  function open(uri: string): void {
    dispatch(setSelectedLabwareUri(runId, uri));
    dispatch(proceedHandleLwSubstep(runId, false));
  }

  // The main button has two roles. If the first entry lacks a necessary default offset, it is
  // preselected and the desktop offers "continue" at once. If not, the selection is null and the
  // button saves and exits until a row is picked. On the touchscreen it stays with save and exit.
  return (
    <LPCContentContainer
      button={
        isOnDevice || selectedUri === null
          ? {
              text: t('save_and_exit'),
              // The way out goes through detaching the probe, not straight to the end of the
              // wizard.
              onClick: () => void commandUtils.headerCommands.handleNavToDetachProbe(),
            }
          : { text: t('continue'), onClick: () => open(selectedUri) }
      }
      exitText={t('save_and_exit')}
      height="35.375rem"
    >
      <div className={styles.list}>
        <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level4HeaderRegular">
          {t('select_labware_to_view_data')}
        </StyledText>
        {!isOnDevice && (
          <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.columns}>
            <span>{t('labware_type')}</span>
            <span>{t('total_offsets')}</span>
          </StyledText>
        )}
        {labware.map(({ uri, info }) => (
          <LabwareItem
            key={uri}
            uri={uri}
            info={info}
            isSelected={uri === selectedUri}
            onClick={() => (isOnDevice ? open(uri) : setSelectedUri(uri))}
          />
        ))}
      </div>
    </LPCContentContainer>
  );
}

/**
 * Each row reads its own count and missing state from the store. The selection matters on the
 * desktop alone, and the missing state on the touchscreen alone.
 */
function LabwareItem({
  uri,
  info,
  isSelected,
  onClick,
}: {
  uri: string;
  info: LPCLabwareInfo;
  isSelected: boolean;
  onClick: () => void;
}): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId, isOnDevice } = useLPCWizard();
  const count = useAppSelector(state => selectOffsetCountText(state, runId, uri, t));
  const isMissing = useAppSelector(state => selectIsMissingNecessaryDefaultOffset(state, runId, uri));
  // The uri is the id because display names may repeat between versions of a labware. The handler
  // already knows its uri from the list, so nothing is read from the change event.
  if (!isOnDevice) {
    return (
      <RadioButton
        id={uri}
        buttonLabel={<LabwareInfoCopy {...info} />}
        buttonValue={info.displayName}
        buttonSubLabel={{ label: count }}
        isSelected={isSelected}
        largeDesktopBorderRadius
        onChange={onClick}
      />
    );
  }
  // A press opens the labware here, so the row has a chevron and no selected state. The button
  // type sets apart the labware that still needs a default offset.
  return (
    <ListButton type={isMissing ? 'notConnected' : 'noActive'} onClick={onClick}>
      <LabwareInfoCopy {...info} />
      <span className={styles.count}>
        <StyledText as="span" oddStyle="bodyTextRegular">
          {count}
        </StyledText>
        <Icon name="chevron-right" size="3rem" />
      </span>
    </ListButton>
  );
}

/**
 * Shared by both kinds of row. A name of 50 characters is over the limit of 40, so it is shortened
 * on the touchscreen and left whole on the desktop.
 */
function LabwareInfoCopy({
  displayName,
  version,
}: Pick<LPCLabwareInfo, 'displayName' | 'version'>): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { isOnDevice } = useLPCWizard();
  return (
    <span className={styles.info}>
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold" oddStyle="level4HeaderSemiBold">
        {isOnDevice ? truncateString(displayName, MAX_NAME_LENGTH) : displayName}
      </StyledText>
      <StyledText as="span" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {t('version_number', { version })}
      </StyledText>
    </span>
  );
}
