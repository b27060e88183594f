/** Settings that are fixed when the application is built. */

/** Where crash reports go, with the project's public key. Without it none are sent. */
export const CRASH_REPORT_DSN = process.env.QUILLMARK_CRASH_REPORT_DSN ?? '';

/** "production" in a release. */
export const BUILD_MODE = process.env.NODE_ENV ?? 'development';

/** "robot-stack" in what the maker releases; anything else in its internal builds. */
export const PROJECT = process.env.QUILLMARK_PROJECT ?? 'robot-stack';
