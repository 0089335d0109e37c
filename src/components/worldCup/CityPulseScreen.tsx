import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SecondaryButton } from '@design/buttons/SecondaryButton';
import { Screen } from '@design/layout/Screen';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Badge } from '@design/surfaces/Badge';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EntityCuratedListsSection } from '@/components/curated/EntityCuratedListsSection';
import { PageSection } from '@/components/event-detail/frame/PageSection';
import { SceneContextVideoRails } from '@/components/pulse/videos/SceneContextVideoRails';
import { EventSection } from '@/components/sports/EventSection';
import { PlacesToWatch } from '@/components/sports/PlacesToWatch';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import { trimToLowerCase } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { pickCityImageFromPool } from '@/domain/imagery/sources/cityImages';
import { formatCityPulseHeadline, isValidWorldCupCityKey } from '@/domain/worldCup/tournament/cityPulse';
import { getWorldCupHostCity } from '@/domain/worldCup/tournament/hostCities';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useCityPulse } from '@/hooks/worldCup/useCityPulse';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { MatchListRow } from './MatchListRow';
import { WorldCupGate } from './WorldCupGate';

export function CityPulseScreen() {
  const { t } = useAppTranslation();
  const cityKey = trimToLowerCase(useRouteParam('cityKey'));
  return isValidWorldCupCityKey(cityKey) ? (
    <WorldCupGate>
      <CityPulse key={cityKey} cityKey={cityKey} />
    </WorldCupGate>
  ) : (
    <RouteNotFoundState title={t('cityPulse.notFoundTitle')} message={t('cityPulse.notFoundMessage')} />
  );
}

function CityPulse({ cityKey }: { cityKey: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { summary, events, eventCount, places, placeCount, matches, isLoading, hasFailed, reload } =
    useCityPulse(cityKey);
  const { data: lists = [] } = useCuratedListsByCity(cityKey);
  const storedName = getSupportedCity(cityKey)?.city ?? summary?.displayName ?? cityKey;
  const cityName = localizeStoredCityName(storedName, cityKey, t);
  const isEmpty = events.length + places.length === 0;
  const hasSettled = !isEmpty || !(isLoading || hasFailed);

  return (
    <Screen contentStyle={styles.page} testID="city-pulse-screen">
      <OvV6EditorialHero
        eyebrow={t('cityPulse.eyebrow')}
        title={cityName}
        subtitle={
          summary && hasSettled ? formatCityPulseHeadline({ ...summary, displayName: cityName }) : undefined
        }
        source={pickCityImageFromPool(cityKey)}
        minHeight={260}
        style={styles.hero}
      />
      <View style={styles.body}>
        <View style={styles.badges}>
          <Badge
            tone="photo"
            icon="location"
            label={t(getWorldCupHostCity(cityKey) ? 'cityPulse.hostCity' : 'cityPulse.fanCity')}
          />
          {summary && hasSettled && (
            <Badge tone="solid" icon="pulse" label={t(`pulseMap.label.${summary.pulseLabel}`)} />
          )}
        </View>
        {hasSettled && (
          <Text variant="supporting" color="v3TextSecondary">
            {joinLine(
              eventCount > 0 ? t('cityPulse.scenes', { count: eventCount }) : null,
              placeCount > 0 ? t('cityPulse.spots', { count: placeCount }) : null,
              matches.length > 0 ? t('cityPulse.matchCount', { count: matches.length }) : null,
            )}
          </Text>
        )}
        <InlineError message={hasFailed ? t('cityPulse.failed') : null} onRetry={() => void reload()} />
        {matches.length > 0 && (
          <PageSection title={t('cityPulse.matches')} testID="city-pulse-matches">
            {matches.map((match) => (
              <MatchListRow
                key={match.id}
                match={match}
                onPress={(id) => pushHrefOnce(router, { pathname: '/match/[id]', params: { id } })}
              />
            ))}
          </PageSection>
        )}
        {isEmpty && isLoading && <LoadingState variant="skeleton-feed" bleeds />}
        {hasSettled && (
          <>
            {events.length > 0 ? (
              <EventSection
                title={t('cityPulse.events')}
                events={events}
                source="city-pulse"
                testID="city-pulse-events"
              />
            ) : (
              <EmptySection title={t('cityPulse.events')} text={t('cityPulse.noEvents')} />
            )}
            {places.length > 0 ? (
              <PlacesToWatch title={t('cityPulse.places')} places={places} testID="city-pulse-places" />
            ) : (
              <EmptySection title={t('cityPulse.places')} text={t('cityPulse.noPlaces')} />
            )}
          </>
        )}
        <SceneContextVideoRails cityKey={cityKey} cityLabel={cityName} />
        <EntityCuratedListsSection title={t('cityPulse.guides')} lists={lists} />
        <SecondaryButton
          label={t('common.back')}
          onPress={() => goBackOrHome(router)}
          testID="city-pulse-back"
        />
      </View>
    </Screen>
  );
}

function EmptySection({ title, text }: { title: string; text: string }) {
  return (
    <PageSection title={title}>
      <Text variant="supporting" color="v3TextMuted">
        {text}
      </Text>
    </PageSection>
  );
}

const BODY_OVERLAP = 36;

const styles = StyleSheet.create({
  page: { gap: 0, paddingBottom: 32 },
  hero: { paddingBottom: BODY_OVERLAP },
  body: { gap: 24, marginTop: -BODY_OVERLAP },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 20 },
});
