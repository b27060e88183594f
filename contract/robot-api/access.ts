import type { LogPeriodSummary } from '../audit.ts';

/** The client that the application names when it asks a robot for tokens. */
export const OAUTH2_CLIENT_ID = 'vqpynxwfz_nex';

export interface OAuth2TokenResponse {
  access_token: string;
  token_type: 'Bearer';
  /** Seconds. */
  expires_in?: number;
  refresh_token?: string;
}

export type OAuth2TokenRequest =
  | { grant_type: 'password'; username: string; password: string; client_id: string }
  | { grant_type: 'refresh_token'; refresh_token: string; client_id: string };

/** The answer to a refused login. */
export interface OAuth2ErrorResponse {
  error: string;
  quillmark_login_attempts_remaining?: number;
  quillmark_account_locked?: boolean;
}

export type AccountType = 'user' | 'admin' | 'auditor' | 'service';

export interface RobotUser {
  username: string;
  /** The legal name that stands on signatures. */
  fullName: string;
  accountType: AccountType;
  locked?: boolean;
  resetPassword?: boolean;
  passwordResetReason?: 'temporaryPassword' | 'passwordExpired' | (string & {}) | null;
  lastLoginAt?: string | null;
  createdAt?: string;
}

export interface CreateUserRequest {
  username: string;
  fullName: string;
  accountType: AccountType;
  /** Without one the robot makes a one-time password. */
  password?: string;
}

export interface AuthSettings {
  maxNumberOfLoginAttempts: number;
  /** Seconds; null: passwords never expire. */
  passwordResetTime: number | null;
  passwordComplexityMinimumLength: number | null;
  passwordComplexitySpecialCharacters: boolean | null;
  /** Seconds. */
  idleLogout: number;
  requireAdminCredsWhenUpdatingRobotSoftware: boolean;
  requireAdminCredsWhenSendingProtocolToRobot: boolean;
  requireAdminCredsForSignoffProtocol: boolean;
}

export interface AuditSettings {
  /** Every change needs a note. */
  requireReasonForInteraction: boolean;
  minLengthOfReasonForInteraction: number;
}

export interface AccessControlSettings {
  requireSignoffForProtocolLog: boolean;
  requireLogsToBeSavedInApp: boolean;
  deleteOverMaxOnDiskProtocols: boolean;
}

export interface LogPeriod extends LogPeriodSummary {
  /** Null while it is in progress. */
  endedAt: string | null;
}

export interface LogPeriodsBody {
  data: LogPeriod[];
  meta: { totalLength: number };
}

export interface CertificateBundle {
  cert_data: string;
  key_salt: string;
  kdf_iterations: number;
}

export interface EncryptedCerts {
  current: { current: CertificateBundle; previous: CertificateBundle | null };
}

export interface PlaintextCerts {
  next: { cert_data: string } | null;
}

export interface CaCertPassword {
  password: string;
  valid_from_utc: string;
  valid_until_utc: string;
}
