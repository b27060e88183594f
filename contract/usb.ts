/** A multipart form as an ordered list, since forms can't cross between the processes. */
export type IPCSafeFormDataEntry =
  | { type: 'file'; name: string; value: ArrayBuffer | Uint8Array; filename: string }
  | { type: 'string'; name: string; value: string };
export type IPCSafeFormData = IPCSafeFormDataEntry[];

/** A request to the robot on the USB cable, handed to the main process to send. */
export interface UsbRequestConfig {
  method: string;
  baseURL: string;
  url: string;
  params?: Record<string, unknown>;
  data?: unknown;
  headers?: Record<string, string>;
  /** "blob" for bodies of raw bytes. */
  responseType?: string;
  timeout?: number;
  /** The time runs also while it waits for the line. */
  expires?: boolean;
  /** It waits behind no command of which the answer was lost. */
  isUrgent?: boolean;
  /** The answer may be as long as a protocol makes it. */
  isDocument?: boolean;
}

/** An error of a robot request as a plain record; an HTTP error keeps its mark and the robot's answer. */
export interface PlainRequestError {
  isAxiosError?: boolean;
  message: string;
  name?: string;
  code?: string;
  stack?: string;
  status?: number;
  response?: { status: number; statusText: string; data?: unknown };
  [key: string]: unknown;
}

export type UsbRequestResult =
  | { error: null; data: unknown; status: number; statusText: string }
  | { error: PlainRequestError }
  /** The robot has been unplugged. */
  | { error?: undefined; status: number; statusText: string };
