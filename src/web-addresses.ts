/** The maker's pages and files on the web that the main process opens or names. */
const MAKER = 'https://quillmark.example';

export const HOME_PAGE = MAKER;
export const ISSUE_PAGE = `${MAKER}/app/issues`;
export const LICENSE_AGREEMENT_PAGE = `${MAKER}/eula`;
export const QM2_APP_DOWNLOAD_PAGE = `${MAKER}/qm2-app`;

/** Where the older robot's releases were once listed. Kept in the configuration, no longer read. */
export const LEGACY_RELEASE_MANIFEST_URL = 'https://releases.quillmark.example/qm2/releases.json';

/** The lists of the robots' releases, for released and for internal builds of this application. */
const RELEASE_SERVER = 'https://releases.quillmark.example/app-matched';
export const RELEASE_MANIFEST_URLS = {
  qm2: `${RELEASE_SERVER}/qm2/releases.json`,
  zevo: `${RELEASE_SERVER}/zevo/releases.json`,
};
export const INTERNAL_RELEASE_MANIFEST_URLS = {
  qm2: `${RELEASE_SERVER}/internal/qm2/releases.json`,
  zevo: `${RELEASE_SERVER}/internal/zevo/releases.json`,
};
