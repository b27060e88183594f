/**
 * Where a labware's details lead for more about its supplier: home pages, since pages of single products
 * come and go.
 */
const HOME_PAGES = {
  Agilent: 'https://www.agilent.com',
  'Applied Biosystems': 'https://www.thermofisher.com',
  Armadillo: 'https://www.thermofisher.com',
  Axygen: 'https://www.corning.com',
  'Bio-Rad': 'https://www.bio-rad.com',
  Corning: 'https://www.corning.com',
  Empore: 'https://www.cdsanalytical.com',
  Eppendorf: 'https://www.eppendorf.com',
  Falcon: 'https://www.corning.com',
  GEB: 'https://www.generabiotech.com',
  'Luna Nanotech': 'https://www.lunananotech.com',
  Millipore: 'https://www.sigmaaldrich.com',
  NEST: 'https://www.nest-biotech.com',
  Pall: 'https://www.pall.com',
  Quillmark: 'https://quillmark.example',
  'Thermo Scientific': 'https://www.thermofisher.com',
  TipOne: 'https://www.usascientific.com',
  'USA Scientific': 'https://www.usascientific.com',
} as const;

export type Vendor = keyof typeof HOME_PAGES;

/** The `links` of a brand. A few brands list more than one page. */
export function linksTo(vendor: Vendor, count = 1): string[] {
  return Array.from({ length: count }, () => HOME_PAGES[vendor]);
}
