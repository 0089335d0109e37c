import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { PhotoScreen } from '@design/layout/PhotoScreen';
import { InlineError } from '@design/states/InlineError';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { publicEntityToShareEntity } from '@/domain/entities/entityShare';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

import { ClaimNotice } from './ClaimNotice';
import { EditorialEntityIdentityHeader } from './EditorialEntityIdentityHeader';

export function shareEntityProfile(entity: PublicEntity): void {
  openCanonicalShareSheet(publicEntityToShareEntity(entity), 'entity_profile');
}

interface ProfileFrameProps {
  entity: PublicEntity;
  kind: PublicEntity['entityType'];
  profile: EntityProfileState;
  children: ReactNode;
}

export function ProfileFrame({ entity, kind, profile, children }: ProfileFrameProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const name = kind === 'team' ? localizeTeamName(entity.name, t) : entity.name;

  return (
    <PhotoScreen
      // A venue without its own photo gets a placeholder picture.
      hasPhoto={kind === 'venue' || Boolean(entity.coverUrl)}
      onBack={() => goBackOrHome(router)}
      action={{
        icon: 'share-outline',
        accessibilityLabel: t('entityProfile.share', { name }),
        onPress: () => shareEntityProfile(entity),
        testID: 'entity-profile-share',
      }}
      refreshing={profile.isLoading}
      onRefresh={profile.refetch}
      testID="entity-profile"
    >
      <EditorialEntityIdentityHeader entity={entity} name={name} kind={kind} profile={profile} />
      <View style={styles.body}>
        <InlineError
          message={profile.sectionsFailed ? t('entityProfile.sectionsFailed') : undefined}
          onRetry={profile.retrySections}
        />
        {children}
        {/* Most visitors don't run the place, so its events come first. */}
        <ClaimNotice entity={entity} />
      </View>
    </PhotoScreen>
  );
}

const styles = StyleSheet.create({
  body: { gap: 24, paddingTop: 20, paddingHorizontal: Spacing.screenPadding },
});
