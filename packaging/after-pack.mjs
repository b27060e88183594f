/*
 * Adds Python, and on macOS the icon catalogue, to an application folder that the packager has put
 * together. Other systems get Python for their own architecture at once. On macOS the hook runs
 * for the folders of single architectures and for the universal one, and only the last gets
 * Python.
 */
import { existsSync } from 'node:fs';
import { copyFile, mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { RESOURCES } from './configuration.mjs';
import { pythonInstall } from './python.mjs';

/**
 * The packager gives the architecture as a number, which is the place in this list: 1 is x64, 3 is
 * arm64.
 */
const ARCHITECTURES = ['ia32', 'x64', 'armv7l', 'arm64', 'universal'];

/** Completes an application folder before it is signed. The packager calls it for each one that it has put together. */
export default async function afterPack(context, { install = pythonInstall } = {}) {
  const { arch, outDir, appOutDir, packager } = context;
  const platform = context.electronPlatformName ?? packager.platform.nodeName;
  const productFileName = packager.appInfo.productFilename;
  const architecture = ARCHITECTURES[arch];
  console.log(`after-pack: outDir: ${outDir}, applicationOutDir: ${appOutDir}, archStr ${architecture}`);

  if (platform !== 'darwin') {
    console.log(`After-pack: Packing python for ${platform}/${architecture} to ${appOutDir}`);
    const result = await install(platform, [architecture], join(appOutDir, 'resources/python'));
    console.log(`After-pack: done after packing python for one arch: ${result}`);
    return result;
  }

  // Comes before the check of the architecture, so that the intermediate applications get the icon
  // as well.
  await copyAssetCar(appOutDir, productFileName);
  if (architecture !== 'universal') {
    console.log(
      `After-pack: on darwin we only pack python on final universal app creation, not intermediate ${architecture} app creation`,
    );
    return true;
  }
  const bundle = join(appOutDir, `${productFileName}.app`);
  console.log(`After-pack: Packing python for darwin/universal as darwin/x64 to ${bundle}`);
  // The universal application carries the x64 Python alone.
  const result = await install('darwin', ['x64'], join(bundle, 'Contents/Resources/python'));
  console.log(`After pack: done after packing python for universal: ${result}`);
  return result;
}

/** The icon for newer versions of macOS, where there is one. */
export async function copyAssetCar(appOutDir, productFileName, source = join(RESOURCES, 'Assets.car')) {
  // Without the catalogue nothing is copied; the configuration checks for the same file before it
  // names the icon.
  if (!existsSync(source)) return;
  const target = join(appOutDir, `${productFileName}.app/Contents/Resources/Assets.car`);
  await mkdir(dirname(target), { recursive: true });
  await copyFile(source, target);
}
