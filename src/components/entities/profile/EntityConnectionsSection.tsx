import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
import { Avatar } from '@design/media/Avatar';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { PublicEntity } from '@/domain/entities/publicEntity';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import type { EntityProfileState } from '@/hooks/entities/useEntityProfile';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

const CARD_WIDTH = 104;

interface EntityConnectionsSectionProps {
  title: string;
  entities: readonly PublicEntity[];
  testID?: string;
}

export function EntityConnectionsSection({
  title,
  entities,
  testID = 'entity-connections',
}: EntityConnectionsSectionProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (entities.length === 0) return null;

  return (
    <PageSection title={title} testID={testID}>
      <Rail bleeds gap={12}>
        {entities.map(({ id, entityType, name: givenName, avatarUrl, coverUrl, cityName }) => {
          const name = entityType === 'team' ? localizeTeamName(givenName, t) : givenName;
          return (
            <Touchable
              key={id}
              accessibilityLabel={t('a11y.viewNamed', { name })}
              onPress={() => openEntityProfile(router, { entityType, key: id, name: givenName })}
              style={styles.card}
              testID={`${testID}-${id}`}
            >
              <Avatar uri={avatarUrl ?? coverUrl} name={name} size={CARD_WIDTH} shape="rounded" />
              <Text variant="label" numberOfLines={2}>
                {name}
              </Text>
              {cityName ? (
                <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
                  {localizeStoredCityName(cityName, null, t)}
                </Text>
              ) : null}
            </Touchable>
          );
        })}
      </Rail>
    </PageSection>
  );
}

const CONNECTIONS = ['artists', 'venues', 'organizers', 'curators', 'scenes'] as const;

export function EntityConnections({ profile }: { profile: EntityProfileState }) {
  const { t } = useAppTranslation();
  return (
    <>
      {CONNECTIONS.map((group) => (
        <EntityConnectionsSection
          key={group}
          title={t(`entityProfile.connections.${group}`)}
          entities={profile.connections[group]}
          testID={`entity-connections-${group}`}
        />
      ))}
      <EntityConnectionsSection
        title={t('entityProfile.similar')}
        entities={profile.similarEntities}
        testID="entity-similar"
      />
    </>
  );
}

const styles = StyleSheet.create({ card: { width: CARD_WIDTH, gap: 4 } });
