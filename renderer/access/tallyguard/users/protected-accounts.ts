import type { RobotUser } from '#contract/robot-api/access.ts';

/** The accounts that every robot with access control has besides those of its users. */
export const SERVICE_ACCOUNT_USERNAME = 'service';
export const SERVICE_ACCOUNT_FULL_NAME = 'Service Account';
export const RECOVERY_ACCOUNT_USERNAME = 'recovery';
export const RECOVERY_ACCOUNT_FULL_NAME = 'Recovery Account';

/** Such an account can't be renamed, locked or deleted. */
export function isProtectedAccount({
  accountType,
  username,
}: Pick<RobotUser, 'accountType' | 'username'>): boolean {
  return accountType === 'service' || username === RECOVERY_ACCOUNT_USERNAME;
}
