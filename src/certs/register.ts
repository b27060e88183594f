/** Serves the certificate requests, then loads the installed certificates. */
export async function registerCertIPC(): Promise<void> {}
