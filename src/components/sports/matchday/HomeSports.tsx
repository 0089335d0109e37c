import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatShortDateTime } from '@/core/format/dateText';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { SUPER_BOWL_LXI_ID } from '@/domain/sports/majorEvents/tournaments';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { useIsMajorEventActive } from '@/hooks/sports/useActiveMajorEvent';
import { useMatchdayHomeModule } from '@/hooks/sports/useMatchdayHomeModule';

interface HomeSportsProps {
  cityKey: string | null;
  cityName: string;
  events: readonly DiscoveryEvent[];
}

export function HomeSports(props: HomeSportsProps) {
  return (
    <View style={styles.section}>
      <SuperBowlHomeBanner />
      <MatchdayModule {...props} />
    </View>
  );
}

export function SuperBowlHomeBanner() {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (!useIsMajorEventActive(SUPER_BOWL_LXI_ID)) return null;
  return (
    <Card onPress={() => router.push('/super-bowl/watch-parties')} testID="super-bowl-home-banner">
      <Text variant="cardTitle">{t('superBowl.bannerTitle')}</Text>
      <Text variant="supporting" color="v3TextSecondary">
        {t('superBowl.bannerSubtitle')}
      </Text>
    </Card>
  );
}

function MatchdayModule(props: HomeSportsProps) {
  const { t, language } = useAppTranslation();
  const { formatEventTimeParts } = useClockTexts();
  const module = useMatchdayHomeModule(props);
  const { nextUp } = module.engine;
  if (!module.visible || !nextUp) return null;

  const { whereToWatchCount, liveActivityCount } = module.watchInventory;
  const when = nextUp.startTimeTbd
    ? joinLine(formatEventTimeParts(nextUp.kickoffAt).dayLabel, t('sportsGame.status.timeTbd'))
    : formatShortDateTime(nextUp.kickoffAt, language) || nextUp.dateLabel;
  return (
    <View style={styles.module} testID="home-matchday-module">
      <SectionHeader
        title={t('matchday.moduleTitle')}
        actionLabel={t('matchday.editTeams')}
        onAction={module.openTeams}
      />
      <Card style={styles.card}>
        <Touchable onPress={module.openNextUp} style={styles.next} testID="home-matchday-next-up">
          <View style={styles.words}>
            <Text variant="metadata" color="v3Accent">
              {nextUp.status === 'live' ? t('sportsGame.status.live') : t('matchday.nextUp')}
            </Text>
            <Text variant="cardTitle">{localizeMatchup(nextUp, t)}</Text>
            <Text variant="supporting" color="v3TextSecondary">
              {module.nextUpIsFallback ? joinLine(when, t('matchday.nextUpOld')) : when}
            </Text>
          </View>
          <Icon
            name={module.nextUpIsFallback ? 'refresh' : 'chevron-forward'}
            size={18}
            color="v3TextMuted"
          />
        </Touchable>
        <View style={styles.links}>
          <OvChip
            compact
            icon="beer-outline"
            label={t('matchday.whereToWatch')}
            count={whereToWatchCount}
            onPress={module.openWhereToWatch}
          />
          <OvChip
            compact
            icon="radio-outline"
            label={t('matchday.liveScenes')}
            count={liveActivityCount}
            onPress={module.openLive}
          />
        </View>
        <Text variant="metadata" color="v3TextMuted">
          {joinLine(...module.teamChips.map((team) => translateKnownCopy(team, t)))}
        </Text>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 16, marginHorizontal: Spacing.screenPadding },
  module: { gap: 10 },
  card: { gap: 12 },
  next: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1, gap: 3 },
  links: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
