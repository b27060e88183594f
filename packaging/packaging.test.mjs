/*
 * Runs the packaging steps against a temporary folder, with nothing fetched from outside and
 * nothing really signed. Settings and the choice of Python are checked through plain calls, with
 * an environment or a fake installer passed in. The Python and signing tests go further: a local
 * HTTP server hands out a small archive whose interpreter is a shell script, and another script
 * takes the place of smctl. These scripts write down their arguments, which the tests read back.
 * Each test starts with a new folder, and so with an empty download cache.
 */
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { chmodSync, existsSync, mkdirSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import afterPack from './after-pack.mjs';
import { createConfiguration } from './configuration.mjs';
import { pythonInstall } from './python.mjs';
import sign from './sign-windows.mjs';

let folder;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'packaging-'));
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

function writeProgram(path, ...lines) {
  mkdirSync(join(path, '..'), { recursive: true });
  writeFileSync(path, ['#!/bin/sh', ...lines].join('\n'));
  chmodSync(path, 0o755);
}

test('the settings of the build environment decide about identity, signing and updates', () => {
  expect(createConfiguration({})).toMatchObject({
    appId: 'com.quillmark.app',
    productName: 'Quillmark',
    publish: null,
    mac: { icon: 'icon.icns', type: 'development', forceCodeSigning: false },
    win: { icon: 'icon.ico', forceCodeSigning: false },
  });
  expect(createConfiguration({}).win).not.toHaveProperty('signtoolOptions');
  // A bucket alone gives no update address; below, it comes with a folder and both end up in the
  // address.
  expect(createConfiguration({ QM_APP_DEPLOY_BUCKET: 'builds.example' }).publish).toBeNull();

  const internal = createConfiguration({
    QUILLMARK_PROJECT: 'qm3',
    NODE_ENV: 'production',
    WINDOWS_SIGN: 'true',
    QM_APP_DEPLOY_BUCKET: 'builds.example',
    QM_APP_DEPLOY_FOLDER: 'app',
  });
  expect(internal).toMatchObject({
    appId: 'com.quillmark.appqm3',
    productName: 'Quillmark-QM3',
    publish: { provider: 'generic', url: 'https://builds.example/app/' },
    mac: { icon: 'three.icns', type: 'distribution', forceCodeSigning: true },
    win: { forceCodeSigning: true, signtoolOptions: { signingHashAlgorithms: ['sha256'] } },
  });
});

test('each package gets the Python of its system; on macOS only the universal one', async () => {
  const install = vi.fn(async () => true);
  const pack = (electronPlatformName, arch) =>
    afterPack(
      {
        electronPlatformName,
        arch,
        outDir: folder,
        appOutDir: folder,
        packager: { appInfo: { productFilename: 'Q' } },
      },
      { install },
    );
  await pack('linux', 1);
  await pack('win32', 3);
  await pack('darwin', 1);
  // Four packages but three installs: of the two for darwin just one calls the installer, and it
  // asks for the x64 Python.
  await pack('darwin', 4);
  expect(install.mock.calls).toEqual([
    ['linux', ['x64'], join(folder, 'resources/python')],
    ['win32', ['arm64'], join(folder, 'resources/python')],
    ['darwin', ['x64'], join(folder, 'Q.app/Contents/Resources/python')],
  ]);
});

