/*
 * Serves MQTT clients over TCP and passes the robot's notices on to those whose topic filters
 * match. A single listener on the notices serves all connections through a shared set of publish
 * functions. A connection's function joins that set once its connect packet is accepted and leaves
 * it when the socket closes, so being in the set is also what marks a client as connected. What a
 * connected client sends is answered from the map of subscriptions that belongs to its connection.
 */
import { createServer, type Server, type Socket } from 'node:net';
import { generate, type IConnectPacket, type Packet, parser } from 'mqtt-packet';
import type { Notices } from './notices.ts';

const PROTOCOL_VERSION = 5;
/** Reason codes. */
const SUCCESS = 0;
const NOT_AUTHORIZED = 0x87;

/** Topic filter → quality of service. */
type Subscriptions = Map<string, 0 | 1>;

/** A message broker of MQTT 5 that publishes the robot's notices and nothing else. */
export function createBroker(notices: Notices, isReachable = () => true): Server {
  const publishers = new Set<(topic: string, payload: string) => void>();
  notices.listen((topic, message) => {
    // While the robot is out of reach, notices are dropped, not queued: clients don't get them
    // later.
    if (isReachable()) for (const publish of publishers) publish(topic, JSON.stringify(message));
  });

  return createServer(socket => {
    const subscriptions: Subscriptions = new Map();
    let messageId = 0;

    function publish(topic: string, payload: string): void {
      // A client gets a message once, however many of its filters match, at the highest quality
      // among them: with "a/#" at 0 and "a/b" at 1, "a/b" comes once at 1.
      const qualities = [...subscriptions].flatMap(([filter, qos]) => (matches(filter, topic) ? [qos] : []));
      if (qualities.length === 0) return;
      // Runs from 1 to 65535 and then starts again at 1, because MQTT forbids 0 as an identifier.
      messageId = (messageId % 0xffff) + 1;
      const qos = qualities.includes(1) ? 1 : 0;
      send(socket, { cmd: 'publish', topic, payload, qos, messageId, dup: false, retain: false });
    }

    const packets = parser({ protocolVersion: PROTOCOL_VERSION });
    packets.on('packet', (packet: Packet) => {
      // The socket stays open, so the client meets silence and not a closed connection.
      if (!isReachable()) return;
      if (packet.cmd === 'connect') {
        if (acceptConnection(socket, packet)) publishers.add(publish);
        return;
      }
      if (!publishers.has(publish) || packet.cmd === 'disconnect') return socket.destroy();
      const reply = answer(packet, subscriptions);
      if (reply != null) send(socket, reply);
    });
    packets.on('error', () => socket.destroy());
    socket.on('data', bytes => packets.parse(bytes));
    socket.on('error', () => socket.destroy());
    socket.on('close', () => publishers.delete(publish));
  });
}

function send(socket: Socket, packet: Packet): void {
  // Until its close event, a socket may be past writing while its publish function is still in the
  // set.
  if (socket.writable) socket.write(generate(packet, { protocolVersion: PROTOCOL_VERSION }));
}

function acceptConnection(socket: Socket, { protocolVersion }: IConnectPacket): boolean {
  if (protocolVersion === PROTOCOL_VERSION) {
    send(socket, { cmd: 'connack', reasonCode: SUCCESS, sessionPresent: false });
    return true;
  }
  // In the words of the client's own version: "unacceptable protocol version".
  socket.end(generate({ cmd: 'connack', returnCode: 1, sessionPresent: false }, { protocolVersion: 4 }));
  return false;
}

function answer({ messageId, ...packet }: Packet, subscriptions: Subscriptions): Packet | null {
  switch (packet.cmd) {
    case 'subscribe': {
      // Quality 2 is lowered to 1; the reply tells the client what it got, one entry per filter in
      // the order asked.
      const qualities = packet.subscriptions.map(({ topic, qos }) => [topic, qos === 0 ? 0 : 1] as const);
      for (const [topic, quality] of qualities) subscriptions.set(topic, quality);
      return { cmd: 'suback', messageId, granted: qualities.map(([, quality]) => quality) };
    }
    case 'unsubscribe':
      for (const topic of packet.unsubscriptions) subscriptions.delete(topic);
      return { cmd: 'unsuback', messageId, granted: packet.unsubscriptions.map(() => SUCCESS) };
    case 'publish':
      // Only the robot has something to say.
      return packet.qos === 0 ? null : { cmd: 'puback', messageId, reasonCode: NOT_AUTHORIZED };
    case 'pingreq':
      return { cmd: 'pingresp' };
    default:
      return null;
  }
}

function matches(filter: string, topic: string): boolean {
  const levels = topic.split('/');
  const wanted = filter.split('/');
  // "#" stands for all remaining levels, so only those before it are compared: "a/#" matches
  // "a/b/c" and also "a" itself. Without it, both sides need the same number of levels.
  const rest = wanted.indexOf('#');
  if (rest < 0 && wanted.length !== levels.length) return false;
  return (rest < 0 ? wanted : wanted.slice(0, rest)).every(
    (level, index) => level === '+' || level === levels[index],
  );
}
