const PIPETTE_ATTACHMENT_CODES = ['2000', '2001', '2002', '2004', '2005', '2006', '2016'];
const PROBE_NOT_DETECTED_CODE = '3005';

/** The error of a failed command carries the robot's error code as its cause. */
export function isPipetteAttachmentError(error: unknown): boolean {
  return PIPETTE_ATTACHMENT_CODES.includes(causeOf(error));
}

export function isProbeNotDetectedError(error: unknown): boolean {
  return causeOf(error) === PROBE_NOT_DETECTED_CODE;
}

function causeOf(error: unknown): string {
  return error instanceof Error ? String(error.cause) : '';
}
