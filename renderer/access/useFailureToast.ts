import { isInsufficientScopeError } from '#core/api/refusals.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { upperCaseFirst } from '#renderer/localization/formats.ts';

/** Tells what went wrong, unless the user has cancelled it or hears of missing rights anyway. */
export function useFailureToast(): (error: unknown) => void {
  const { makeToast } = useToaster();
  return error => {
    if (isDocumentedMutationError(error) || isInsufficientScopeError(error)) return;
    makeToast(upperCaseFirst(getErrorMessage(error)), 'error', { closeButton: true });
  };
}
