import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useProfileStore } from '@/stores/profile/useProfileStore';

async function reloadWhole(): Promise<void> {
  const { reloadProfile, reloadProfileEventsMedia } = useProfileStore.getState();
  await reloadProfile();
  await reloadProfileEventsMedia();
}

/** Show the spinner only for `refreshing`, and not for other loads, because on a phone it moves the page. */
export function useProfileRefresh() {
  const { running, attempt } = useSingleAttempt<'refresh'>();
  return { refreshing: running !== null, onRefresh: () => void attempt('refresh', reloadWhole) };
}
