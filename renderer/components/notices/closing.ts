const ANIMATION_TIME = 500;

/** Milliseconds from the start of a notice's exit to its `onClose`: a little early, so that it never flashes up. */
export const REPORT_DELAY = ANIMATION_TIME - 50;
