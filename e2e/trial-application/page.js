/**
 * Keeps each greeting of the main process as text: "1,2,255,5,undefined".
 */
const { ipc } = globalThis.bridge;

globalThis.greetings = [];
ipc.on('greeting', (_event, bytes, date, nothing) => {
  globalThis.greetings.push([...bytes, date.getTime(), typeof nothing].join());
});
