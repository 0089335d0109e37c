import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { StartMessageButton } from '@/components/messages/StartMessageButton';
import { FollowButton } from '@/components/social/FollowButton';
import { isUuid } from '@/core/text/uuid';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { useIsEntityOwner } from '@/hooks/entities/useIsEntityOwner';

interface ProfileActionsProps {
  entity: PublicEntity;
  onFollowChange: () => void;
}

export function ProfileActions({ entity, onFollowChange }: ProfileActionsProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { id, entityType, name, avatarUrl, claimedByUserId } = entity;
  const isOwner = useIsEntityOwner(entity);

  return (
    <View style={styles.row}>
      {isOwner && (
        <OvActionButton
          label={t('entityProfile.edit')}
          icon="create-outline"
          onPress={() =>
            router.push({ pathname: '/entity/[type]/[key]/edit', params: { type: entityType, key: id } })
          }
          style={styles.main}
          testID="entity-profile-edit"
        />
      )}
      {!isOwner && entity.isActive && (
        <FollowButton
          // Follows have no type for promoters, so a promoter is followed as an organizer.
          subjectType={entityType === 'promoter' ? 'organizer' : entityType}
          subjectKey={id}
          // A built-in team has no row in `public_entities`, so it is followed by its key.
          publicEntityId={isUuid(id) ? id : undefined}
          displayName={name}
          avatarUrl={avatarUrl ?? undefined}
          onFollowStateChange={onFollowChange}
          style={styles.main}
        />
      )}
      {entity.acceptsMessages && (
        <StartMessageButton recipientUserId={claimedByUserId} tone="secondary" serverEligible />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  main: { flexGrow: 1, flexBasis: 140, minHeight: 49, borderRadius: 16 },
});
