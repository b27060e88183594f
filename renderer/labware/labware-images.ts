import { loadNames } from '#definitions/labware/registry.ts';

/** Load names that related labware's names extend or lie in: they take only a photo of exactly their own name. */
const EXACT_MATCH_ONLY: ReadonlySet<string> = new Set([
  'milliplex_microtiter_plate',
  'milliplex_microtiter_plate_lid',
  'corning_falcon_384_wellplate_130ul_flat',
  'corning_falcon_384_wellplate_130ul_flat_lid',
  'ibidi_96_square_well_plate_300ul',
  'ibidi_96_square_well_plate_300ul_lid',
  'quillmark_96_deep_well_adapter',
  'quillmark_96_filtertiprack_1000ul',
  'quillmark_96_tiprack_1000ul',
  'quillmark_universal_flat_adapter',
  'quillmark_universal_flat_adapter_type_b',
]);

/** Photos of what holds the labware come first. */
const HOLDERS = ['aluminumblock', 'tuberack'];

export type LabwareImages = ReadonlyMap<string, readonly string[]>;

let builtInImages: LabwareImages | null = null;

/** The addresses of a labware's photos, best one first. The photos lie in the folder "photos", named after it. */
export function getLabwareImages(loadName: string): readonly string[] {
  builtInImages ??= buildSortedLabwareImages(loadNames, getAllImages());
  return builtInImages.get(loadName) ?? [];
}

/** Addresses by name. */
function getAllImages(): ReadonlyMap<string, string> {
  const files = import.meta.glob<string>('./photos/*.{jpg,png}', {
    eager: true,
    import: 'default',
    // Small ones, too, keep a file of their own: their order goes by its name.
    query: '?url&no-inline',
  });
  return new Map(
    Object.entries(files).map(([path, address]) => [path.replace(/^.*\/|\.[^.]*$/g, ''), address]),
  );
}

export function buildSortedLabwareImages(
  names: readonly string[],
  images: ReadonlyMap<string, string>,
): LabwareImages {
  const unmatched = new Set(images.keys());
  const found = names.map((loadName): [string, string[]] => {
    const matching = [...images].filter(([imageName]) => matchLoadNamesToImage(loadName, imageName));
    for (const [imageName] of matching) unmatched.delete(imageName);
    return [loadName, matching.map(([, address]) => address).sort(compareAddresses)];
  });
  // The others can be asked for by their own name.
  const others = [...unmatched].map((imageName): [string, string[]] => [imageName, [images.get(imageName)!]]);
  return new Map([...found.filter(([, addresses]) => addresses.length > 0), ...others]);
}

function matchLoadNamesToImage(loadName: string, imageName: string): boolean {
  const [wanted, given] = [loadName, imageName].map(name => name.replace(/[.-]/g, '_')) as [string, string];
  if (EXACT_MATCH_ONLY.has(loadName)) return wanted === given;
  return `_${given}_`.includes(`_${wanted}_`) || wanted.includes(given);
}

function compareAddresses(a: string, b: string): number {
  const showsHolder = (address: string) => HOLDERS.some(holder => address.includes(holder));
  return Number(showsHolder(b)) - Number(showsHolder(a)) || a.localeCompare(b);
}
