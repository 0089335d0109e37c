import { useRouter } from 'expo-router';

import { IconButton } from '@design/buttons/IconButton';
import { Screen } from '@design/layout/Screen';
import type { IconName } from '@design/media/Icon';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PublicEntityType } from '@/domain/entities/publicEntity';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { usePilotEntitlement } from '@/hooks/professional/usePilotEntitlement';
import { type RunProfile, useProfessionalProfiles } from '@/hooks/professional/useProfessionalProfiles';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';

import { ClaimRow } from './ClaimRow';

const ICONS: Partial<Record<PublicEntityType, IconName>> = {
  artist: 'musical-notes-outline',
  venue: 'business-outline',
  person: 'person-outline',
  promoter: 'megaphone-outline',
};

export function ProfessionalProfilesScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profiles, claims, hasPromoter, isLoading, hasFailed, reload } = useProfessionalProfiles();
  const pilot = usePilotEntitlement();
  const hasSettled = useHasSettled(isLoading || pilot.loading);
  const hasNothing = profiles?.length === 0 && !hasFailed;

  return (
    <Screen
      title={t('professionalProfiles.title')}
      onBack={() => goBackOrHome(router)}
      onRefresh={reload}
      refreshing={isLoading && hasSettled}
      testID="professional-profiles"
    >
      <Text variant="body" color="v3TextSecondary">
        {t('professionalProfiles.body')}
      </Text>
      {hasSettled ? (
        <>
          <InlineError message={hasFailed ? t('professionalProfiles.loadFailed') : null} onRetry={reload} />
          {hasNothing && (
            <EmptyState
              variant="card"
              icon="people-outline"
              title={t('professionalProfiles.none')}
              body={t('professionalProfiles.noneBody')}
            />
          )}
          {profiles && profiles.length > 0 && (
            <ListGroup title={t('professionalProfiles.yours')}>
              {profiles.map((profile) => (
                <ProfileRow key={profile.entityId} profile={profile} />
              ))}
            </ListGroup>
          )}
          {claims && claims.length > 0 && (
            <ListGroup
              title={t('professionalProfiles.requests')}
              footnote={
                claims.some(({ status }) => status === 'pending')
                  ? t('professionalProfiles.requestsNote')
                  : undefined
              }
              testID="professional-claims"
            >
              {claims.map((claim) => (
                <ClaimRow key={claim.id} claim={claim} />
              ))}
            </ListGroup>
          )}
          {pilot.entitled && (
            <ListGroup title={t('professionalProfiles.work')}>
              <ListRow
                icon="speedometer-outline"
                title={t('settings.organizerMode.title')}
                subtitle={t('settings.organizerMode.entry')}
                onPress={() => router.push(PROFILE_ROUTES.organizerMode)}
              />
            </ListGroup>
          )}
          <ListGroup title={t('professionalProfiles.add')}>
            {pilot.entitled && hasPromoter === false && (
              <ListRow
                icon="megaphone-outline"
                title={t('settings.becomePromoter.title')}
                onPress={() => router.push(PROFILE_ROUTES.becomePromoter)}
              />
            )}
            <ListRow
              icon="business-outline"
              title={t('professionalProfiles.addOrganization')}
              onPress={() => router.push(PROFILE_ROUTES.claimOrganization)}
            />
            <ListRow
              icon="albums-outline"
              title={t('professionalProfiles.addCurator')}
              onPress={() => router.push('/curator/create')}
            />
          </ListGroup>
        </>
      ) : (
        <LoadingState variant="skeleton" bleeds />
      )}
    </Screen>
  );
}

function ProfileRow({ profile }: { profile: RunProfile }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { entityId: key, entityType: type, name, cityName, isVerified, isCurator, isOwn } = profile;

  return (
    <ListRow
      icon={ICONS[type] ?? 'people-outline'}
      title={name}
      subtitle={joinLine(
        t(`entityProfile.type.${isCurator ? 'curator' : type}`),
        localizeStoredCityName(cityName ?? '', null, t),
      )}
      note={isVerified ? t('professionalProfiles.verified') : undefined}
      numberOfLines={2}
      onPress={() => openEntityProfile(router, { entityType: type, key, name })}
      action={
        isOwn && (
          <IconButton
            icon="create-outline"
            variant="plain"
            style={{ marginRight: -10 }}
            accessibilityLabel={t('professionalProfiles.edit', { name })}
            onPress={() => router.push({ pathname: '/entity/[type]/[key]/edit', params: { type, key } })}
          />
        )
      }
      testID={`run-profile-${key}`}
    />
  );
}
