import http, { type ClientRequest, type IncomingMessage, type RequestOptions } from 'node:http';

/** How long an urgent request waits for the answer to the one that has the line. */
const PATIENCE_MS = 3000;

/** Those under way that have no limit of their own. Only one of them has the line. */
const unlimited = new Set<ClientRequest>();
let urgentOnes = 0;

/**
 * For commands, which the robot may take minutes to answer: whether the answer was lost can't be told. So that it holds
 * up nobody who wants to stop the robot, the wait for it ends then. The robot goes on with what it was sent.
 */
export const UNLIMITED = {
  request(options: RequestOptions, onAnswer: (answer: IncomingMessage) => void): ClientRequest {
    const request = http.request(options, onAnswer);
    unlimited.add(request);
    request.once('socket', () => urgentOnes > 0 && hurry(request));
    request.once('close', () => unlimited.delete(request));
    return request;
  },
};

/** Sends an urgent request. */
export async function goFirst<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  urgentOnes += 1;
  for (const request of unlimited) if (request.socket) hurry(request);
  try {
    return await send();
  } finally {
    urgentOnes -= 1;
  }
}

function hurry(request: ClientRequest): void {
  const giveWay = () => {
    // The urgent one may have ended just as this one got the line.
    if (urgentOnes > 0) request.destroy(new Error('gave way to an urgent request'));
  };
  const timer = setTimeout(giveWay, PATIENCE_MS);
  request.once('close', () => clearTimeout(timer));
}
