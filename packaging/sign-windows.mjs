import { spawnSync } from 'node:child_process';

const LINE = '-'.repeat(40);

/** Signs one file and makes sure of its signature. The packager calls it for each program; an error ends the build. */
export default function sign({ path }, environment = process.env) {
  if (environment.WINDOWS_SIGN !== 'true') return;
  const {
    SM_KEYPAIR_ALIAS: alias = '',
    WINDOWS_CSC_FILEPATH: certificate = '',
    SM_CODE_SIGNING_CERT_SHA1_HASH: fingerprint = '',
  } = environment;

  const signed = call('sign', environment, [
    'sign',
    `--keypair-alias=${alias}`,
    '--input',
    path,
    `--certificate=${certificate}`,
    '--exit-non-zero-on-fail',
    '--failfast',
    '--verbose',
  ]);
  console.log(`Sign success!\nSign stdout: ${signed.stdout}\nSign stderr: ${signed.stderr}\nSign code: 0`);

  const verified = call('verification', environment, [
    'sign',
    'verify',
    `--fingerprint=${fingerprint}`,
    `--input=${path}`,
    '--verbose',
  ]);
  console.log(`Verify success!\nVerify stdout: ${verified.stdout}\nVerify stderr: ${verified.stderr}`);
}

/** No shell lies between, so that a path with blanks stays one argument. */
function call(what, environment, args) {
  console.log(`smctl ${args.map(argument => JSON.stringify(argument)).join(' ')}`);
  const { status, error, ...output } = spawnSync('smctl', args, { env: environment, encoding: 'utf8' });
  const stdout = output.stdout || '<no output>';
  const stderr = output.stderr || '<no output>';
  if (error == null && status === 0) return { stdout, stderr };
  console.log(
    `Exception running ${what}: ${status}!\nProcess stdout:\n${stdout}\n${LINE}\nProcess stderr:\n${stderr}\n${LINE}`,
  );
  throw error ?? new Error(`smctl ended with status ${status}.`);
}
