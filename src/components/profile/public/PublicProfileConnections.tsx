import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeSceneLabel } from '@/domain/profile/taste/sceneCatalogs';
import { openPublicUserProfile } from '@/services/shell/navigation/openProfile';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

const MAX_MUTUALS = 4;

interface PublicProfileSharedSceneProps {
  sharedLabels: readonly string[];
  matchPercent: number;
}

export function PublicProfileSharedScene({ sharedLabels, matchPercent }: PublicProfileSharedSceneProps) {
  const { t } = useAppTranslation();
  if (sharedLabels.length === 0) return null;

  return (
    <PublicProfileSectionCard
      variant="purple"
      title={t('profile.public.sharedScene')}
      testID="public-profile-shared-scene"
    >
      <View style={styles.labels}>
        {sharedLabels.map((label) => (
          <Text key={label} variant="supporting">
            ✓ {t('profile.public.bothLike', { label: localizeSceneLabel(label, t) })}
          </Text>
        ))}
      </View>
      {matchPercent > 0 && (
        <Badge tone="solid" label={t('profile.public.matchPercent', { percent: matchPercent })} />
      )}
    </PublicProfileSectionCard>
  );
}

interface PublicProfileMutualsRowProps {
  contacts: readonly { userId: string; displayName: string }[];
}

export function PublicProfileMutualsRow({ contacts }: PublicProfileMutualsRowProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (contacts.length === 0) return null;

  return (
    <PublicProfileSectionCard title={t('profile.public.youBothKnow')} testID="public-profile-mutuals-row">
      <View>
        {contacts.slice(0, MAX_MUTUALS).map(({ userId, displayName }) => (
          <ListRow
            key={userId}
            title={displayName}
            accessibilityLabel={t('a11y.openProfileNamed', { name: displayName })}
            onPress={() => openPublicUserProfile(router, { userId })}
          />
        ))}
      </View>
    </PublicProfileSectionCard>
  );
}

const styles = StyleSheet.create({ labels: { gap: 4 } });
