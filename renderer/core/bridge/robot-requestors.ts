import { REQUESTS } from '#contract/channels.ts';
import type {
  IPCSafeFormData,
  PlainRequestError,
  UsbRequestConfig,
  UsbRequestResult,
} from '#contract/usb.ts';
import type { ApiResponse, RequestDescription } from '../api/host.ts';
import { noAnswerError } from '../api/request-error.ts';
import { appShellRemote } from './remote.ts';

/** Sends a request to the robot on the USB cable, which only the main process can speak with. */
export function usbRequestor(request: RequestDescription): Promise<ApiResponse> {
  return invokeProxiedRequest(REQUESTS.usb, request);
}

/** Sends a request to the robot on whose touchscreen the window runs; fails on a computer. */
export function internalApiRequestor(request: RequestDescription): Promise<ApiResponse> {
  return invokeProxiedRequest(REQUESTS.internalApi, request);
}

/** Answers with whatever status the robot gave, also a refusal. */
export async function invokeProxiedRequest(
  channel: string,
  request: RequestDescription,
): Promise<ApiResponse> {
  const reply = (await appShellRemote.ipc.invoke(
    channel,
    await toIpcSafeRequest(request),
  )) as UsbRequestResult;
  if (reply.error != null) throw withReadableBody(reply.error);
  // The robot has been unplugged: like one that has left the network it says nothing.
  if (!('data' in reply)) throw noAnswerError();
  const { data, ...response } = reply;
  const isBytes = request.responseType === 'blob' && data != null;
  return { ...response, data: isBytes ? new Blob([toBytes(data)]) : data };
}

/** What a robot says about a refusal is JSON, also where bytes were asked for. */
function withReadableBody(error: PlainRequestError): PlainRequestError {
  const { response } = error;
  if (!(response?.data instanceof Uint8Array)) return error;
  try {
    const data: unknown = JSON.parse(new TextDecoder().decode(response.data));
    return { ...error, response: { ...response, data } };
  } catch {
    return error;
  }
}

/** Multipart forms can't cross between the processes; everything else can. */
export async function toIpcSafeRequest(request: RequestDescription): Promise<UsbRequestConfig> {
  if (!(request.data instanceof FormData)) return request;
  return { ...request, data: { proxiedFormData: await toIpcSafeFormData(request.data) } };
}

export async function toIpcSafeFormData(form: FormData): Promise<IPCSafeFormData> {
  const entries: IPCSafeFormData = [];
  for (const [name, value] of form) {
    entries.push(
      typeof value === 'string'
        ? { type: 'string', name, value }
        : { type: 'file', name, value: await value.arrayBuffer(), filename: value.name },
    );
  }
  return entries;
}

/** A byte array arrives as a list of numbers, or as a record of them by position. */
function toBytes(data: object): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(Object.values(data));
}
