import { type CapturedAccount, captureAccount } from '@/core/session/account';

let resumed: { press: string; account: CapturedAccount } | undefined;

/** Stores a press. The screen on which it was made then continues it. */
export function resumePress(press: string): void {
  resumed = { press, account: captureAccount() };
}

/** Returns whether this press is waiting to be continued for the current member. Returns true only once. */
export function takeResumedPress(press: string): boolean {
  if (resumed?.press !== press) return false;
  const { account } = resumed;
  resumed = undefined;
  return account.isCurrent();
}
