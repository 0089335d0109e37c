import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { OvEyebrow } from '@design/text/Eyebrow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ProfilePassportSections } from '@/domain/profile/public/passportSections';

import { PublicProfileSectionCard } from './PublicProfileSectionCard';

const GROUPS = ['interests', 'tribes', 'teams'] as const;

export function PublicProfilePassportChips({ sections }: { sections: ProfilePassportSections }) {
  const { t } = useAppTranslation();
  const groups = GROUPS.filter((group) => sections[group].length > 0);
  if (groups.length === 0) return null;

  return (
    <PublicProfileSectionCard
      variant="mint"
      title={t('profile.publicSetup.fanPassport')}
      subtitle={t('profile.publicSetup.theirSceneIdentity')}
      testID="public-profile-fan-passport-section"
    >
      {groups.map((group) => (
        <View key={group} style={styles.group}>
          <OvEyebrow>{t(`profile.publicSetup.${group}`)}</OvEyebrow>
          <View style={styles.chips}>
            {sections[group].map(({ id, label }) => (
              <Badge key={id} tone="neutral" label={label} />
            ))}
          </View>
        </View>
      ))}
    </PublicProfileSectionCard>
  );
}

const styles = StyleSheet.create({
  group: { gap: 8 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
