import { type CapturedAccount, captureAccount } from '@/core/session/account';

let resumed: { press: string; account: CapturedAccount } | undefined;

/** Stores which button the member pressed before signing in. The screen with that button then continues the action. */
export function resumePress(press: string): void {
  resumed = { press, account: captureAccount() };
}

export function takeResumedPress(press: string): boolean {
  if (resumed?.press !== press) return false;
  const { account } = resumed;
  resumed = undefined;
  return account.isCurrent();
}
