/*
 * Shows one followed team with its status, alert switches and actions. It keeps no state: each
 * press calls back to the parent, and the row changes when new props arrive.
 */
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvChip } from '@design/buttons/OvChip';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { TeamAlertSettings, TeamScope } from '@/domain/sports/preferences/teamAlerts';
import type { TeamPreference } from '@/domain/sports/preferences/teamPreference';

interface SelectedTeamRowProps {
  team: TeamPreference;
  isPrimary: boolean;
  scope: TeamScope;
  settings: TeamAlertSettings;
  onMakePrimary: () => void;
  onUnfollow: () => void;
  /**
   * Receives both settings, not just the changed one, because the parent stores the object as
   * given.
   */
  onUpdateSettings: (settings: TeamAlertSettings) => void;
}

export function SelectedTeamRow({
  team,
  isPrimary,
  scope,
  settings,
  onMakePrimary,
  onUnfollow,
  onUpdateSettings,
}: SelectedTeamRowProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const name = translateKnownCopy(team.label, t);
  // Each switch flips its own flag on a copy of settings. With notifications on and reminders off,
  // pressing reminders reports both as on.
  const { notificationsEnabled, matchRemindersEnabled } = settings;

  // The emoji falls back to a shield for clubs and a ball for national teams, but only when
  // flagEmoji is null or undefined; an empty string would be kept. The primary team has no button
  // to make it primary, though it can still be unfollowed.
  return (
    <View style={styles.row} testID={`selected-team-${team.code}`}>
      <View style={styles.line}>
        <Text variant="action" style={styles.name}>
          {`${team.flagEmoji ?? (scope === 'club' ? '🛡️' : '⚽')} ${name}`}
        </Text>
        <Badge
          tone={isPrimary ? 'solid' : 'neutral'}
          label={t(isPrimary ? 'profile.fanPassportEdit.primary' : 'profile.fanPassportEdit.following')}
        />
      </View>
      <View style={styles.line}>
        <OvChip
          compact
          role="switch"
          label={t('profile.fanPassportEdit.notifications')}
          selected={notificationsEnabled}
          onPress={() => onUpdateSettings({ ...settings, notificationsEnabled: !notificationsEnabled })}
        />
        <OvChip
          compact
          role="switch"
          label={t('profile.fanPassportEdit.matchReminders')}
          selected={matchRemindersEnabled}
          onPress={() => onUpdateSettings({ ...settings, matchRemindersEnabled: !matchRemindersEnabled })}
        />
      </View>
      <Text variant="metadata" color="v3TextMuted">
        {t(
          scope === 'national'
            ? 'profile.fanPassportEdit.scopeNational'
            : 'profile.fanPassportEdit.scopeClub',
        )}
      </Text>
      <View style={styles.line}>
        {!isPrimary && (
          <GhostButton label={t('profile.fanPassportEdit.makePrimary')} onPress={onMakePrimary} />
        )}
        <GhostButton label={t('profile.fanPassportEdit.unfollow')} onPress={onUnfollow} />
      </View>
    </View>
  );
}

/**
 * The name grows to push the badge to the far end of its line, and may shrink so that long names
 * wrap instead of overflowing.
 */
const sheet = StyleSheet.create({
  row: { gap: 8, padding: 12, borderRadius: 14, backgroundColor: Colors.v3Control },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { flexGrow: 1, flexShrink: 1 },
});
