import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Notice } from '@design/states/Notice';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SubjectRowsSkeleton } from '@/components/lists/SubjectRowsSkeleton';
import { localizeSuggestedFollowReason } from '@/domain/social/suggestions/reasonText';
import type { useContactDiscovery } from '@/hooks/social/useContactDiscovery';
import { openAppSettings } from '@/platform/app/appSettings';

import { SuggestedUserCard } from '../suggestions/SuggestedUserCard';

const PROMISES = [
  ['0', 'lock-closed-outline'],
  ['1', 'shield-checkmark-outline'],
  ['2', 'eye-off-outline'],
] as const;

function PrivacyPromises() {
  const { t } = useAppTranslation();
  return (
    <Card style={styles.promises}>
      {PROMISES.map(([index, icon]) => (
        <View key={index} style={styles.promise}>
          <Icon name={icon} color="v3Accent" />
          <Text variant="body" style={styles.promiseText}>
            {t(`copy.CONTACT_DISCOVERY_COPY.bullets.${index}`)}
          </Text>
        </View>
      ))}
      <Text variant="supporting" color="v3TextSecondary">
        {t('copy.CONTACT_DISCOVERY_COPY.privacyNote')}
      </Text>
    </Card>
  );
}

interface ContactDiscoveryBodyProps extends ReturnType<typeof useContactDiscovery> {
  opensProfiles: boolean;
}

export function ContactDiscoveryBody({ phase, matches, retry, opensProfiles }: ContactDiscoveryBodyProps) {
  const { t } = useAppTranslation();

  if (phase === 'checking' || phase === 'intro') return <PrivacyPromises />;
  if (phase === 'matching') return <SubjectRowsSkeleton count={3} hasReasons />;
  if (phase === 'found') {
    return (
      <View>
        <SectionHeader title={t('contactDiscovery.found', { count: matches.length })} />
        {matches.map((user) => (
          <SuggestedUserCard
            key={user.userId}
            user={user}
            reason={localizeSuggestedFollowReason(user.reason, t)}
            opensProfile={opensProfiles}
          />
        ))}
      </View>
    );
  }

  return (
    <>
      <Notice
        tone={phase === 'failed' ? 'error' : 'info'}
        title={t(`contactDiscovery.${phase}.title`)}
        message={t(`contactDiscovery.${phase}.body`)}
        {...(phase === 'failed' && { actionLabel: t('common.tryAgain'), onAction: retry })}
        {...(phase === 'denied' && {
          actionLabel: t('common.openSettings'),
          onAction: () => void openAppSettings(),
        })}
      />
      <PrivacyPromises />
    </>
  );
}

const styles = StyleSheet.create({
  promises: { gap: 14 },
  promise: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  promiseText: { flex: 1 },
});
