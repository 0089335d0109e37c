import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { InlineError } from '@design/states/InlineError';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { publicEntityToShareEntity } from '@/domain/entities/entityShare';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import type { EntityProfile } from '@/hooks/entities/useEntityProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

import { EditorialEntityIdentityHeader } from './EditorialEntityIdentityHeader';

export function shareEntityProfile(entity: PublicEntity): void {
  openCanonicalShareSheet(publicEntityToShareEntity(entity), 'entity_profile');
}

interface ProfileFrameProps {
  entity: PublicEntity;
  kind: PublicEntity['entityType'];
  profile: EntityProfile;
  /** The tab row and the body of the open tab. */
  children: ReactNode;
}

export function ProfileFrame({ entity, kind, profile, children }: ProfileFrameProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const top = insets.top + 12;

  return (
    <View style={styles.page} testID="entity-profile">
      <ScrollView
        contentContainerStyle={{ paddingBottom: insets.bottom + 32 }}
        refreshControl={
          <AppRefreshControl refreshing={profile.isLoading} onRefresh={() => void profile.refetch()} />
        }
      >
        <EditorialEntityIdentityHeader entity={entity} kind={kind} profile={profile} />
        <View style={styles.body}>
          <InlineError
            message={profile.sectionsFailed ? t('entityProfile.sectionsFailed') : undefined}
            onRetry={profile.retrySections}
          />
          {children}
        </View>
      </ScrollView>
      <IconButton
        icon="chevron-back"
        variant="photo"
        accessibilityLabel={t('a11y.goBack')}
        onPress={() => goBackOrHome(router)}
        style={[styles.back, { top }]}
      />
      <IconButton
        icon="share-outline"
        variant="photo"
        accessibilityLabel={t('entityProfile.share', { name: entity.name })}
        onPress={() => shareEntityProfile(entity)}
        style={[styles.share, { top }]}
        testID="entity-profile-share"
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.v3Canvas },
  body: { gap: 24, paddingTop: 20, paddingHorizontal: Spacing.screenPadding },
  back: { position: 'absolute', left: 16 },
  share: { position: 'absolute', right: 16 },
});
