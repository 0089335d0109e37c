type Answer = { granted: boolean; canAskAgain: boolean };

/**
 * "denied" means that the system no longer shows its dialog, so the app leads the member to the system's settings.
 * Android itself also reports "denied" after a first refusal, and once "Only this time" has ended.
 */
export function toPermissionStatus({ granted, canAskAgain }: Answer): 'granted' | 'undetermined' | 'denied' {
  if (granted) return 'granted';
  return canAskAgain ? 'undetermined' : 'denied';
}
