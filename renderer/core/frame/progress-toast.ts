import { useToaster } from './toaster-context.ts';

/** The function that keeps a notice on show for as long as something takes. */
export function useProgressToast(): <Result>(text: string, work: () => Promise<Result>) => Promise<Result> {
  const { makeToast, eatToast } = useToaster();
  return async (text, work) => {
    const toast = makeToast(text, 'info', {
      icon: { name: 'qm-spinner', spin: true },
      disableTimeout: true,
    });
    try {
      return await work();
    } finally {
      eatToast(toast);
    }
  };
}
