import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeFailure } from '@/core/backend/result';
import type { FestivalSession } from '@/domain/festivals/festivalSession';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { toggleFestivalSessionSave } from '@/services/festivals/festivalSchedule';
import { showToast } from '@/stores/shell/useAppToastStore';

export function useSessionActions(parentEventId: string, parentTitle: string | undefined) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isMember = useSessionOwnerId() !== null;
  const { requireAuthAction } = useRequireAuthAction();
  const params = { id: parentEventId, title: parentTitle };

  async function toggleSave(session: FestivalSession) {
    const result = await requireAuthAction(() => toggleFestivalSessionSave(session));
    if (result && !result.ok) showToast(describeFailure(t('festivalHub.saveFailed'), result.error));
  }

  return {
    openSchedule: () => router.push({ pathname: '/event/[id]/schedule', params }),
    openSession: ({ id }: FestivalSession) =>
      router.push({ pathname: '/event/[id]/session/[sessionId]', params: { ...params, sessionId: id } }),
    /** Undefined for guests, who can't save sets. */
    toggleSave: isMember ? (session: FestivalSession) => void toggleSave(session) : undefined,
  };
}
