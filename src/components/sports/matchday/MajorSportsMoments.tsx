import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import {
  resolveCityImageByRegionalKey,
  resolveWorldCupDefaultHeroImage,
} from '@/domain/imagery/sources/cityImages';
import type { MajorEventSport } from '@/domain/sports/majorEvents/majorEvent';
import {
  majorSportsHref,
  resolveMajorSportsDateLabelKey,
  resolveMajorSportsStatusKey,
} from '@/domain/sports/majorEvents/moments';
import { getMajorEventConfig } from '@/domain/sports/majorEvents/registry';
import { majorSportsRouteKey, pushRouteOnce } from '@/services/shell/navigation/pushOnce';

const SPORT_SIGNS: Partial<Record<MajorEventSport, string>> = {
  tennis: '🎾',
  golf: '⛳',
  baseball: '⚾',
  basketball: '🏀',
  hockey: '🏒',
  soccer: '⚽',
  multi_sport: '🏅',
};

export function MajorSportsMomentsHero({ cityKey }: { cityKey: string | null }) {
  const { t } = useAppTranslation();
  return (
    <View testID="major-sports-moments-hero">
      <OvV6EditorialHero
        eyebrow={t('matchdayV6.eyebrow')}
        title={`${t('matchday.v3Hero.lineOne')}\n${t('matchday.v3Hero.lineTwo')}`}
        subtitle={t('matchday.v3Hero.description')}
        source={resolveCityImageByRegionalKey(cityKey) ?? resolveWorldCupDefaultHeroImage()}
        minHeight={156}
        testID="matchday-v6-hero"
        photoTestID="matchday-hero-photo"
        headingTestID="matchday-hero-heading"
      />
    </View>
  );
}

interface MajorSportsMomentCardProps {
  eventId: string;
  locallyPrioritized?: boolean;
}

export function MajorSportsMomentCard({ eventId, locallyPrioritized = false }: MajorSportsMomentCardProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const styles = useEditionStyles(sheet);
  const event = getMajorEventConfig(eventId);
  if (!event?.experience) return null;

  const { market, dateLabelKey } = event.experience;
  const title = event.displayNameKey ? t(event.displayNameKey) : event.displayName;
  const place =
    event.experience.shape === 'team'
      ? t('majorSports.national')
      : localizeStoredCityName(market.displayName, market.cityKey, t);
  const status = t(resolveMajorSportsStatusKey(eventId));
  return (
    <Touchable
      accessibilityLabel={`${title}. ${status}`}
      onPress={() => pushRouteOnce(router, majorSportsHref(eventId), majorSportsRouteKey(eventId))}
      style={[styles.row, locallyPrioritized && styles.local]}
      testID={`major-sports-home-${eventId}`}
    >
      <Text aria-hidden variant="sectionHeading">
        {SPORT_SIGNS[event.sport] ?? '🏈'}
      </Text>
      <View style={styles.words}>
        <View style={styles.top}>
          <Text variant="cardTitle">{title}</Text>
          {locallyPrioritized && (
            <Text variant="metadata" color="v3Accent">
              {t('majorSports.localPriority')}
            </Text>
          )}
        </View>
        <Text variant="supporting" color="v3TextSecondary">
          {joinLine(place, t(resolveMajorSportsDateLabelKey(eventId) ?? dateLabelKey))}
        </Text>
        <Text variant="metadata" color="v3Accent">
          {status}
        </Text>
        <Text variant="metadata" color="v3TextMuted">
          {t('majorSports.homeAngle')}
        </Text>
      </View>
      <Text aria-hidden variant="cardTitle" color="v3Accent">
        →
      </Text>
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingVertical: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.divider,
  },
  local: { borderBottomColor: Colors.v3Accent },
  words: { flex: 1, gap: 3 },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
});
