import { useFocusEffect, useRouter } from 'expo-router';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { Screen } from '@design/layout/Screen';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SignOutButton } from '@/components/settings/hub/SignOutButton';
import { unique } from '@/core/values/lists';
import { describeProfileBadge } from '@/domain/profile/badges';
import { buildProfileSceneHistoryStats } from '@/domain/profile/content/sceneHistory';
import { buildOwnerProfileActivityItems, buildOwnerProfileBadges } from '@/domain/profile/ownProfileActivity';
import type { Profile } from '@/domain/profile/profile';
import { localizeSceneLabel, SCENE_CATEGORY_CATALOG } from '@/domain/profile/taste/sceneCatalogs';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { useOwnerMenu } from '@/hooks/profile/useOwnerMenu';
import { useProfileRefresh } from '@/hooks/profile/useProfileRefresh';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { OwnEventsAndMedia } from '../events-media/OwnEventsAndMedia';
import { OwnProfilePending } from '../OwnProfilePending';
import { PublicProfileActivitySection } from '../public/PublicProfileActivitySection';
import { OwnerProfileHero } from './OwnerProfileHero';

const SHOWN_NAMES = 3;

function summarize(names: readonly string[], shown = SHOWN_NAMES): string {
  const more = names.length > shown ? [`+${names.length - shown}`] : [];
  return [...names.slice(0, shown), ...more].join(' · ');
}

export function ProfileTab() {
  const { t } = useAppTranslation();
  const profile = useProfileStore((state) => state.profile);
  const isLoading = useProfileStore((state) => state.isLoading);
  useFocusEffect(load);
  if (profile) return <OwnProfile profile={profile} />;

  return (
    <Screen title={t('tabs.profile')} testID="profile-tab">
      <OwnProfilePending />
      {!isLoading && <SignOutButton />}
    </Screen>
  );
}

const load = () => void useProfileStore.getState().loadProfile();

function OwnProfile({ profile }: { profile: Profile }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const top = useSafeAreaInsets().top + 12;
  const openMenu = useOwnerMenu(profile);
  const refresh = useProfileRefresh();
  const badges = buildOwnerProfileBadges(profile).map(
    (badge) => `${badge.emoji} ${describeProfileBadge(badge, t).title}`,
  );
  const scenes = [
    ...SCENE_CATEGORY_CATALOG.filter(({ id }) => profile.scenePassport.favoriteCategories.includes(id)),
    ...profile.interestClusters,
  ].map(({ label }) => localizeSceneLabel(label, t));

  return (
    <View style={styles.page} testID="profile-tab">
      <ScrollView contentContainerStyle={styles.content} refreshControl={<AppRefreshControl {...refresh} />}>
        {/* Drawn over the cover, but first in the tree, so that the keyboard reaches these buttons first. */}
        <View style={[styles.controls, { top }]}>
          <IconButton
            icon="settings-outline"
            variant={profile.fanPassport.coverUrl ? 'photo' : 'surface'}
            accessibilityLabel={t('settings.hub.title')}
            onPress={() => router.push(PROFILE_ROUTES.settings)}
            testID="profile-settings-button"
          />
          <IconButton
            icon="ellipsis-horizontal"
            variant={profile.fanPassport.coverUrl ? 'photo' : 'surface'}
            accessibilityLabel={t('profile.owner.options')}
            onPress={openMenu}
            testID="profile-owner-overflow-button"
          />
        </View>
        <OwnerProfileHero profile={profile} />
        <View style={styles.sections}>
          <ListGroup>
            <ListRow
              icon="sparkles-outline"
              title={t('profile.publicSetup.fanPassport')}
              subtitle={t('profile.selections.about')}
              note={summarize(unique(scenes)) || t('profile.owner.addScenes')}
              onPress={() => router.push(PROFILE_ROUTES.profileSelections)}
              testID="profile-owner-passport-section"
            />
            <ListRow
              icon="ribbon-outline"
              title={t('profile.owner.reputation')}
              subtitle={summarize(badges, 2) || t('profile.owner.noBadges')}
              onPress={() => router.push('/(profile)/badges')}
              testID="profile-badges-section"
            />
            <ListRow
              icon="pulse-outline"
              title={t('settings.hub.fanPulse')}
              value={String(profile.fanPulse.total)}
              onPress={() => router.push(PROFILE_ROUTES.fanPulse)}
              testID="profile-fan-pulse"
            />
          </ListGroup>
          <PublicProfileActivitySection
            items={buildOwnerProfileActivityItems(profile)}
            sceneHistory={buildProfileSceneHistoryStats({
              eventsAttended: profile.eventHistoryCount,
              eventsCreated: profile.fanPulse.breakdown.eventsCreated,
              categoryCounts: profile.sceneHistoryByCategory,
            })}
          />
          <OwnEventsAndMedia profile={profile} />
        </View>
      </ScrollView>
    </View>
  );
}

const sheet = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.v3Canvas },
  content: { paddingBottom: 32 },
  sections: { gap: 16, paddingTop: 20, paddingHorizontal: Spacing.screenPadding },
  controls: { position: 'absolute', right: 16, zIndex: 1, flexDirection: 'row', gap: 8 },
});
