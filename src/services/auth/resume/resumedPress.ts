import { type CapturedAccount, captureAccount } from '@/core/session/account';

let resumed: { press: string; account: CapturedAccount } | undefined;

/** Leaves a press to the screen on which it was made: it opens something there. */
export function resumePress(press: string): void {
  resumed = { press, account: captureAccount() };
}

/** Whether the member who is back on a screen still waits for this. Answers so once. */
export function takeResumedPress(press: string): boolean {
  if (resumed?.press !== press) return false;
  const { account } = resumed;
  resumed = undefined;
  return account.isCurrent();
}
