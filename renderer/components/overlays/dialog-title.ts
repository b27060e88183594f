import { createContext, useContext } from 'react';

/** A dialog is named by the title that it shows, wherever in the dialog that stands. */
export const DialogTitleContext = createContext<string | undefined>(undefined);

/** The id for the element that shows the title of the dialog around it. */
export function useDialogTitleId(): string | undefined {
  return useContext(DialogTitleContext);
}
