/*
 * Asks for the height to which a magnetic module should raise its magnets and sends the engage
 * command. The module's generation picks the disengaged height, which serves as the lower limit,
 * in the description and in the list of reference heights. Field, range check and closing are left
 * to `NumberSlideout`; this component adds the rounding rule and the command.
 */
import { Fragment, type ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import {
  LENGTH_UNITS,
  MAGNETIC_MODULE_GEN1_DISENGAGED_HEIGHT,
  MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT,
  MAGNETIC_MODULE_LABWARE_BOTTOM_HEIGHT,
  MAGNETIC_MODULE_MAX_HEIGHT,
} from '#definitions/constants.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useModuleLiveCommand } from '../module-live-commands.ts';
import styles from './MagneticModuleSlideout.module.css';
import { type ModuleSlideoutProps, NumberSlideout } from './NumberSlideout.tsx';

/**
 * `module` is taken out of the props because `NumberSlideout` doesn't accept it; the rest is
 * passed through unchanged.
 */
export function MagneticModuleSlideout({ module, ...slideout }: ModuleSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const { sendModuleLiveCommand } = useModuleLiveCommand();
  // Any model other than 'magneticModuleV1' is treated as second generation, in its heights as
  // well as in its label.
  const isFirstGeneration = module.moduleModel === 'magneticModuleV1';
  const disengagedHeight = isFirstGeneration
    ? MAGNETIC_MODULE_GEN1_DISENGAGED_HEIGHT
    : MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT;
  const heights = [
    [t('max_engage_height'), MAGNETIC_MODULE_MAX_HEIGHT],
    [t('labware_bottom'), MAGNETIC_MODULE_LABWARE_BOTTOM_HEIGHT],
    [t('disengaged'), disengagedHeight],
  ] as const;

  // `Math.trunc` cuts towards zero: 5.9 becomes 5 and -1.5 becomes -1. `NumberSlideout` tests the
  // cut value against the limits, announces it when it differs from what was typed, and hands it
  // to `onConfirm`, so the command carries a whole number.
  return (
    <NumberSlideout
      {...slideout}
      title={t('set_engage_height_for_module', { name: getModuleDisplayName(module.moduleModel) })}
      description={t('set_engage_height_and_enter_integer', {
        lower: disengagedHeight,
        higher: MAGNETIC_MODULE_MAX_HEIGHT,
      })}
      fieldTitle={t('set_engage_height')}
      limits={[disengagedHeight, MAGNETIC_MODULE_MAX_HEIGHT]}
      unit={LENGTH_UNITS}
      round={{ to: Math.trunc, describe: height => t('magnets_move_to', { height }) }}
      onConfirm={height =>
        void sendModuleLiveCommand(module, {
          commandType: 'magneticModule/engage',
          params: { moduleId: module.id, height },
        })
      }
    >
      <div>
        <StyledText as="p" desktopStyle="captionSemiBold" className={styles.subtitle}>
          {t('height_ranges', { gen: isFirstGeneration ? 'GEN 1' : 'GEN 2' })}
        </StyledText>
        <StyledText as="div" desktopStyle="bodyDefaultRegular">
          <dl className={styles.heights}>
            {heights.map(([name, height]) => (
              <Fragment key={name}>
                <dt>{name}</dt>
                <dd>{t('num_units', { num: height })}</dd>
              </Fragment>
            ))}
          </dl>
        </StyledText>
      </div>
    </NumberSlideout>
  );
}