describeOnUnix(() => {
  let server;
  let requests;
  let archive;
  let settings;

  beforeEach(async () => {
    // The fake interpreter writes its arguments to a file beside itself. That file moves into the
    // package with the rest of the tree, so the test can read there how pip was called.
    writeProgram(join(folder, 'source/python/bin/python3.12'), 'echo "$@" > "$(dirname "$0")/arguments"');
    // The archive holds one top folder, python, which the unpacking strips off with
    // --strip-components=1.
    execFileSync('tar', ['-czf', join(folder, 'python.tar.gz'), '-C', join(folder, 'source'), 'python']);
    archive = readFileSync(join(folder, 'python.tar.gz'));
    // The plus sign in the name shows whether the address is encoded: it has to arrive as %2B.
    const entry = { file: 'python+1.tar.gz', sha256: createHash('sha256').update(archive).digest('hex') };
    requests = [];
    server = createServer((request, response) => {
      requests.push(request.url);
      // Reads the variable at each request, so a test can swap the archive while the server runs.
      response.end(archive);
    });
    await new Promise(resolve => server.listen(0, '127.0.0.1', resolve));
    settings = {
      USE_PYTHON: true,
      baseUrl: `http://127.0.0.1:${server.address().port}/releases`,
      packageSources: '/robot',
      archives: { linux: { x64: entry, fallback: entry } },
      base: join(folder, 'base'),
    };
  });
  afterEach(() => new Promise(resolve => server.close(resolve)));

  const install = (platform, architecture, target) =>
    pythonInstall(platform, [architecture], join(folder, target), settings);

  test('Python is fetched once, checked, filled and moved into the package', async () => {
    await install('linux', 'x64', 'first');
    const pip = readFileSync(join(folder, 'first/x64/bin/arguments'), 'utf8');
    expect(pip).toMatch(/^-m pip install --target=\S+site-packages \/robot\/.+ pandas==2\.3\.3\n$/);
    await install('linux', 'x64', 'second');
    // Still one request after two installs: the second found the cached file with the right
    // digest.
    expect(requests).toEqual(['/releases/python%2B1.tar.gz']);

    // A copy that has been damaged meanwhile is replaced.
    writeFileSync(join(settings.base, 'download/linux/x64/python+1.tar.gz'), 'damaged');
    await install('linux', 'x64', 'third');
    expect(requests).toHaveLength(2);
    // An architecture without an archive of its own takes the fallback.
    await install('linux', 'riscv', 'fourth');
    expect(existsSync(join(folder, 'fourth/riscv/bin/python3.12'))).toBe(true);
  });

  test('a package is never made with a Python that is wrong, missing or not filled', async () => {
    await expect(install('beos', 'x64', 'target')).rejects.toThrow('No standalone Python found for beos+x64');
    const whole = archive;
    archive = Buffer.from('something else');
    await expect(install('linux', 'x64', 'target')).rejects.toThrow('Standalone Python SHA256 mismatch');
    // The digest is compared before the folder is made, so a wrong download leaves nothing in the
    // cache.
    expect(existsSync(join(settings.base, 'download'))).toBe(false);
    archive = whole;
    settings.archives.linux.x64 = { file: 'unknown.tar.gz' };
    await expect(install('linux', 'x64', 'target')).rejects.toThrow('digest of unknown.tar.gz');
    expect(existsSync(join(folder, 'target'))).toBe(false);
    // The entry still lacks its digest, yet this resolves, because the switch is looked at before
    // anything else.
    settings.USE_PYTHON = false;
    await expect(install('linux', 'x64', 'target')).resolves.toBe(true);
  });

  test('a program is signed and its signature checked; a failure of either ends the build', () => {
    const log = join(folder, 'calls');
    // One line for each argument, so a path with a blank in it shows up whole, or split if it was
    // passed wrongly.
    const record = `for argument in "$@"; do echo "$argument" >> '${log}'; done`;
    const environment = {
      PATH: `${folder}:${process.env.PATH}`,
      WINDOWS_SIGN: 'true',
      SM_KEYPAIR_ALIAS: 'release key',
      WINDOWS_CSC_FILEPATH: '/keys/certificate.pem',
      SM_CODE_SIGNING_CERT_SHA1_HASH: 'ab12',
    };
    writeProgram(join(folder, 'smctl'), record);
    sign({ path: '/out/My App.exe' }, environment);
    expect(
      readFileSync(log, 'utf8')
        .split('\n')
        .filter(line => !/^--(exit|fail|verb)/.test(line)),
    ).toEqual([
      'sign',
      '--keypair-alias=release key',
      '--input',
      '/out/My App.exe',
      '--certificate=/keys/certificate.pem',
      'sign',
      'verify',
      '--fingerprint=ab12',
      '--input=/out/My App.exe',
      '',
    ]);

    // Succeeds at signing, where the second argument is the key pair's alias, and ends with status
    // 1 at verifying, where it is verify. So the error comes from the check of the signature.
    writeProgram(join(folder, 'smctl'), '[ "$2" != verify ]');
    expect(() => sign({ path: 'a.exe' }, environment)).toThrow('smctl ended with status 1');
    // The failing smctl is still in place, so returning without an error shows that its check
    // wasn't run.
    expect(sign({ path: 'a.exe' }, { ...environment, WINDOWS_SIGN: 'false' })).toBeUndefined();
  });
});

/** The stand-ins for Python and the signing tool are shell scripts. */
function describeOnUnix(tests) {
  if (process.platform !== 'win32') tests();
}
