/** What the page that sets up a run shows: the overview, or one of its steps. */
export type SetupScreen =
  'prepare to run' | 'instruments' | 'modules' | 'offsets' | 'labware' | 'camera' | 'view only parameters';

export interface SetupScreenProps {
  runId: string;
  setSetupScreen: (screen: SetupScreen) => void;
}
