import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FollowingFilterKey } from '@/domain/following/followingTabs';
import type { FollowSubject } from '@/domain/social/followItem';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { openerOfSubject } from '@/services/shell/navigation/openProfile';

const MAX_CHIPS = 6;

interface FollowedEntitiesSectionProps {
  tab: FollowingFilterKey;
  entities: readonly FollowSubject[];
}

export function FollowedEntitiesSection({ tab, entities }: FollowedEntitiesSectionProps) {
  const { t } = useAppTranslation();
  if (tab === 'all' || tab === 'live' || entities.length === 0) return null;

  return (
    <View style={styles.section}>
      <SectionHeader title={t(`following.lists.${tab}YouFollow`)} />
      <View style={styles.chips}>
        {entities.slice(0, MAX_CHIPS).map((subject) => (
          <OvChip
            key={subject.subjectKey}
            compact
            role="button"
            label={tab === 'teams' ? localizeTeamName(subject.displayName, t) : subject.displayName}
            onPress={openerOfSubject(router, subject)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
