import { once } from 'node:events';
import type { AddressInfo, Server, Socket } from 'node:net';

/** A server that can go away and come back, as it does when its robot restarts or is unplugged. */
export interface Gate {
  port(): number;
  open(address: string): Promise<void>;
  /** Cuts every connection. */
  close(): Promise<void>;
}

/** Port 0 takes a free one and keeps it. */
export function createGate(server: Server, wantedPort: number): Gate {
  const sockets = new Set<Socket>();
  let port = wantedPort;
  server.on('connection', socket => {
    sockets.add(socket);
    socket.on('close', () => sockets.delete(socket));
  });

  return {
    port: () => port,
    async open(address) {
      if (server.listening) return;
      server.listen(port, address);
      await once(server, 'listening');
      port = (server.address() as AddressInfo).port;
    },
    async close() {
      if (!server.listening) return;
      const closed = once(server, 'close');
      server.close();
      for (const socket of sockets) socket.destroy();
      await closed;
    },
  };
}
