/** An error as a plain record, so that it can cross between the processes. */
export interface PlainError {
  name: string;
  message: string;
}

export function PlainObjectError(error: { name: string; message: string }): PlainError {
  return { name: error.name, message: error.message };
}
