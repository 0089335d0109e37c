import { useRouter } from 'expo-router';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import type { Profile } from '@/domain/profile/profile';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { safeImpactHaptic } from '@/platform/feedback/haptics';
import { fetchMyCuratorEntityId } from '@/services/curated/curatorProfile';
import { shareProfile } from '@/stores/profile/shareProfile';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';

export function useOwnerMenu(profile: Profile): () => void {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isInSight = useInSight();
  const { fanPassport, fanPulse, privacy } = profile;

  const share = () =>
    shareProfile({
      ...fanPassport,
      userId: profile.id,
      // If the profile hides the city, the shared link must not contain it either.
      cityLine: privacy.showCity ? fanPassport.location.city : null,
      fanPulseTotal: fanPulse.total,
      visibility: privacy.profileVisibility,
      viewerIsOwner: true,
    });

  async function openCuratorship() {
    const account = captureAccount();
    const curator = await fetchMyCuratorEntityId();
    if (!account.isCurrent() || !isInSight()) return;
    if (!curator.ok) return showAppAlert(t('curatorDraftV41.unavailable'), curator.error.userMessage);
    const entityId = curator.data;
    if (entityId) router.push({ pathname: PROFILE_ROUTES.curatorCollections, params: { entityId } });
    else router.push('/curator/create');
  }

  return () => {
    safeImpactHaptic('light');
    showActionMenu(t('profile.owner.options'), undefined, [
      {
        text: t('profile.fanPassportEdit.title'),
        onPress: () => router.push(PROFILE_ROUTES.editFanPassport),
      },
      { text: t('profile.menu.share'), onPress: share },
      {
        text: t('profile.publicSetup.fanPassport'),
        onPress: () => router.push(PROFILE_ROUTES.profileSelections),
      },
      { text: t('settings.hub.title'), onPress: () => router.push(PROFILE_ROUTES.settings) },
      { text: t('myPlansV31.title'), onPress: () => router.push(PROFILE_ROUTES.myPlans) },
      { text: t('create.tab.studio'), onPress: () => router.push('/create/manage') },
      { text: t('profile.owner.curator'), onPress: () => void openCuratorship() },
      { text: t('common.cancel'), style: 'cancel' },
    ]);
  };
}
