import { useDispatch, useSelector, useStore } from 'react-redux';
import type { Dispatch } from '#contract/action.ts';
import type { WindowStore } from './create-window-store.ts';
import type { State } from './state.ts';

export const useAppDispatch = useDispatch as () => Dispatch;
export const useAppSelector = useSelector.withTypes<State>();
export const useAppStore = useStore as unknown as () => WindowStore;
