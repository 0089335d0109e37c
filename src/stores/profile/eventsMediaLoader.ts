import { captureAccount, currentSessionOwnerId } from '@/core/session/account';
import { logSurfaceHealth } from '@/core/telemetry/surfaceHealth';
import type { Profile } from '@/domain/profile/profile';
import { hasEventsMediaContent } from '@/domain/profile/profileRetention';
import { mergeProfileEventsBundle } from '@/services/profile/ownProfileRead';
import { fetchUserProfileEventsBundle } from '@/services/profile/profileEventsBundle';
import { fetchProfileSocialGraphCounts } from '@/services/social/socialGraphCounts';

import { writeProfileDeviceCopy } from './profileDeviceCopy';
import type { ProfileStateApi } from './profileState';

export type EventsMediaOptions = {
  background?: boolean;
  /** Don't reload the follow counts, because they have just been loaded with the profile. */
  keepCounts?: boolean;
};

const countVisible = ({ media, savedEvents, ownedEvents, goingEvents }: Profile) =>
  media.length + savedEvents.length + ownedEvents.length + goingEvents.length;

export function createEventsMediaLoader({ get, set }: ProfileStateApi) {
  let generation = 0;
  let running: Promise<void> | undefined;

  async function load(known: Profile, keepCounts: boolean): Promise<void> {
    const token = ++generation;
    const account = captureAccount();
    const [bundle, counts] = await Promise.all([
      fetchUserProfileEventsBundle(known.id),
      keepCounts ? undefined : fetchProfileSocialGraphCounts(known.id, known),
    ]);

    const { profile: current, eventsMediaLoaded } = get();
    if (token !== generation || !account.isCurrent() || current?.id !== known.id) return;

    const profile = mergeProfileEventsBundle(current, bundle, counts);
    const keptExisting = hasEventsMediaContent(profile);
    set({
      profile,
      eventsMediaLoaded: bundle.ok || eventsMediaLoaded || keptExisting,
      eventsMediaFailed: !bundle.ok,
    });
    logSurfaceHealth({
      surface: 'profile_media',
      auth: 'authenticated',
      visible: countVisible(profile),
      ...(bundle.ok
        ? { sourceStatus: 'backend' }
        : { sourceStatus: 'error', error: bundle.error.message, extra: { keptExisting } }),
    });
    if (bundle.ok) await writeProfileDeviceCopy(profile);
  }

  async function reload({ background = false, keepCounts = false }: EventsMediaOptions = {}): Promise<void> {
    const account = captureAccount();
    if (running) {
      await running;
      if (!account.isCurrent() || (!background && get().eventsMediaLoaded)) return;
    }

    const { profile } = get();
    if (!profile || profile.id !== currentSessionOwnerId()) return set({ eventsMediaLoaded: true });
    if (!background && !hasEventsMediaContent(profile)) set({ eventsMediaLoaded: false });

    if (!background) set({ eventsMediaFailed: false });
    const started = load(profile, keepCounts).finally(() => {
      if (running === started) running = undefined;
    });
    running = started;
    await started;
  }

  function cancel(): void {
    generation += 1;
    running = undefined;
  }

  return { reload, cancel };
}
