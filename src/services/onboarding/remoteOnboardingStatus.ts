import { beginMemberRead } from '@/core/backend/operation';
import { deviceTime } from '@/core/time/clock';

export type RemoteOnboardingStatus = {
  profileLoaded: boolean;
  /** "missing" means that there is no profile. "unavailable" means that this is unknown. */
  profileStatus: 'found' | 'missing' | 'unavailable';
  completed: boolean | null;
  /** When the request was sent, on the device's clock. Tells whether the app has learned something newer since. */
  askedAt?: number;
  stepNumber?: number;
  displayName?: string;
  username?: string;
};

const UNAVAILABLE: RemoteOnboardingStatus = {
  profileLoaded: false,
  profileStatus: 'unavailable',
  completed: null,
};

export async function fetchRemoteOnboardingStatus(): Promise<RemoteOnboardingStatus> {
  const read = await beginMemberRead({ feature: 'onboarding', action: 'fetchStatus', kind: 'profile' });
  if (!read.ok) return UNAVAILABLE;

  const { client, userId, account } = read.data;
  const askedAt = deviceTime();
  const { data, error } = await client
    .from('profiles')
    .select('onboarding_completed, onboarding_step, display_name, username')
    .eq('id', userId)
    .maybeSingle();

  if (error || !account.isCurrent()) return UNAVAILABLE;
  if (!data) return { ...UNAVAILABLE, profileStatus: 'missing' };
  return {
    profileLoaded: true,
    profileStatus: 'found',
    completed: data.onboarding_completed,
    askedAt,
    stepNumber: data.onboarding_step ?? undefined,
    displayName: data.display_name ?? undefined,
    username: data.username ?? undefined,
  };
}
