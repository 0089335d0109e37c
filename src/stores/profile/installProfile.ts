import { BACKEND_PENDING_SAVE_LABEL, PROFILE_SYNCED_LABEL } from '@i18n/copy/profileStatus';

import { isCurrentSessionOwner } from '@/core/session/account';
import { trimToNull } from '@/core/text/trim';
import type { Profile } from '@/domain/profile/profile';
import { withRetainedLocalState } from '@/domain/profile/profileRetention';
import { ensureProfileUserShape } from '@/domain/profile/profileShape';

import { alignOnboardingWithProfile } from './ownProfileSource';
import { readPersistedProfileFromStorage, writeProfileDeviceCopy } from './profileDeviceCopy';
import { mayHaveOldPrivacy } from './profileState';
import { useProfileStore } from './useProfileStore';

function install(profile: Profile, lastSavedLabel: string): void {
  useProfileStore.setState({ profile, eventsMediaLoaded: false, lastSavedLabel });
}

export async function hydratePersistedProfilePreview(): Promise<void> {
  const deviceCopy = await readPersistedProfileFromStorage();
  if (deviceCopy && useProfileStore.getState().profile?.id !== deviceCopy.id) {
    install(withRetainedLocalState(deviceCopy, null), BACKEND_PENDING_SAVE_LABEL);
  }
}

export function applyBootstrapProfile(fetched: Profile, privacyChangesBefore: number): void {
  const state = useProfileStore.getState();
  const { profile: shown } = state;
  if (!isCurrentSessionOwner(fetched.id) || (shown && shown.id !== fetched.id)) return;

  const profile = withRetainedLocalState(
    ensureProfileUserShape(fetched),
    shown,
    mayHaveOldPrivacy(state, privacyChangesBefore),
  );
  useProfileStore.setState({ isLoading: false });
  install(profile, PROFILE_SYNCED_LABEL);
  void useProfileStore.getState().reloadProfileEventsMedia({ keepCounts: true });
  alignOnboardingWithProfile(profile);
  void writeProfileDeviceCopy(profile);
}

export function applyRemoteProfileIdentityToStore(
  userId: string,
  identity: { displayName?: string | null; username?: string | null },
): void {
  const { profile, updateFanPassport } = useProfileStore.getState();
  if (profile?.id !== userId) return;
  const displayName = trimToNull(identity.displayName);
  const username = trimToNull(identity.username);
  updateFanPassport({
    ...(displayName && { displayName }),
    ...(username && { username: username.replace(/^@?/, '@') }),
  });
}
