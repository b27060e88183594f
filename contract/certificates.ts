/** The certificate authority of a robot as the robot hands it out, locked with a password. */
export interface EncryptedCertificatePayload {
  certificateData: string;
  password: string;
  salt: string;
  iterations: number;
}

export interface PlaintextCertificatePayload {
  certificateData: string;
}
