import type { SimulatedRobot } from '../start.ts';

/** Asks a robot for something and gives the body of the answer; an error status rejects. */
export type Ask = <Body = unknown>(
  route: string,
  content?: object,
  headers?: Record<string, string>,
) => Promise<Body>;

/** `ask('POST /runs', { data: {} })`: sends JSON, or a form as it is. */
export function createClient({ url }: Pick<SimulatedRobot, 'url'>): Ask {
  return async <Body>(route: string, content?: object, headers?: Record<string, string>) => {
    const [method, path] = route.split(' ');
    const isForm = content instanceof FormData || content instanceof URLSearchParams;
    const body = content == null || isForm ? content : JSON.stringify(content);
    const response = await fetch(`${url}${path}`, { method, headers, body });
    const answer = await response.text();
    if (!response.ok) throw new Error(`${response.status} ${answer}`);
    return JSON.parse(answer) as Body;
  };
}
