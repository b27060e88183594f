/** Such as 7/4/26 09:05, in this computer's time zone. */
export function formatShortTime(time: string | number): string {
  const date = new Date(time);
  // getMonth counts from 0, hence the added 1. The year 2005 gives 5, which is padded to 05.
  const day = [date.getMonth() + 1, date.getDate(), twoDigits(date.getFullYear() % 100)].join('/');
  return `${day} ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
