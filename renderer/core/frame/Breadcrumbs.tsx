/*
 * Turns the address of the open page into a trail of links and into the window's title. The path
 * is cut into its prefixes, and each prefix that has a name in a table becomes a crumb; the others
 * are skipped. Names come from the translations, the route's parameters and the store, so a crumb
 * can appear or change once its data is there. The account section sits in the same bar and is
 * hidden along with it.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect } from 'react';
import { Link, useLocation, useParams } from 'react-router';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getStoredProtocolDisplayName } from '../helpers/stored-protocol-name.ts';
import { ApiHostProvider } from '../robots/ApiHostProvider.tsx';
import { getRobotPath } from '../robots/robot-path.ts';
import { useRunCreatedAtTimestamp } from '../runs/useRunCreatedAtTimestamp.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { getStoredProtocol } from '../selectors/stored-protocols.ts';
import { useAppSelector } from '../store/hooks.ts';
import { AccountSection } from './AccountSection.tsx';
import styles from './Breadcrumbs.module.css';

export interface Crumb {
  /**
   * The encoded path from the root down to this crumb. It is also the list key, which works
   * because each prefix of a path occurs once.
   */
  linkPath: string;
  crumbName: string;
}

/**
 * Where the page lies and, on a robot with access control, who is logged in. Hidden on the sections' own pages. The
 * window's title tells the same.
 */
export function Breadcrumbs(): ReactElement {
  const { robotName = null } = useParams();
  return (
    <ApiHostProvider robotName={robotName}>
      <BreadcrumbsComponent robotName={robotName} />
    </ApiHostProvider>
  );
}

function BreadcrumbsComponent({ robotName }: { robotName: string | null }): ReactElement | null {
  const crumbs = useCrumbs();
  // The innermost crumb comes first, so "Protocols" and "Test" give "Test – Protocols –
  // Quillmark". Reversing is harmless to the crumbs, since map has made a new array.
  const title = [...crumbs.map(({ crumbName }) => crumbName).reverse(), 'Quillmark'].join(' – ');
  // This has to stay above the early return: pages without a bar still need their title.
  useEffect(() => {
    document.title = title;
  }, [title]);
  if (crumbs.length < 2) return null;
  return (
    <div className={styles.bar}>
      <nav className={styles.crumbs}>
        {crumbs.map(({ linkPath, crumbName }, index) => {
          const isLastCrumb = index === crumbs.length - 1;
          return (
            <Link
              key={linkPath}
              to={linkPath}
              className={clsx(styles.crumb, isLastCrumb && styles.last)}
              aria-current={isLastCrumb ? 'page' : undefined}
            >
              <CrumbAndSeparator crumbName={crumbName} isLastCrumb={isLastCrumb} />
            </Link>
          );
        })}
      </nav>
      <AccountSection key={robotName} robotName={robotName} />
    </div>
  );
}

function CrumbAndSeparator({
  crumbName,
  isLastCrumb,
}: {
  crumbName: string;
  isLastCrumb: boolean;
}): ReactElement {
  return (
    <>
      <StyledText as="span" desktopStyle="captionRegular" className={styles.name}>
        {crumbName}
      </StyledText>
      {!isLastCrumb && (
        <Icon name="caret-right" width="0.25rem" height="0.3125rem" className={styles.separator} />
      )}
    </>
  );
}

function useCrumbs(): Crumb[] {
  const { t } = useTranslation('top_navigation');
  const { robotName, runId = null, protocolKey = null } = useParams();
  const { pathname } = useLocation();
  const isOnDevice = useAppSelector(getIsOnDevice);
  const runTime = useRunCreatedAtTimestamp(runId);
  const protocol = useAppSelector(state => getStoredProtocol(state, protocolKey));
  // A protocol that the store doesn't hold is shown by its key. Without a key the name is null,
  // and there is no crumb.
  const protocolName = protocol
    ? getStoredProtocolDisplayName(protocol.protocolKey, protocol.srcFileNames, protocol.mostRecentAnalysis)
    : protocolKey;

  const robotPath = getRobotPath(robotName ?? '');
  const protocolPath = `/protocols/${encodeURIComponent(protocolKey ?? '')}`;
  // The keys must be encoded just as the prefixes below are, or the lookup finds nothing. A
  // missing parameter leaves an empty part in its key, but its own name is then null or undefined
  // too.
  const crumbNames: Record<string, string | null | undefined> = {
    '/devices': isOnDevice ? null : t('devices'),
    [robotPath]: robotName,
    [`${robotPath}/robot-settings`]: t('robot_settings'),
    [`${robotPath}/protocol-runs/${encodeURIComponent(runId ?? '')}`]: runTime,
    '/app-settings': t('app_settings'),
    '/labware': t('labware'),
    '/protocols': t('protocols'),
    [protocolPath]: protocolName,
    [`${protocolPath}/visualization`]: t('visualization'),
  };

  const segments = pathname.split('/').map(encodeAlike);
  // For "/protocols/abc/visualization" the prefixes are "", "/protocols", "/protocols/abc" and the
  // whole path. The empty one has no name, which leaves three crumbs.
  return segments.flatMap((_, index) => {
    const linkPath = segments.slice(0, index + 1).join('/');
    const crumbName = crumbNames[linkPath];
    return crumbName == null ? [] : { linkPath, crumbName };
  });
}

/** Whoever leads to a page may have encoded a name in it more, less or not at all. */
function encodeAlike(segment: string): string {
  try {
    // Decoding first keeps an encoded name from being encoded twice: "a b" and "a%20b" both become
    // "a%20b".
    return encodeURIComponent(decodeURIComponent(segment));
  } catch {
    // A stray percent sign makes decoding throw. Such a segment is taken as it stands, so "100%"
    // becomes "100%25".
    return encodeURIComponent(segment);
  }
}
