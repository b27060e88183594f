/** A robot's certificate authority as the robot hands it out, locked with the key that its screen shows. */
export interface EncryptedCertInstallRequest {
  /** A Fernet token. */
  certificateData: string;
  /** The robot's key as the user typed it. */
  password: string;
  salt: string;
  iterations: number;
}

export interface PlaintextCertInstallRequest {
  /** DER bytes, as base64url text. */
  certificateData: string;
}
