/*
 * Keeps the lists of USB devices and network interfaces as actions report them. The first report
 * fills both; afterwards devices come and go one at a time, while the network interfaces are
 * replaced as a whole.
 */
import type { SystemInfoAreaAction } from '#contract/actions/system-info.ts';
import type { NetworkInterface, UsbDevice } from '#contract/system-info.ts';

export interface SystemInfoState {
  usbDevices: UsbDevice[];
  networkInterfaces: NetworkInterface[];
}

const initialState: SystemInfoState = { usbDevices: [], networkInterfaces: [] };

export function systemInfoReducer(
  state: SystemInfoState = initialState,
  action: SystemInfoAreaAction,
): SystemInfoState {
  switch (action.type) {
    case 'systemInfo:INITIALIZED':
      return {
        usbDevices: action.payload.usbDevices,
        networkInterfaces: action.payload.networkInterfaces,
      };
    case 'systemInfo:USB_DEVICE_ADDED':
      return { ...state, usbDevices: [...state.usbDevices, action.payload.usbDevice] };
    case 'systemInfo:USB_DEVICE_REMOVED': {
      const { identifier } = action.payload.usbDevice;
      // The action brings its own device object, so the match goes by `identifier`; every entry
      // that has it is dropped.
      return { ...state, usbDevices: state.usbDevices.filter(device => device.identifier !== identifier) };
    }
    case 'systemInfo:NETWORK_INTERFACES_CHANGED':
      return { ...state, networkInterfaces: action.payload.networkInterfaces };
    default:
      return state;
  }
}
