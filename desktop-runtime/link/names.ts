/** The function through which a page posts to the main process, until the page script has taken it away. */
export const BINDING = '__desktopRuntimePost';

/** The key under which the page script leaves its end of the link on the global object. */
export const RECEIVER = '__desktopRuntime';

/** The first thing that a page posts; later messages count only from the place that posted this. */
export const PAGE_STARTED = 'started';

/** Stands before the name of a message that is kept for the other side, in the place of the message. */
export const PARCEL = 'parcel:';

/** From this length on a message travels beside the control link, which takes a second for 20 million characters. */
export const PARCEL_LENGTH = 200_000;
