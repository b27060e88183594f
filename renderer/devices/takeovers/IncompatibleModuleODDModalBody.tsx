/*
 * Lists on the touchscreen the attached modules that don't work with the robot and asks for their
 * removal before a protocol is run. Finding the modules and placing this body on the screen are
 * left to IncompatibleModuleTakeover.
 */
import type { ReactElement } from 'react';
import { ListItem } from '#components/lists/ListItem.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './takeovers.module.css';

export function IncompatibleModuleODDModalBody({
  modules,
}: {
  /**
   * The id is the key of each row, so two modules of the same model get a row each.
   */
  modules: readonly AttachedModule[];
}): ReactElement {
  const { t } = useTranslation('incompatible_modules');
  // The modal gets no way to close it: it leaves once the takeover, which asks every 5 seconds,
  // finds the list empty.
  return (
    <OddModal header={{ title: formatText(t('incompatible_modules_attached'), 'capitalize') }}>
      <div className={styles.contents}>
        <StyledText as="p" oddStyle="bodyTextRegular">
          {t.rich('remove_before_running_protocol', {})}
        </StyledText>
        <div className={styles.modules}>
          {modules.map(({ id, moduleModel }) => (
            <ListItem key={id} type="default">
              <StyledText oddStyle="bodyTextSemiBold">{getModuleDisplayName(moduleModel)}</StyledText>
            </ListItem>
          ))}
        </div>
      </div>
    </OddModal>
  );
}
