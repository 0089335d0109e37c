import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { slugify } from '@/core/text/slug';
import { parseDeclaredProfessionalAffiliations } from '@/domain/profile/public/professionalAffiliations';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchPublicProfessionalSnapshot } from '@/services/profile/professionalSnapshot';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

const ROLES = ['promoter', 'organizer', 'curator'] as const;

interface PublicProfessionalShowcaseProps {
  userId: string;
  displayName: string;
  interactionBlocked: boolean;
}

export function PublicProfessionalShowcase({
  userId,
  displayName,
  interactionBlocked,
}: PublicProfessionalShowcaseProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { value: snapshot } = useScopedValue(interactionBlocked ? null : `professional:${userId}`, () =>
    fetchPublicProfessionalSnapshot(userId),
  );
  if (!snapshot) return null;

  const { affiliations } = parseDeclaredProfessionalAffiliations(snapshot.promoter?.bio ?? null);
  return (
    <PublicProfileSectionCard
      title={t('professionalShowcase.profilesHeading')}
      testID="public-professional-showcase"
    >
      <View>
        {ROLES.map((role) => {
          const identity = snapshot[role];
          if (!identity) return null;
          const { id, name, entityType, cityName } = identity;
          return (
            <ListRow
              key={role}
              title={t(`professionalShowcase.${role}`)}
              subtitle={name.trim() === displayName.trim() ? undefined : name}
              onPress={() => openEntityProfile(router, { entityType, key: id, name, cityKey: cityName })}
              testID={`professional-open-${role}`}
            />
          );
        })}
      </View>
      {affiliations.length > 0 && (
        <View style={styles.affiliations} testID="professional-affiliations">
          <Text variant="label">{t('professionalShowcase.affiliations')}</Text>
          {affiliations.map(({ organizationName, relationship }) => (
            <View key={organizationName} testID={`professional-affiliation-${slugify(organizationName)}`}>
              <Text variant="supporting">{organizationName}</Text>
              <Text variant="metadata" color="v3TextSecondary">
                {relationship}
              </Text>
            </View>
          ))}
          <Text variant="metadata" color="v3TextMuted">
            {t('professionalShowcase.networkDisclaimer')}
          </Text>
        </View>
      )}
    </PublicProfileSectionCard>
  );
}

const styles = StyleSheet.create({ affiliations: { gap: 8 } });
