import { isIPv4 } from 'node:net';
import type { ResponsePacket } from 'multicast-dns';
import { isRobotName } from './robot-name.ts';
import type { MdnsService } from './state.ts';

export const SERVICE_TYPE = '_http._tcp.local';
const RE_ROBOT_MODEL = /robotModel=(.*)$/s;

/** A web server as one answer describes it; whether it is a robot's is for the reader to find out. */
export interface AdvertisedService {
  fullName: string;
  addresses: string[];
  port: number;
  txt: string[];
}

/** Robots send all records of their service in one packet. */
export function readServices({ answers, additionals }: ResponsePacket): AdvertisedService[] {
  const records = [...answers, ...additionals];
  return records.flatMap(service => {
    if (service.type !== 'SRV' || !service.name.toLowerCase().endsWith(SERVICE_TYPE)) return [];
    const { port, target } = service.data;
    const addresses = records.flatMap(record =>
      record.type === 'A' && isSameName(record.name, target) ? [record.data] : [],
    );
    const txt = records.flatMap(record =>
      record.type === 'TXT' && isSameName(record.name, service.name) ? [record.data].flat().map(String) : [],
    );
    return [{ fullName: service.name, addresses, port, txt }];
  });
}

/** The robot behind a service, or null when it can't be one. */
export function robotOfService(service: AdvertisedService, ports: readonly number[]): MdnsService | null {
  const name = service.fullName.replace(/\._http\._tcp\.local$/, '');
  const ip = service.addresses.find(isIPv4);
  if (!isRobotName(name) || !ip || !ports.includes(service.port)) return null;
  return { name, ip, port: service.port, robotModel: robotModelFromTxt(service.txt) };
}

/** The model that a robot advertises beside its address. */
export function robotModelFromTxt(records: readonly string[] = []): string | null {
  for (const record of records) {
    const [, model] = record.match(RE_ROBOT_MODEL) ?? [];
    if (model !== undefined) return model;
  }
  return null;
}

function isSameName(a: string, b: string): boolean {
  return a.toLowerCase() === b.toLowerCase();
}
