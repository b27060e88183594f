import type { BrowserWindow } from 'electron';
import type { MqttClient } from 'mqtt';
import { FAILURE_STATUSES, type NotifyFailure, type NotifyTopic } from '#contract/notify.ts';

const NO_CONNECTION = 'IP is not associated with a connection';

export interface HostData {
  /** None while it is being made, and when that has failed. */
  client: MqttClient | null;
  subscriptions: Set<NotifyTopic>;
  pendingSubs: Set<NotifyTopic>;
  pendingUnsubs: Set<NotifyTopic>;
  /** None while the connection is being made or is up. */
  unreachableStatus: NotifyFailure | null;
}

/**
 * The connections to the brokers of robots, one for each robot, and the windows that hear what comes through them.
 *
 * Windows name a robot by one of its addresses, while connections belong to its name; each operation takes what its
 * callers have. Changes are made during the call, and their failures come as rejections.
 */
export class ConnectionStore {
  /** A new connection attempt replaces the robot's record; none is ever removed. */
  readonly #hostsByRobotName = new Map<string, HostData>();
  readonly #robotNamesByIP = new Map<string, string>();
  readonly #receiverWindows = new Set<BrowserWindow>();
  readonly #knownPortBlockedIPs = new Set<string>();

  getReceiverWindows(): ReadonlySet<BrowserWindow> {
    return this.#receiverWindows;
  }

  addReceiverWindow(window: BrowserWindow): void {
    this.#receiverWindows.add(window);
    window.once('closed', () => this.#receiverWindows.delete(window));
  }

  associateIPWithRobotName(ip: string, robotName: string): void {
    this.#robotNamesByIP.set(ip, robotName);
  }

  getRobotNameByIP(ip: string): string | null {
    return this.#robotNamesByIP.get(ip) ?? null;
  }

  getIPsOfRobot(robotName: string): string[] {
    return [...this.#robotNamesByIP].filter(([, name]) => name === robotName).map(([ip]) => ip);
  }

  getAllBrokersInStore(): string[] {
    return [...this.#hostsByRobotName.keys()];
  }

  getClient(ip: string): MqttClient | null {
    return this.#getHostDataByIP(ip)?.client ?? null;
  }

  getClientOfRobot(robotName: string): MqttClient | null {
    return this.#hostsByRobotName.get(robotName)?.client ?? null;
  }

  /** A refused connection is told as such only once, since windows count it; later it is one failure among others. */
  getFailedConnectionStatus(ip: string): NotifyFailure | null {
    const host = this.#getHostDataByIP(ip);
    const status = host?.unreachableStatus ?? null;
    if (host && status === FAILURE_STATUSES.ECONNREFUSED) {
      host.unreachableStatus = FAILURE_STATUSES.ECONNFAILED;
    }
    return status;
  }

  isConnectedToBroker(robotName: string): boolean {
    return this.getClientOfRobot(robotName)?.connected ?? false;
  }

  isConnectingToBroker(robotName: string): boolean {
    return !this.getClientOfRobot(robotName) && !this.isConnectionTerminated(robotName);
  }

  isConnectionTerminated(robotName: string): boolean {
    const host = this.#hostsByRobotName.get(robotName);
    return !host || host.unreachableStatus !== null;
  }

  isPendingSub(robotName: string, topic: NotifyTopic): boolean {
    return this.#hostsByRobotName.get(robotName)?.pendingSubs.has(topic) ?? false;
  }

  isActiveSub(robotName: string, topic: NotifyTopic): boolean {
    return this.#hostsByRobotName.get(robotName)?.subscriptions.has(topic) ?? false;
  }

  isPendingUnsub(ip: string, topic: NotifyTopic): boolean {
    return this.#getHostDataByIP(ip)?.pendingUnsubs.has(topic) ?? false;
  }

  isKnownPortBlockedIP(ip: string): boolean {
    return this.#knownPortBlockedIPs.has(ip);
  }

  async setPendingConnection(robotName: string): Promise<void> {
    if (this.isConnectingToBroker(robotName)) {
      throw new Error('Cannot create a new connection while currently connecting.');
    }
    this.#hostsByRobotName.set(robotName, {
      client: null,
      subscriptions: new Set(),
      pendingSubs: new Set(),
      pendingUnsubs: new Set(),
      unreachableStatus: null,
    });
  }

  async setConnected(robotName: string, client: MqttClient): Promise<void> {
    const host = this.#hostsByRobotName.get(robotName);
    if (!host) throw new Error(NO_CONNECTION);
    if (host.client) throw new Error(`Connection already exists for ${robotName}`);
    host.client = client;
  }

  /** The robot is named as well, because the address may belong to another one by now. */
  async setErrorStatus(ip: string, robotName: string, errorMessage = ''): Promise<void> {
    const host = this.#hostsByRobotName.get(robotName);
    if (!host) throw new Error(`${ip} is not associated with a connection`);
    if (host.unreachableStatus) return;
    const isRefused = errorMessage.includes(FAILURE_STATUSES.ECONNREFUSED);
    host.unreachableStatus = isRefused ? FAILURE_STATUSES.ECONNREFUSED : FAILURE_STATUSES.ECONNFAILED;
    if (isRefused) this.#knownPortBlockedIPs.add(ip);
  }

  async setSubStatus(ip: string, topic: NotifyTopic, status: 'pending' | 'subscribed'): Promise<void> {
    const host = this.#getHostDataByIP(ip);
    if (!host) throw new Error(NO_CONNECTION);
    if (status === 'pending') {
      host.pendingSubs.add(topic);
    } else {
      host.subscriptions.add(topic);
      host.pendingSubs.delete(topic);
    }
  }

  async setUnsubStatus(ip: string, topic: NotifyTopic, status: 'pending' | 'unsubscribed'): Promise<void> {
    const host = this.#getHostDataByIP(ip);
    if (!host) throw new Error(NO_CONNECTION);
    if (!host.subscriptions.has(topic)) return;
    if (status === 'pending') {
      host.pendingUnsubs.add(topic);
    } else {
      host.pendingUnsubs.delete(topic);
      host.subscriptions.delete(topic);
    }
  }

  #getHostDataByIP(ip: string): HostData | null {
    return this.#hostsByRobotName.get(this.#robotNamesByIP.get(ip) ?? '') ?? null;
  }
}

export const connectionStore = new ConnectionStore();
