/** The function through which a page posts to the main process, until the page script has taken it away. */
export const BINDING = '__desktopRuntimePost';

/** The key under which the page script leaves its end of the link on the global object. */
export const RECEIVER = '__desktopRuntime';

/** The first thing that a page posts; later messages count only from the place that posted this. */
export const PAGE_STARTED = 'started';
