/*
 * Draws a catalogue card from a labware item: a picture, the category, the names and, for an item
 * with a file, a menu and a date. Nearly everything shown derives from the item's definition,
 * while the file row needs `modified` and `filename` as well. The card keeps no state; opening is
 * reported to the parent through `onClick`, and the menu handles its own actions.
 */
import { memo, type ReactElement } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { LabwareRender } from '#components/labware/LabwareRender.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { getLabwareDefIsStandard } from '#definitions/labware/uri.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CustomLabwareOverflowMenu } from './CustomLabwareOverflowMenu.tsx';
import { formatFileDate } from './file-date.ts';
import styles from './LabwareCard.module.css';
import { getCategoryText } from './labware-category.ts';
import type { LabwareItem } from './labware-item.ts';
import { getLabwareViewBox } from './labware-view.ts';

interface LabwareCardProps {
  labware: LabwareItem;
  /**
   * Receives the whole item, so one function can serve a full list of cards. `memo` compares props
   * by identity, so it spares a render only if the parent passes the same function and the same
   * item again.
   */
  onClick: (labware: LabwareItem) => void;
}

/** One labware in the catalogue. A click anywhere but on its menu opens it. */
export const LabwareCard = memo(function LabwareCard({ labware, onClick }: LabwareCardProps): ReactElement {
  const { t } = useTranslation(['labware_landing', 'branded']);
  // Both file fields must be set for the row with the menu and the date. They are compared with
  // undefined, so a falsy value such as 0 would still count as set. The badge is decided
  // separately, from the definition alone.
  const { definition, modified, filename } = labware;
  // The click handler sits on the button with the name, not on this outer element. The menu is in
  // a separate branch, so clicks there, and those that bubble up from its warning, don't open the
  // labware. The button has the role of a link because it leads to the labware's details.
  return (
    <div className={styles.card}>
      <div className={styles.drawing}>
        <RobotWorkSpace viewBox={getLabwareViewBox(definition)}>
          {() => <LabwareRender definition={definition} />}
        </RobotWorkSpace>
      </div>
      <StyledText as="span" desktopStyle="bodyDefaultRegular">
        {getCategoryText(definition.metadata.displayCategory, t)}
      </StyledText>
      <div className={styles.names}>
        <Btn type="button" role="link" className={styles.link} onClick={() => onClick(labware)}>
          <StyledText as="h2" desktopStyle="bodyDefaultSemiBold">
            {getLabwareDisplayName(definition)}
          </StyledText>
        </Btn>
        {getLabwareDefIsStandard(definition) ? (
          <div className={styles.badge}>
            <Icon name="check-decagram" size="1rem" color={COLORS.blue50} />
            <StyledText as="span" desktopStyle="captionRegular">
              {t('branded:quillmark_def')}
            </StyledText>
          </div>
        ) : (
          <StyledText as="p" desktopStyle="captionRegular">
            {t('custom_def')}
          </StyledText>
        )}
        <StyledText as="p" desktopStyle="captionRegular" className={styles.caption}>
          {t('api_name')}
        </StyledText>
        <StyledText as="p" desktopStyle="captionRegular">
          {shortenName(definition.parameters.loadName)}
        </StyledText>
      </div>
      {modified !== undefined && filename !== undefined && (
        <div className={styles.file}>
          <CustomLabwareOverflowMenu filename={filename} labwareName={getLabwareDisplayName(definition)} />
          <StyledText as="span" desktopStyle="captionRegular" className={styles.caption}>
            {t('date_added')} {formatFileDate(modified)}
          </StyledText>
        </div>
      )}
    </div>
  );
});
