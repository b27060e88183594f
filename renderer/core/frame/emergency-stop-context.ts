import { createContext, useContext } from 'react';

/** Whether the user has closed the dialog of the missing emergency stop. Kept while pages change. */
export const EmergencyStopContext = createContext<{
  isEmergencyStopModalDismissed: boolean;
  setIsEmergencyStopModalDismissed: (isDismissed: boolean) => void;
}>({
  isEmergencyStopModalDismissed: false,
  setIsEmergencyStopModalDismissed: () => {},
});

export function useEstopModalDismissed() {
  return useContext(EmergencyStopContext);
}
