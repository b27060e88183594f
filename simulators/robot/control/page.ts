import { createHmac } from 'node:crypto';
import type { Robot } from '../robot.ts';
import { CONTROLS, type Control } from './controls.ts';

/** What one would see standing before the robot. */
export function describeRobot({
  identity,
  hardware,
  runs,
  power,
  network,
  access,
  clock,
  usbDrive,
}: Robot): object {
  return {
    name: identity.name,
    model: identity.robotType,
    version: identity.version,
    power: power.state.value,
    network: describeNetwork(network),
    speed: clock.speed(),
    door: hardware.enclosure.value,
    estop: hardware.estop.value,
    run: runs.current()?.describe().status ?? 'none',
    instruments: hardware.instruments
      .list()
      .map(instrument => (instrument.ok ? `${instrument.mount}: ${instrument.instrumentModel}` : instrument)),
    modules: hardware.modules.list().map(({ serialNumber, data }) => ({ serialNumber, ...data })),
    usbDrive: usbDrive.path.value ?? 'none',
    accessControl: access.isOn ? access.accounts.list().map(({ username }) => username) : 'off',
    encryptionKey: access.keys.password().password,
    servicePin: getAccessCode('service', identity.serialNumber),
    factoryModeCode: getAccessCode('factory-mode', identity.serialNumber),
  };
}

/** As trained staff has it from the maker. */
function getAccessCode(purpose: string, serialNumber: string): string {
  const key = process.env.QUILLMARK_ACCESS_CODE_KEY;
  if (!key) return 'none';
  return createHmac('sha256', key).update(`${purpose}:${serialNumber}`).digest('hex').slice(0, 4);
}

function describeNetwork({ address, isConnected, isSilent }: Robot['network']): string {
  if (!isConnected.value) return 'disconnected';
  return isSilent.value ? 'gives no answer' : address.value;
}

/** A page with a form for everything that one can do to the robot. */
export function renderPage(robot: Robot): string {
  const name = escapeHtml(robot.identity.name);
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<title>${name}, a simulated robot</title>
<style>
  body { display: grid; grid-template-columns: 1fr 26rem; gap: 2rem; max-width: 80rem; margin: 2rem auto; padding: 0 1rem; font: 15px/1.5 system-ui, sans-serif; }
  h1 { grid-column: 1 / -1; margin: 0; }
  form { display: grid; grid-template-columns: 16rem 1fr; gap: 0.25rem 1rem; padding: 0.75rem 0; border-top: 1px solid #ddd; }
  button { grid-column: 1 / -1; justify-self: start; font: inherit; }
  input[type='checkbox'] { justify-self: start; }
  small { grid-column: 2; color: #666; }
  pre { position: sticky; top: 1rem; align-self: start; max-height: 92vh; margin: 0; padding: 1rem; overflow: auto; background: #f4f4f4; }
</style>
<h1>${name}</h1>
<main>${Object.entries(CONTROLS).map(renderForm).join('\n')}</main>
<pre></pre>
<script>
  const show = async response => {
    document.querySelector('pre').textContent = JSON.stringify(await (await response).json(), null, 2);
  };
  const readField = { checkbox: field => field.checked, number: field => field.valueAsNumber };
  document.addEventListener('submit', event => {
    event.preventDefault();
    const fields = [...event.target.elements].filter(field => field.name && field.value !== '');
    const values = fields.map(field => [field.name, (readField[field.type] ?? (({ value }) => value))(field)]);
    const body = JSON.stringify(Object.fromEntries(values));
    show(fetch(event.target.getAttribute('action'), { method: 'POST', body }));
  });
  show(fetch('/state'));
  setInterval(() => show(fetch('/state')), 2000);
</script>
</html>
`;
}

function renderForm([name, { title, parameters = {} }]: [string, Control]): string {
  const fields = Object.entries(parameters).map(([parameter, { type, hint }]) => {
    const id = `${name}-${parameter}`;
    const input = `<input id="${id}" name="${parameter}" type="${type}" step="any">`;
    return `<label for="${id}">${parameter}</label>${input}${hint && `<small>${escapeHtml(hint)}</small>`}`;
  });
  return `<form action="/${name}">${fields.join('')}<button>${escapeHtml(title)}</button></form>`;
}

function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, character => `&#${character.charCodeAt(0)};`);
}
