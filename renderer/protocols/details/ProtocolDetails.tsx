import { type ReactElement, useEffect } from 'react';
import { Navigate, useParams } from 'react-router';
import { fetchStoredProtocols } from '#contract/actions/protocols.ts';
import { getStoredProtocol } from '#core/selectors/stored-protocols.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useAddFailureToast } from '../list/useAddFailureToast.ts';
import { ProtocolDetailsContents } from './ProtocolDetailsContents.tsx';

/** The page of one protocol. It leads back to all of them when there is no such protocol, or no longer. */
export function ProtocolDetails(): ReactElement {
  const { protocolKey = null } = useParams();
  const dispatch = useAppDispatch();
  const protocol = useAppSelector(state => getStoredProtocol(state, protocolKey));

  useAddFailureToast();
  useEffect(() => {
    dispatch(fetchStoredProtocols());
  }, [dispatch]);

  if (protocol === null) return <Navigate to="/protocols" replace />;
  return <ProtocolDetailsContents key={protocolKey} {...protocol} />;
}
