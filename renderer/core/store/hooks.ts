/*
 * Gives the react-redux hooks this store's types, so that components needn't name them; at runtime
 * they are unchanged.
 */
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { Dispatch } from '#contract/action.ts';
import type { State, WindowStore } from './state.ts';

export const useAppDispatch = useDispatch as () => Dispatch;
export const useAppSelector = useSelector.withTypes<State>();
export const useAppStore = useStore as unknown as () => WindowStore;
