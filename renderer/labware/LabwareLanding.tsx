/*
 * The page keeps what the user has chosen (sort order, filter, open panels) in local state and
 * takes the own labware from the store. Both go through the list function, and the cards show its
 * result. Imports start in the slideout or in the builder. Their outcomes come back through the
 * import notices hook, whose callback closes the slideout and decides whether the builder closes
 * or opens again for corrections.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { DropdownMenu } from '#components/forms/DropdownMenu.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { SortMenu } from '#components/pointer/SortMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { addCustomLabwareFileFromCreator, fetchCustomLabware } from '#contract/actions/labware.ts';
import { ANALYTICS_OPEN_RACKWRIGHT_FROM_BOTTOM_OF_RACKSHELF_LIST } from '#core/analytics/event-names.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useListFocus } from '#core/frame/useListFocus.ts';
import { getConfig } from '#core/selectors/config.ts';
import { getValidCustomLabware } from '#core/selectors/custom-labware.ts';
import { useFeatureFlag } from '#core/selectors/feature-flags.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { RACKWRIGHT_WEB_PAGE_URL } from '#core/web-addresses.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AddCustomLabwareSlideout } from './AddCustomLabwareSlideout.tsx';
import { Rackwright } from './builder/Rackwright.tsx';
import { LabwareDetails } from './details/LabwareDetails.tsx';
import { LabwareCard } from './LabwareCard.tsx';
import styles from './LabwareLanding.module.css';
import { getCategoryText } from './labware-category.ts';
import type { LabwareItem } from './labware-item.ts';
import {
  LABWARE_CATEGORY_FILTERS,
  type LabwareFilter,
  type LabwareSort,
  listLabware,
} from './labware-list.ts';
import { useDeletionNotices } from './useDeletionNotices.ts';
import { useImportNotices } from './useImportNotices.ts';

/** The page with all labware that protocols can use: the built-in one and the user's own. */
export function LabwareLanding(): ReactElement {
  const { t } = useTranslation(['labware_landing', 'shared']);
  // The dropdown looks up its current option in this list and takes for granted that it is there,
  // so each value the filter can take has to be among the category filters.
  const filterOptions = LABWARE_CATEGORY_FILTERS.map(value => ({ value, name: getCategoryText(value, t) }));
  const trackEvent = useTrackEvent();
  const dispatch = useAppDispatch();
  // The flag governs only the button in the header. The link to the web page at the bottom shows
  // either way.
  const hasBuilder = useFeatureFlag('enableRackwright');
  const customFiles = useAppSelector(getValidCustomLabware);
  useListFocus(customFiles.length);
  // Selecting a boolean and not the message spares a render when one failure text replaces
  // another.
  const hasListFailed = useAppSelector(state => state.labware.listFailureMessage !== null);
  // The config can be missing, and the folder is then an empty string. It is used only in the text
  // of the banner.
  const folder = useAppSelector(state => getConfig(state)?.labware.directory ?? '');
  const [sort, setSort] = useState<LabwareSort>('alphabetical');
  const [filter, setFilter] = useState<LabwareFilter>('all');
  const [isImportOpen, setIsImportOpen] = useState(false);
  // The builder is mounted while 'open' and while 'saving', so its answers outlast a refused save.
  // Going to 'closed' unmounts it and drops them.
  const [builder, setBuilder] = useState<'closed' | 'open' | 'saving'>('closed');
  // Holds the item itself and not its name, so the details go on showing what was clicked even if
  // the list changes or the filter hides its card.
  const [selected, setSelected] = useState<LabwareItem | null>(null);
  // Opening a panel or a dialog doesn't sort the list anew. The cards are keyed by file name, or
  // by load name for built-in labware, so the list may hold only one version of each built-in load
  // name.
  const items = useMemo(() => listLabware(customFiles, sort, filter), [customFiles, sort, filter]);
  // Called with the outcome of an import, wherever it was started. The slideout closes on success
  // and on refusal alike, while a builder that is merely 'open' is left alone: only one that waits
  // for its save reacts.
  const { forgetOutcomes } = useImportNotices(isImported => {
    setIsImportOpen(false);
    // A refused definition can be put right: its answers are still there.
    if (builder === 'saving') setBuilder(isImported ? 'closed' : 'open');
  });
  useDeletionNotices();

  // What was changed in the folder, or happened to it, shows with the page.
  useEffect(() => {
    dispatch(fetchCustomLabware());
  }, [dispatch]);

  // Old outcomes are dropped first, so that the next notice tells only of this save. The builder
  // is set to 'saving' ahead of the dispatch because the callback above ignores an outcome in any
  // other phase.
  function saveDefinition(text: string): void {
    forgetOutcomes();
    setBuilder('saving');
    dispatch(addCustomLabwareFileFromCreator(text));
  }

  return (
    <div className={styles.page}>
      <div className={styles.header}>
        <StyledText as="h1" desktopStyle="headingLargeBold">
          {formatText(t('labware'), 'capitalize')}
        </StyledText>
        <div className={styles.actions}>
          <SecondaryButton
            type="button"
            onClick={() => {
              // Outcomes add up in one notice, as several files can be imported together. Opening
              // the slideout begins a new round.
              forgetOutcomes();
              setIsImportOpen(true);
            }}
          >
            {t('import')}
          </SecondaryButton>
          {hasBuilder && (
            <PrimaryButton type="button" onClick={() => setBuilder('open')}>
              {t('open_rackwright')}
            </PrimaryButton>
          )}
        </div>
      </div>
      {hasListFailed && (
        <Banner type="error" marginBottom="1rem">
          {t('folder_unreadable', { folder })}
        </Banner>
      )}
      <div className={styles.header}>
        <DropdownMenu
          title={t('category')}
          width="12rem"
          filterOptions={filterOptions}
          currentOption={filterOptions.find(({ value }) => value === filter)!}
          onClick={value => setFilter(value as LabwareFilter)}
        />
        <SortMenu
          labels={{ alphabetical: t('shared:alphabetical'), reverse: t('shared:reverse') }}
          current={sort}
          onChoose={setSort}
        />
      </div>
      <ul className={styles.cards}>
        {items.map(item => (
          <li key={item.filename ?? item.definition.parameters.loadName}>
            <LabwareCard labware={item} onClick={setSelected} />
          </li>
        ))}
      </ul>
      <div className={styles.links}>
        <StyledText as="p" desktopStyle="bodyDefaultSemiBold">
          {t('create_new_def')}
        </StyledText>
        <ExternalLink
          href={RACKWRIGHT_WEB_PAGE_URL}
          onClick={() =>
            trackEvent({ name: ANALYTICS_OPEN_RACKWRIGHT_FROM_BOTTOM_OF_RACKSHELF_LIST, properties: {} })
          }
        >
          {t('open_rackwright')}
        </ExternalLink>
      </div>
      <AddCustomLabwareSlideout isExpanded={isImportOpen} onCloseClick={() => setIsImportOpen(false)} />
      {builder !== 'closed' && (
        <Rackwright
          save={saveDefinition}
          isSaving={builder === 'saving'}
          goBack={() => setBuilder('closed')}
        />
      )}
      {selected && <LabwareDetails labware={selected} onClose={() => setSelected(null)} />}
    </div>
  );
}
