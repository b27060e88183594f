import type { AccessControlSettings, AuditSettings, AuthSettings } from '#contract/robot-api/access.ts';
import { EXTENSION, LEFT, MODULE_MODELS, RIGHT } from '#definitions/constants.ts';
import { type Fault, RECOVERABLE_ERRORS } from '../faults.ts';
import type { InstrumentToAttach, Mount } from '../hardware/instruments.ts';
import { found } from '../http/replies.ts';
import type { ModuleToAttach } from '../modules/attached-modules.ts';
import type { Robot } from '../robot.ts';
import { sendSecondClient } from './second-client.ts';

/** Something that one can do to a robot by hand, or that can befall it. */
export interface Control {
  title: string;
  parameters?: Record<string, Parameter>;
  act(robot: Robot, parameters: Parameters): unknown;
}

export interface Parameter {
  /** As of an input field. */
  type: 'text' | 'number' | 'checkbox';
  hint: string;
}

/** Each control names them; they may all be missing. */
type Parameters = Record<string, unknown>;

const text = (hint: string): Parameter => ({ type: 'text', hint });
const number = (hint = ''): Parameter => ({ type: 'number', hint });
const checkbox = (hint = ''): Parameter => ({ type: 'checkbox', hint });

/** How the application names itself when it reaches the robot by the cable. */
const USB_AGENT = 'com.quillmark.app.usb';

const MOUNTS = [LEFT, RIGHT, EXTENSION].join(', ');

/** The account that comes with access control when there is none yet. */
export const FIRST_ADMIN = {
  username: 'admin',
  password: 'simulated',
  fullName: 'Ada Lindqvist',
  accountType: 'admin',
} as const;

