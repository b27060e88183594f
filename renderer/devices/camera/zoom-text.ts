/** What the camera offers, with the names of their texts. */
export const CAMERA_ZOOM_LEVELS = [
  { zoom: 1, name: 'default' },
  { zoom: 1.5, name: 'moderate' },
  { zoom: 2, name: 'maximum' },
] as const;

/** "1.5x" */
export function zoomToText(zoom: number): string {
  return `${zoom}x`;
}

export function zoomFromText(text: string): number {
  return Number(text.replace(/x/i, ''));
}
