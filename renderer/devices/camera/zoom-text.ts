/** "1.5x" */
export function zoomToText(zoom: number): string {
  return `${zoom}x`;
}

export function zoomFromText(text: string): number {
  return Number(text.replace(/x/i, ''));
}
