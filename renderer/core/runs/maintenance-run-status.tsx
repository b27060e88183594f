import {
  createContext,
  type ReactElement,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { HostOverride } from '../api/host.ts';
import { useApiHostWith } from '../api/host-context.ts';
import type { CreateMaintenanceRunData, MaintenanceRunBody } from '../api/maintenance-runs.ts';
import type { DocumentationState, DocumentedAction } from '../data/documentation-state.ts';
import type { WriteOptions } from '../data/documented-mutation.ts';
import { useCreateMaintenanceRunMutation } from '../data/maintenance-run-writes.ts';
import { useNotifyCurrentMaintenanceRun } from '../data/notified-queries.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { confirmTakeover, rememberOwnRun } from './confirm-takeover.tsx';

const MAINTENANCE_RUN_POLL_MS = 5000;

export interface MaintenanceRunIds {
  /** Of the robot, whoever began it. */
  currentRunId: string | null;
  /** Of the one that this touchscreen began. */
  oddRunId: string | null;
  /** This window is beginning one. */
  oddRunPending: boolean;
}

type Update = MaintenanceRunIds | ((ids: MaintenanceRunIds) => MaintenanceRunIds);

interface MaintenanceRunStatus {
  getRunIds: () => MaintenanceRunIds;
  setOddRunIds: (update: Update) => void;
}

const NO_RUNS: MaintenanceRunIds = { currentRunId: null, oddRunId: null, oddRunPending: false };

export const MaintenanceRunContext = createContext<MaintenanceRunStatus>({
  getRunIds: () => NO_RUNS,
  setOddRunIds: () => {},
});

export function useMaintenanceRunContext(): MaintenanceRunStatus {
  return useContext(MaintenanceRunContext);
}

/** Knows which maintenance run goes on, and whether this display began it. One for each window's root. */
export function MaintenanceRunStatusProvider({ children }: { children?: ReactNode }): ReactElement {
  const latestIds = useRef(NO_RUNS);
  const [ids, setIds] = useState(NO_RUNS);
  const options = { refetchInterval: MAINTENANCE_RUN_POLL_MS };
  const currentRunId = useNotifyCurrentMaintenanceRun(options).data?.data.id ?? null;

  const setOddRunIds = useCallback((update: Update) => {
    latestIds.current = typeof update === 'function' ? update(latestIds.current) : update;
    setIds(latestIds.current);
  }, []);

  useEffect(() => setOddRunIds(old => ({ ...old, currentRunId })), [currentRunId, setOddRunIds]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: readers are drawn again when the ids change
  const status = useMemo(() => ({ getRunIds: () => latestIds.current, setOddRunIds }), [ids, setOddRunIds]);
  return <MaintenanceRunContext value={status}>{children}</MaintenanceRunContext>;
}

/**
 * Begins a maintenance run that this window is known to have begun. Where that would end somebody else's, the user may
 * think better of it, which rejects like a cancelled note.
 */
export function useCreateTargetedMaintenanceRunMutation(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
  options?: WriteOptions<CreateMaintenanceRunData, MaintenanceRunBody>,
  hostOverride?: HostOverride,
) {
  const isOnDevice = useAppSelector(getIsOnDevice);
  const { setOddRunIds } = useMaintenanceRunContext();
  const host = useApiHostWith(hostOverride);
  const mutation = useCreateMaintenanceRunMutation(documentationState, actions, options, hostOverride);

  async function createTargetedMaintenanceRun(
    run: CreateMaintenanceRunData,
    callOptions?: Parameters<typeof mutation.createMaintenanceRun>[1],
  ): Promise<MaintenanceRunBody> {
    setOddRunIds(ids => ({ ...ids, oddRunPending: true }));
    try {
      // The robot's own screen shows who else works with it, and lets nobody begin anything meanwhile.
      if (!isOnDevice) await confirmTakeover(host);
      const response = await mutation.createMaintenanceRun(run, callOptions);
      const { id } = response.data;
      rememberOwnRun(id);
      if (isOnDevice) setOddRunIds({ currentRunId: id, oddRunId: id, oddRunPending: false });
      return response;
    } finally {
      setOddRunIds(ids => ({ ...ids, oddRunPending: false }));
    }
  }
  return { ...mutation, createTargetedMaintenanceRun };
}
