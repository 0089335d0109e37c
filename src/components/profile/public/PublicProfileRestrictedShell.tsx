import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Screen } from '@design/layout/Screen';
import { Avatar } from '@design/media/Avatar';
import { Icon, type IconName } from '@design/media/Icon';
import { EmptyState } from '@design/states/EmptyState';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { normalizeProfileUsername } from '@/domain/share/shareUrls';
import { goBackOrHome, goHome } from '@/services/shell/navigation/leaveScreen';

const ICONS = {
  blocked: null,
  limited: 'eye-off-outline',
  private: 'lock-closed-outline',
  notVisible: 'eye-off-outline',
} as const satisfies Record<string, IconName | null>;

interface PublicProfileRestrictedShellProps {
  variant: keyof typeof ICONS;
  displayName?: string | null;
  username?: string | null;
  avatarUrl?: string | null;
  actionLabel?: string;
  onAction?: () => void;
  primaryAction?: ReactNode;
  headerActions?: ReactNode;
}

export function PublicProfileRestrictedShell({
  variant,
  displayName,
  username,
  avatarUrl,
  actionLabel,
  onAction,
  primaryAction,
  headerActions,
}: PublicProfileRestrictedShellProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const router = useRouter();
  const icon = ICONS[variant];
  const handle = variant === 'blocked' ? '' : normalizeProfileUsername(username);
  const name = displayName?.trim() || t('profile.public.blockedNameFallback');

  return (
    <Screen
      title={t('tabs.profile')}
      onBack={() => goBackOrHome(router)}
      actions={headerActions}
      testID={`public-profile-${variant}-shell`}
    >
      <View style={styles.card}>
        {displayName ? (
          <>
            <Avatar uri={avatarUrl} name={displayName} size={92} />
            <Text role="heading" variant="sectionHeading" style={styles.centred}>
              {displayName}
            </Text>
          </>
        ) : null}
        {handle ? (
          <Text variant="supporting" color="v3TextSecondary">
            @{handle}
          </Text>
        ) : null}
        {icon && (
          <View style={styles.well}>
            <Icon name={icon} size={28} color="v3TextSecondary" />
          </View>
        )}
        <EmptyState
          title={t(`profile.public.${variant}Title`, { name })}
          body={t(`profile.public.${variant}Body`)}
          actionLabel={actionLabel}
          onAction={onAction}
          testID={`public-profile-${variant}-empty`}
        />
        {primaryAction}
        <GhostButton label={t('common.goHome')} onPress={() => goHome(router)} />
      </View>
    </Screen>
  );
}

const sheet = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 24,
    backgroundColor: Colors.v3Panel,
  },
  centred: { textAlign: 'center' },
  well: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: Colors.v3Control,
  },
});
