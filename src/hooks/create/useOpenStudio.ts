import { useRouter } from 'expo-router';

import { t } from '@i18n/i18n';

import { delay } from '@/core/async/timeout';
import { STUDIO_NAVIGATION_LOCK_MS } from '@/domain/create/createRoutes';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { pushCreatorStudioOnce } from '@/services/shell/navigation/pushOnce';

export function useOpenStudio() {
  const router = useRouter();
  const { requireAuthAction } = useRequireAuthAction();
  const { running, attempt } = useSingleAttempt<'studio'>();

  async function open() {
    await requireAuthAction(() => pushCreatorStudioOnce(() => router.push('/create/manage')), {
      actionType: 'create_event',
      message: t('create.manage.auth.events'),
    });
    await delay(STUDIO_NAVIGATION_LOCK_MS);
  }

  return { isOpening: running !== null, onOpenStudio: () => void attempt('studio', open) };
}
