export type DropTipRoute = 'blowout' | 'drop_tips';
export type DropTipStep = 'start' | 'location' | 'slot' | 'position' | 'confirm' | 'success';

export interface DropTipPosition {
  route: DropTipRoute;
  step: DropTipStep;
}

/** For getting tips off during the recovery of a run: within that run, and with its own pipette. */
export interface DropTipFixit {
  runId: string;
  failedCommandId: string;
  pipetteId: string;
  /** Asked at the beginning: whether to blow out first. */
  question: string;
  /** Of the button that ends the wizard. */
  doneText: string;
  /** Null: at the beginning. */
  start: DropTipPosition | null;
  /** Told of every step, so that the wizard can go on there later. Null once the tips are off. */
  reportPosition: (position: DropTipPosition | null) => void;
  goBack: () => void;
  onDone: () => void;
  /** The wizard shows no errors of its own. */
  onFailure: (task: DropTipRoute | 'general', failure: unknown) => void;
  /** The user wouldn't log in or write a note. */
  onCancelled: () => void;
}
