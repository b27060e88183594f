/** Settings that are fixed when the page is built; empty where the build gives none. */

export const APP_VERSION: string = import.meta.env.APP_VERSION ?? '';

/** The source that the page was built from, for developers. */
export const GIT_COMMIT: string = import.meta.env.GIT_COMMIT ?? '';
export const GIT_BRANCH: string = import.meta.env.GIT_BRANCH ?? '';

/** Where crash reports go, with the project's public key. Without it none are sent. */
export const CRASH_REPORT_DSN: string = import.meta.env.QUILLMARK_CRASH_REPORT_DSN ?? '';

/** The analytics project and its service's address. Without both nothing is sent. */
export const ANALYTICS_PROJECT_TOKEN: string = import.meta.env.QUILLMARK_ANALYTICS_TOKEN ?? '';
export const ANALYTICS_URL: string = import.meta.env.QUILLMARK_ANALYTICS_URL ?? '';

/** The secret from which the codes for factory mode and service are made. Without it nobody gets in there. */
export const ACCESS_CODE_KEY: string = import.meta.env.QUILLMARK_ACCESS_CODE_KEY ?? '';