export const CONTROLS: Record<string, Control> = {
  'open-door': { title: 'Open the door', act: ({ hardware }) => hardware.door.set('open') },
  'close-door': { title: 'Close the door', act: ({ hardware }) => hardware.door.set('closed') },
  'press-estop': {
    title: 'Press the E-stop',
    act: ({ hardware }) => hardware.estop.set('physicallyEngaged'),
  },
  'release-estop': {
    title: 'Release the E-stop; someone has to acknowledge it then',
    act: ({ hardware }) => hardware.estop.set('logicallyEngaged'),
  },
  'unplug-estop': { title: 'Unplug the E-stop', act: ({ hardware }) => hardware.estop.set('notPresent') },

  'attach-instrument': {
    title: 'Attach a pipette or the gripper',
    parameters: {
      mount: text(MOUNTS),
      model: text('such as p50_single_v3.6, p1000_96_v3.6, gripperV1.3; for the VA-2 p300_single_v2.1'),
      isCalibrated: checkbox(),
      needsFirmware: checkbox(),
      isInconsistent: checkbox('the calibration does not fit that of the other pipette'),
    },
    act: ({ hardware }, instrument) =>
      hardware.instruments.attach(instrument as unknown as InstrumentToAttach),
  },
  'detach-instrument': {
    title: 'Detach what is on a mount',
    parameters: { mount: text(MOUNTS) },
    act: ({ hardware }, { mount }) => hardware.instruments.detach(mount as Mount),
  },
  'attach-probe': {
    title: 'Put the calibration probe onto a pipette; verifyTipPresence fails without it',
    parameters: { mount: text(`${LEFT}, ${RIGHT}`) },
    act: ({ hardware }, { mount }) => hardware.instruments.probes.add(mount as Mount),
  },
  'detach-probe': {
    title: 'Take the calibration probe off',
    parameters: { mount: text(`${LEFT}, ${RIGHT}`) },
    act: ({ hardware }, { mount }) => hardware.instruments.probes.delete(mount as Mount),
  },
  'attach-module': {
    title: 'Plug in a module',
    parameters: {
      model: text(MODULE_MODELS.join(', ')),
      serialNumber: text('made up if missing'),
      hasAvailableUpdate: checkbox(),
      hubPort: number('of the hub on which it hangs, if it does'),
    },
    act: ({ hardware }, module) => hardware.modules.attach(module as unknown as ModuleToAttach),
  },
  'detach-module': {
    title: 'Unplug a module',
    parameters: { serialNumber: text('see GET /modules') },
    act: ({ hardware }, { serialNumber }) => hardware.modules.detach(String(serialNumber)),
  },
  'handle-module': {
    title: 'Do something to a module by hand',
    parameters: {
      serialNumber: text('see GET /modules'),
      action: text(
        'of a stacker: open the hopper door, close the hopper door, take it off its pins, put it onto its pins, take the shuttle away, put the shuttle back',
      ),
    },
    act: ({ hardware }, { serialNumber, action }) =>
      hardware.modules.handle(String(serialNumber), String(action)),
  },
  'break-module': {
    title: 'Let a module report an error',
    parameters: { serialNumber: text('see GET /modules'), errorDetails: text('none mends it') },
    act({ hardware }, { serialNumber, errorDetails }) {
      const module = found(hardware.modules.find(String(serialNumber)), `module ${serialNumber}`);
      module.errorDetails = errorDetails == null ? undefined : String(errorDetails);
    },
  },

  'hold-reader-lid': {
    title: 'Leave the gripper with the lid of the plate reader; only a current run tells of it',
    parameters: { slot: text('of the reader, such as D3') },
    act({ hardware }, { slot }) {
      hardware.gripper.heldLabware = {
        labwareURI: 'quillmark/quillmark_zevo_lid_absorbance_plate_reader_module/1',
        location: { addressableAreaName: `absorbanceReaderV1${slot}` },
        shouldPlaceDown: true,
      };
    },
  },

  'refuse-next-request': {
    title: 'Refuse the next request of a kind',
    parameters: {
      route: text('as in the table of the resource: POST /runs, GET /runs/:runId'),
      status: number('of the answer'),
      detail: text('the reason that it gives'),
    },
    act: ({ refusals }, { route, status = 500, detail = 'Refused, as you asked.' }) =>
      refusals.set(String(route), { status: Number(status), detail: String(detail) }),
  },
  'fail-next-command': {
    title: 'Let the next command fail',
    parameters: {
      errorType: text(
        `recoverable are ${Object.keys(RECOVERABLE_ERRORS).join(', ')}; anything else ends the run`,
      ),
      commandType: text('such as aspirate, or updateFirmware for an update of firmware; any if missing'),
      errorCode: text('such as 2003'),
      detail: text('the text that the user reads'),
    },
    act: ({ hardware }, fault) => hardware.faults.add(fault as unknown as Fault),
  },
  'set-speed': {
    title: 'Let time go faster or slower',
    parameters: { speed: number('1 is real time') },
    act: ({ clock }, { speed }) => clock.setSpeed(Number(speed)),
  },

  'send-second-client': {
    title: 'Let somebody at another computer work with the robot',
    parameters: {
      work: text('recover, cancel, measure, or hold a maintenance run; none lets them leave'),
    },
    act: (robot, { work }) => sendSecondClient(robot, work),
  },

  'plug-in-drive': {
    title: 'Plug a USB stick into the robot; its folder stands among the states of the robot',
    act: ({ usbDrive }) => usbDrive.plugIn(),
  },
  'pull-drive': { title: 'Pull the USB stick', act: ({ usbDrive }) => usbDrive.pull() },
  'connect-computer': {
    title: 'Plug a computer with the application into the USB port, or unplug it',
    parameters: { isPluggedIn: checkbox() },
    act({ connections }, { isPluggedIn }) {
      for (const connection of connections) {
        if (connection.agent === USB_AGENT) connections.delete(connection);
      }
      if (isPluggedIn === true) connections.add({ agent: USB_AGENT });
    },
  },

  disconnect: {
    title: 'Take the robot off the network',
    act: ({ network }) => network.isConnected.set(false),
  },
  'fall-silent': {
    title: 'Take it off the network without an answer: requests wait for ever',
    act: ({ network }) => network.isSilent.set(true),
  },
  connect: {
    title: 'Bring it back',
    act({ network }) {
      network.isSilent.set(false);
      network.isConnected.set(true);
    },
  },
  'answer-late': {
    title: 'Let every answer come late',
    parameters: { seconds: number('0 is at once') },
    act({ network }, { seconds = 0 }) {
      network.secondsLate = Number(seconds);
    },
  },
  'switch-network-cable': {
    title: 'Plug in the network cable, or leave the robot on its Wi-Fi alone',
    parameters: { isPluggedIn: checkbox() },
    act({ network }, { isPluggedIn }) {
      network.hasCable = isPluggedIn === true;
    },
  },
  'change-address': {
    title: 'Give it another address',
    parameters: { address: text('such as 127.0.0.9') },
    act: ({ network }, { address }) => network.address.set(String(address)),
  },
  'switch-on': { title: 'Switch it on after a shutdown', act: ({ power }) => void power.switchOn() },
  restart: { title: 'Restart it', act: ({ power }) => void power.restart() },
  'set-version': {
    title: 'Let it run another version of the robot software',
    parameters: { version: text('such as 9.0.0') },
    act: ({ identity }, { version }) => {
      identity.version = String(version);
    },
  },
  'forget-update-sessions': {
    title: 'Make it a robot that has never had an update',
    act: ({ identity }) => {
      identity.hasUpdateSessions = false;
    },
  },
  'fill-disk': {
    title: 'Fill its disk: with access control the application starts no run then',
    act: ({ disk }) => {
      disk.isFull = true;
    },
  },
  'clear-disk': {
    title: 'Clear its disk',
    act: ({ disk }) => {
      disk.isFull = false;
    },
  },

  'switch-access-control': {
    title: `Switch access control on or off. The first user is ${FIRST_ADMIN.username}, password ${FIRST_ADMIN.password}`,
    parameters: { isOn: checkbox() },
    act({ access }, { isOn }) {
      access.isOn = isOn === true;
      if (access.isOn && access.accounts.list().length === 0) access.accounts.create(FIRST_ADMIN);
    },
  },
  'demand-notes': {
    title: 'Ask for a note with every change',
    parameters: { requireReasonForInteraction: checkbox(), minLengthOfReasonForInteraction: number() },
    act: ({ access }, settings) =>
      Object.assign(access.auditSettings, settings as unknown as Partial<AuditSettings>),
  },
  'set-login-rules': {
    title: 'Change the rules for logins',
    parameters: { idleLogout: number('seconds'), maxNumberOfLoginAttempts: number() },
    act: ({ access }, settings) => Object.assign(access.authSettings, settings as Partial<AuthSettings>),
  },
  'set-sign-off': {
    title: 'Ask for signatures and saved logs',
    parameters: { requireSignoffForProtocolLog: checkbox(), requireLogsToBeSavedInApp: checkbox() },
    act: ({ access }, settings) => Object.assign(access.settings, settings as Partial<AccessControlSettings>),
  },
  'lock-user': {
    title: 'Refuse a user',
    parameters: { username: text('who') },
    act: ({ access }, { username }) => access.accounts.change(String(username), { locked: true }),
  },
  'expire-password': {
    title: 'Let the password of a user be too old',
    parameters: { username: text('who') },
    act: ({ access }, { username }) =>
      access.accounts.change(String(username), {
        resetPassword: true,
        passwordResetReason: 'passwordExpired',
      }),
  },
  'expire-logins': { title: 'End all logins', act: ({ access }) => access.logins.end() },
};
