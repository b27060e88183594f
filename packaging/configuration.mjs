/*
 * Builds the packager's configuration from environment variables, the files at hand and the tags
 * in git. One choice, release or internal build, decides the name, the application id, the icon,
 * the release notes and which tags count for the version. createConfiguration() brings it all
 * together, with getVersion() for the version and publishConfig() for the place of updates. Python
 * is not part of the file lists here: the hook in after-pack.mjs adds it to the finished folder.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../scripts/build.mjs';

export const RESOURCES = join(root, 'packaging/resources');

/** Packages with native parts, which stay outside of the bundled main process, and what they load. */
const NATIVE_PACKAGES = '{serialport,@serialport,usb,debug,ms,node-addon-api,node-gyp-build}/**';
/**
 * Translates the packager's names of systems into those that start the folders of prebuilt parts,
 * such as "darwin-x64".
 */
const PREBUILT_FOR = { mac: 'darwin', win: 'win32', linux: 'linux' };

/** What the packager is told, from the settings of the build environment. */
export function createConfiguration(environment = process.env) {
  // Without a project in the environment, the build counts as a release.
  const isRelease = (environment.QUILLMARK_PROJECT ?? 'robot-stack') === 'robot-stack';
  // Anything but "production" counts as development, an unset value included; signing on macOS is
  // then not forced.
  const DEV_MODE = environment.NODE_ENV !== 'production';
  // Only the exact text "true" turns signing on; "1" leaves it off.
  const isSigningWindows = environment.WINDOWS_SIGN === 'true';
  // Has to agree with after-pack.mjs, which copies this file: a bundle that names the icon without
  // the catalogue would point to nothing.
  const HAS_MAC_ASSET_CATALOG = existsSync(join(RESOURCES, 'Assets.car'));
  const productName = isRelease ? 'Quillmark' : 'Quillmark-QM3';
  const icon = isRelease ? 'icon' : 'three';
  const files = system => [
    {
      from: join(root, 'node_modules'),
      to: 'node_modules',
      filter: [
        NATIVE_PACKAGES,
        `!**/prebuilds/!(${PREBUILT_FOR[system]}-*)/**`,
        '!{usb,@serialport/bindings-cpp,node-addon-api}/{src,libusb,test}/**',
        '!**/*.{ts,map,md,cc,h,gyp}',
      ],
    },
  ];

  // Escaped placeholders in the artifact name are left for the packager to fill in, while the
  // build's id is put in here, or "local" without one.
  return {
    appId: isRelease ? 'com.quillmark.app' : 'com.quillmark.appqm3',
    productName,
    artifactName: `\${productName}-v\${version}-\${os}-${environment.BUILD_ID ?? 'local'}.\${ext}`,
    extraMetadata: {
      name: productName,
      productName,
      version: getVersion(isRelease),
      author: 'Quillmark Hollowen Inc.',
    },
    electronVersion: '39.1.2',
    // The prebuilt parts of the native packages fit. Without this hook, all dependencies would be packed, too.
    beforeBuild: async () => false,
    directories: {
      app: join(root, 'build/app'),
      output: join(root, 'build/packages'),
      buildResources: RESOURCES,
    },
    files: ['**/*', '!Makefile', '!python', '!**/.venv/**'],
    asar: true,
    asarUnpack: ['**/*.node'],
    protocols: [{ name: 'Zevo App', schemes: ['com-quillmark-zevo-app'] }],
    releaseInfo: { releaseNotesFile: isRelease ? 'release-notes.md' : 'release-notes-internal.md' },
    generateUpdatesFilesForAllChannels: true,
    publish: publishConfig(environment),
    afterPack: join(root, 'packaging/after-pack.mjs'),

    mac: {
      files: files('mac'),
      target: process.platform === 'darwin' ? ['dmg', 'zip'] : ['zip'],
      category: 'public.app-category.productivity',
      icon: `${icon}.icns`,
      type: DEV_MODE ? 'development' : 'distribution',
      forceCodeSigning: !DEV_MODE,
      gatekeeperAssess: true,
      notarize: environment.APPLE_TEAM_ID != null,
      extendInfo: {
        NSLocalNetworkUsageDescription: 'Robots are found and controlled over the local network.',
        ...(HAS_MAC_ASSET_CATALOG && { CFBundleIconName: 'AppIcon' }),
      },
    },
    dmg: { icon: `${icon}.icns`, size: '3g', shrink: false },
    win: {
      files: files('win'),
      target: ['nsis'],
      icon: `${icon}.ico`,
      forceCodeSigning: isSigningWindows,
      ...(isSigningWindows && {
        signtoolOptions: {
          publisherName: ['Quillmark Hollowen Inc.', 'QUILLMARK HOLLOWEN INC.'],
          rfc3161TimeStampServer: environment.WINDOWS_TIMESTAMP_SERVER,
          signingHashAlgorithms: ['sha256'],
          sign: join(root, 'packaging/sign-windows.mjs'),
        },
      }),
    },
    nsis: { oneClick: false, license: join(RESOURCES, 'license_en.txt') },
    linux: {
      files: files('linux'),
      target: ['AppImage'],
      executableName: 'quillmark',
      category: 'Science',
      icon: `${icon}.icns`,
    },
    appImage: { license: join(RESOURCES, 'license_en.txt') },
    toolsets: { appimage: '1.0.3' },
  };
}

/** The folder that the update server offers; null where only one half of the address is set. */
export function publishConfig({ QM_APP_DEPLOY_BUCKET: bucket, QM_APP_DEPLOY_FOLDER: folder }) {
  // With neither half set the result is null as well, and the packager gets no place to publish
  // to.
  return bucket && folder ? { provider: 'generic', url: `https://${bucket}/${folder}/` } : null;
}

/** A release's tag says its version: "v9.1.0", or "internal@9.1.0-beta.2". Between releases package.json does. */
export function getVersion(isRelease) {
  const prefix = isRelease ? 'v' : 'internal@';
  // Looks only at tags on the current commit, highest version first: with v9.1.0 and v9.2.0 on it,
  // 9.2.0 is taken. The digit after the prefix keeps out tags that merely begin with the same
  // letters.
  const git = ['tag', '--points-at', 'HEAD', '--list', `${prefix}[0-9]*`, '--sort=-version:refname'];
  // Where git cannot be started there is no output at all. That, like a commit without a fitting
  // tag, gives an empty first line, and package.json decides.
  const [tag] = (spawnSync('git', git, { cwd: root, encoding: 'utf8' }).stdout ?? '').split('\n');
  if (tag) return tag.slice(prefix.length);
  return JSON.parse(readFileSync(join(root, 'package.json'), 'utf8')).version;
}
