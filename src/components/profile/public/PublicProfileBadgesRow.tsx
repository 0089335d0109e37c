import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MeaningfulProfileBadge } from '@/domain/profile/badges';

import { ProfileBadgeTiles } from '../badges/ProfileBadgeTiles';
import { PublicProfileSectionCard } from './PublicProfileSectionCard';

export function PublicProfileBadgesRow({ badges }: { badges: readonly MeaningfulProfileBadge[] }) {
  const { t } = useAppTranslation();
  if (badges.length === 0) return null;

  return (
    <PublicProfileSectionCard
      variant="purple"
      title={t('profile.badgesScreen.title')}
      testID="public-profile-badges-row"
    >
      <ProfileBadgeTiles badges={badges} />
    </PublicProfileSectionCard>
  );
}
