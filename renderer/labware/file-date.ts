/** The day on which a labware file was changed, such as 07/04/2026, in this computer's time zone. */
export function formatFileDate(modified: number): string {
  const date = new Date(modified);
  return [date.getMonth() + 1, date.getDate(), date.getFullYear()]
    .map(part => String(part).padStart(2, '0'))
    .join('/');
}
