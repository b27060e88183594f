/*
 * Loads the query devtools panel only when the feature flag first has it drawn, and passes its
 * named export on as the default one that lazy requires.
 */
import { lazy, type ReactElement, Suspense } from 'react';
import { useFeatureFlag } from '../selectors/feature-flags.ts';

const Panel = lazy(async () => {
  const { ReactQueryDevtools } = await import('@tanstack/react-query-devtools/production');
  return { default: ReactQueryDevtools };
});

/** Shows developers what the window holds of robots' data. */
export function QueryCacheDevtools(): ReactElement | null {
  return useFeatureFlag('queryCacheDevtools') ? (
    <Suspense>
      <Panel initialIsOpen={false} buttonPosition="bottom-right" />
    </Suspense>
  ) : null;
}
