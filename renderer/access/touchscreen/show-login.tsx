/*
 * Opens the login modal at most once at a time and tells whether it is open. Both functions rely
 * on the same LOGIN_SCREEN id.
 */
import { LOGIN_SCREEN } from '#core/access/documentation-dialogs.ts';
import { showModal, useIsModalOpen } from '#core/frame/modals.tsx';
import { OnDeviceLoginModal } from './OnDeviceLoginModal.tsx';

type Login = { username: string } | null;
let openLogin: Promise<Login> | null = null;

/** Whoever asks while the login is open gets the same one. */
export function showOnDeviceLoginModal(): Promise<Login> {
  // Emptied however the modal ends; otherwise later callers would get the finished login's result
  // instead of a new modal.
  openLogin ??= showModal<Login>(close => <OnDeviceLoginModal onDone={close} />, LOGIN_SCREEN).finally(() => {
    openLogin = null;
  });
  return openLogin;
}

export function useIsLoginOpen(): boolean {
  return useIsModalOpen(LOGIN_SCREEN);
}
