import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useProfileStore } from '@/stores/profile/useProfileStore';

async function reloadWhole(): Promise<void> {
  const { reloadProfile, reloadProfileEventsMedia } = useProfileStore.getState();
  await reloadProfile();
  await reloadProfileEventsMedia();
}

/** Pull to refresh, where the member's own profile is shown. Any other load is quiet: a phone would move the page. */
export function useProfileRefresh() {
  const { running, attempt } = useSingleAttempt<'refresh'>();
  return { refreshing: running !== null, onRefresh: () => void attempt('refresh', reloadWhole) };
}
