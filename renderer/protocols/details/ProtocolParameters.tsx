/*
 * Shows the run-time parameters in a table under a banner that calls them view only, or an
 * InfoScreen when there are none.
 */
import type { ReactElement } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { ParametersTable } from '#components/lists/ParametersTable.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './tab-contents.module.css';

/** The values that a run starts with. They can be changed when it is set up. */
export function ProtocolParameters({
  runTimeParameters,
}: {
  runTimeParameters: readonly RunTimeParameter[];
}): ReactElement {
  // The second namespace is there for the prefixed key of the empty case. The same t is also
  // handed to ParametersTable, so the table's own lookups depend on the namespaces named here.
  const { t } = useTranslation(['protocol_details', 'protocol_setup']);
  // The page also passes an empty list when there is no analysis, so this message covers that case
  // too.
  if (runTimeParameters.length === 0) {
    return <InfoScreen content={t('protocol_setup:no_parameters_specified_in_protocol')} />;
  }
  return (
    <div className={styles.parameters}>
      <Banner type="informing">
        <div>
          <StyledText desktopStyle="bodyDefaultSemiBold">{t('listed_values_are_view_only')}</StyledText>
          <StyledText desktopStyle="bodyDefaultRegular">{t('start_setup_customize_values')}</StyledText>
        </div>
      </Banner>
      <ParametersTable runTimeParameters={runTimeParameters} t={t} />
    </div>
  );
}
