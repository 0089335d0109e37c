import { useAppTranslation } from '@i18n/useAppTranslation';

import { firstNonBlank } from '@/core/text/trim';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { requireProfileAvatarSummaries } from '@/services/profile/avatarSummaries';

/** For an event's lists of broadcasts and audio rooms, whose titles anybody can write. */
export function useHostNames(eventId: string, hostIds: readonly string[]) {
  const { t } = useAppTranslation();
  const hosts = useScopedValue(hostIds.join() || null, () => requireProfileAvatarSummaries(hostIds), {
    keepWithin: eventId,
  });
  return (hostId: string) => {
    const host = hosts.value?.get(hostId);
    return hosts.value && (firstNonBlank(host?.displayName, host?.username) ?? t('known.oravineMember'));
  };
}
