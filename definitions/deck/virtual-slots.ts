/**
 * Every place of the newer deck by its field on a grid of rows A to D and columns 1 to 4.
 * The lid docks of the absorbance reader have none.
 */
export const VIRTUAL_SLOT_AREAS: Readonly<Record<string, readonly string[]>> = {
  VSA1: ['A1', 'magneticBlockV1A1', 'temperatureModuleV2A1', 'heaterShakerV1A1', 'movableTrashA1'],
  VSB1: [
    ...['B1', 'magneticBlockV1B1', 'temperatureModuleV2B1', 'heaterShakerV1B1', 'movableTrashB1'],
    'thermocyclerModuleV2',
  ],
  VSC1: ['C1', 'magneticBlockV1C1', 'temperatureModuleV2C1', 'heaterShakerV1C1', 'movableTrashC1'],
  VSD1: ['D1', 'magneticBlockV1D1', 'temperatureModuleV2D1', 'heaterShakerV1D1', 'movableTrashD1'],
  VSA2: ['A2', 'magneticBlockV1A2'],
  VSB2: ['B2', 'magneticBlockV1B2'],
  VSC2: ['C2', 'magneticBlockV1C2'],
  VSD2: ['D2', 'magneticBlockV1D2'],
  VSA3: [
    ...['A3', 'magneticBlockV1A3', 'temperatureModuleV2A3', 'heaterShakerV1A3', 'movableTrashA3'],
    ...['absorbanceReaderV1A3', 'vacuumModuleV1A3'],
  ],
  VSB3: [
    ...['B3', 'magneticBlockV1B3', 'temperatureModuleV2B3', 'heaterShakerV1B3', 'movableTrashB3'],
    'absorbanceReaderV1B3',
  ],
  VSC3: [
    ...['C3', 'magneticBlockV1C3', 'temperatureModuleV2C3', 'heaterShakerV1C3', 'movableTrashC3'],
    'absorbanceReaderV1C3',
  ],
  VSD3: [
    ...['D3', 'magneticBlockV1D3', 'temperatureModuleV2D3', 'heaterShakerV1D3', 'movableTrashD3'],
    ...['96ChannelWasteChute', '1ChannelWasteChute', '8ChannelWasteChute', 'gripperWasteChute'],
    'absorbanceReaderV1D3',
  ],
  VSA4: ['fakeA4', 'A4', 'zevoStackerModuleV1A4', 'vacuumModuleV1DockA4'],
  VSB4: ['fakeB4', 'B4', 'zevoStackerModuleV1B4'],
  VSC4: ['fakeC4', 'C4', 'zevoStackerModuleV1C4'],
  VSD4: ['fakeD4', 'D4', 'zevoStackerModuleV1D4'],
};
