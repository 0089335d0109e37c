import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useHasLargeText } from '@design/text/useFontScale';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatAppDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  badgeAwardsToLedger,
  buildBadgeCatalogProgress,
  groupBadgeCatalog,
  localizeBadgeDescription,
  localizeBadgeName,
  localizeBadgeRequirement,
  type ProfileBadgeProgress,
} from '@/domain/profile/badges';
import { badgeCountsOf } from '@/domain/profile/ownProfileActivity';
import { useProfile } from '@/hooks/profile/useProfile';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { OwnProfilePending } from '../OwnProfilePending';

const SECTIONS = ['earned', 'close', 'locked'] as const;
const AWARD_DATE = { day: 'numeric', month: 'short', year: 'numeric' } as const;

function ProgressBar({ percent }: { percent: number }) {
  const styles = useEditionStyles(sheet);
  return (
    <View aria-hidden style={styles.track}>
      <View style={[styles.bar, { width: `${percent}%` }]} />
    </View>
  );
}

export function ProfileBadgesScreen() {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { profile } = useProfile();
  const hasLargeText = useHasLargeText();
  const [opened, setOpened] = useState<{ badge: ProfileBadgeProgress; isOpen: boolean }>();
  const groups = groupBadgeCatalog(
    buildBadgeCatalogProgress(badgeCountsOf(profile), badgeAwardsToLedger(profile?.badgeAwards)),
  );

  const describeProgress = ({ unlocked, currentProgress, threshold }: ProfileBadgeProgress) =>
    unlocked ? t('profile.badgeCompleted') : `${currentProgress} / ${threshold}`;

  return (
    <Screen
      title={t('profile.badgesScreen.title')}
      onBack={() => goBackOrHome(router)}
      testID="profile-badges-screen"
    >
      {!profile && <OwnProfilePending />}
      {SECTIONS.map((section) =>
        profile && groups[section].length > 0 ? (
          <ListGroup key={section} title={t(`profile.badgesScreen.${section}`)}>
            {groups[section].map((badge) => (
              <ListRow
                key={badge.id}
                leading={<Text variant="sectionHeading">{badge.icon}</Text>}
                title={localizeBadgeName(badge.id, badge.name, t)}
                subtitle={describeProgress(badge)}
                trailing={
                  hasLargeText ? undefined : (
                    <View style={styles.rowProgress}>
                      <ProgressBar percent={badge.percentComplete} />
                    </View>
                  )
                }
                onPress={() => setOpened({ badge, isOpen: true })}
                testID={`badge-row-${badge.id}`}
              />
            ))}
          </ListGroup>
        ) : null,
      )}
      {opened && (
        <ProfileBadgeDetailSheet
          badge={opened.badge}
          progress={describeProgress(opened.badge)}
          isOpen={opened.isOpen}
          onClose={() => setOpened({ ...opened, isOpen: false })}
        />
      )}
    </Screen>
  );
}

interface ProfileBadgeDetailSheetProps {
  badge: ProfileBadgeProgress;
  progress: string;
  isOpen: boolean;
  onClose: () => void;
}

function ProfileBadgeDetailSheet({ badge, progress, isOpen, onClose }: ProfileBadgeDetailSheetProps) {
  const { t, language } = useAppTranslation();
  const { id, name, icon, category, unlocked, unlockedAt, percentComplete, remaining } = badge;
  const awarded = unlockedAt ? formatAppDateTime(unlockedAt, AWARD_DATE, language) : null;

  return (
    <BottomSheet visible={isOpen} onClose={onClose} title={`${icon} ${localizeBadgeName(id, name, t)}`}>
      <View style={styles.detail}>
        <Text variant="body" color="v3TextSecondary">
          {unlocked
            ? joinLine(t('profile.badgesScreen.unlocked'), awarded)
            : localizeBadgeDescription(category, t)}
        </Text>
        <Text variant="label">{t('profile.badgesScreen.yourProgress')}</Text>
        <ProgressBar percent={percentComplete} />
        <Text variant="supporting" color="v3TextSecondary">
          {progress}
        </Text>
        <Text variant="label">{t(`profile.badgesScreen.${unlocked ? 'howYouEarned' : 'howToEarn'}`)}</Text>
        <Text variant="body">{localizeBadgeRequirement(id, t)}</Text>
        {remaining > 0 && (
          <Text variant="supporting" color="v3Accent">
            {t('profile.badgesScreen.remaining', { count: remaining })}
          </Text>
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ detail: { gap: 10 }, rowProgress: { width: 72 } });

const sheet = StyleSheet.create({
  track: { height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: Colors.v3Control },
  bar: { height: 8, borderRadius: 4, backgroundColor: Colors.v3Accent },
});
