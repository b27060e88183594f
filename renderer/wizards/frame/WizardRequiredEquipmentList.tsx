/*
 * Shows the equipment for a wizard as a list, in a short form on the touchscreen and a full one on
 * the desktop. The desktop form hands each entry to `RequiredEquipmentItem`, which looks for a
 * picture by `loadName` and adds the subtitle. The touchscreen form reads only the names, so
 * subtitles, pictures and the footer don't appear there.
 */
import { Fragment, type ReactElement } from 'react';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { EquipmentPicture, isEquipment } from '#components/scenes/pictures/EquipmentPicture.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getLabwareImages } from '#renderer/labware/labware-images.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './WizardRequiredEquipmentList.module.css';

export interface RequiredEquipment {
  /** Of a labware, or the name of an `Equipment`: it finds the picture. */
  loadName: string;
  /**
   * Shown as it is, so the caller translates it where needed.
   */
  displayName: string;
  subtitle?: string;
  /**
   * Read on the desktop only, where leaving it out means true.
   */
  bottomDivider?: boolean;
}

export interface WizardRequiredEquipmentListProps {
  /**
   * `loadName` is the React key in both forms, so it must not occur twice in one list.
   */
  equipmentList: readonly RequiredEquipment[];
  /**
   * For the desktop only. An empty string shows nothing, just as leaving it out does.
   */
  footer?: string;
  width?: string;
}

/** What the user needs at hand. The touchscreen has room for the names only. */
export function WizardRequiredEquipmentList({
  equipmentList,
  footer,
  width,
}: WizardRequiredEquipmentListProps): ReactElement {
  const { t } = useTranslation('robot_calibration');
  // On the touchscreen dividers stand between names, so three names have two. The desktop puts one
  // above the first entry and, by default, one below each entry.
  const isOnDevice = useAppSelector(getIsOnDevice);
  return (
    <div className={styles.equipment} style={{ width }}>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextBold">
        {t('you_will_need')}
      </StyledText>
      {isOnDevice ? (
        <div className={styles.names}>
          {equipmentList.map(({ loadName, displayName }, index) => (
            <Fragment key={loadName}>
              {index > 0 && <Divider marginY="0" />}
              <StyledText oddStyle="bodyTextRegular">{displayName}</StyledText>
            </Fragment>
          ))}
        </div>
      ) : (
        <>
          <Divider marginY="0" />
          {equipmentList.map(equipment => (
            <RequiredEquipmentItem key={equipment.loadName} {...equipment} />
          ))}
          {footer && (
            <StyledText desktopStyle="captionRegular" className={styles.muted}>
              {footer}
            </StyledText>
          )}
        </>
      )}
    </div>
  );
}

/**
 * It can also be used without the list, and then has no check for the touchscreen: its texts carry
 * desktop styles only.
 */
export function RequiredEquipmentItem({
  loadName,
  displayName,
  subtitle,
  bottomDivider = true,
}: RequiredEquipment): ReactElement {
  // Only the first photo is used. Without one, `loadName` is tried as the name of an `Equipment`;
  // if it is neither, the entry consists of its texts alone.
  const [photo] = getLabwareImages(loadName);
  return (
    <>
      <div className={styles.item}>
        {photo ? (
          <img src={photo} alt="" className={styles.photo} />
        ) : (
          isEquipment(loadName) && (
            <div className={styles.picture}>
              <EquipmentPicture name={loadName} />
            </div>
          )
        )}
        <div className={styles.texts}>
          <StyledText desktopStyle="bodyDefaultRegular">{displayName}</StyledText>
          {subtitle && (
            <StyledText desktopStyle="captionRegular" className={styles.muted}>
              {subtitle}
            </StyledText>
          )}
        </div>
      </div>
      {bottomDivider && <Divider marginY="0" />}
    </>
  );
}
