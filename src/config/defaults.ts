import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { app } from 'electron';
import { LEGACY_RELEASE_MANIFEST_URL } from '../web-addresses.ts';
import { migrate } from './migrations.ts';

/** The first layout of the record; the migrations carry it to the current one. */
export const DEFAULTS_V0 = {
  version: 0,
  devtools: false,
  reinstallDevtools: false,
  update: { channel: 'latest' },
  buildroot: { manifestUrl: LEGACY_RELEASE_MANIFEST_URL },
  log: { level: { file: 'debug', console: 'info' } },
  ui: {
    width: 1024,
    height: 768,
    url: { protocol: 'file:', path: 'ui/index.html' },
    webPreferences: { webSecurity: true },
  },
  analytics: { appId: randomUUID(), optedIn: true, seenOptIn: false },
  support: {
    userId: randomUUID(),
    createdAt: Math.floor(Date.now() / 1000),
    name: 'Unknown User',
    email: null,
  },
  discovery: { candidates: [] },
  labware: { directory: join(app.getPath('userData'), 'labware') },
  alerts: { ignored: [] },
  p10WarningSeen: {},
};

/** What a reset puts back. Its random identities are those of this start. */
export const DEFAULTS = migrate(DEFAULTS_V0);
