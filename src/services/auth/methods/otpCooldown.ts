import { SECOND_MS } from '@/core/time/durations';
import { normalizeAuthEmail } from '@/domain/auth/credentials';

const DEFAULT_COOLDOWN_SECONDS = 60;

/** By e-mail address or phone number. */
const cooldownEnds = new Map<string, number>();

export function getOtpCooldownSeconds(recipient: string): number {
  const end = cooldownEnds.get(normalizeAuthEmail(recipient)) ?? 0;
  return Math.max(0, Math.ceil((end - Date.now()) / SECOND_MS));
}

export function startOtpCooldown(recipient: string, seconds = DEFAULT_COOLDOWN_SECONDS): void {
  const length = Number.isFinite(seconds) && seconds > 0 ? Math.ceil(seconds) : DEFAULT_COOLDOWN_SECONDS;
  cooldownEnds.set(normalizeAuthEmail(recipient), Date.now() + length * SECOND_MS);
}
