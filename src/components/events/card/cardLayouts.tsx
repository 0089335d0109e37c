import { StyleSheet, View } from 'react-native';

import { Text } from '@design/text/Text';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveEventDiscoveryDecisionSignals } from '@/domain/search/eventEvidence';
import type { SceneRecommendationContext } from '@/domain/search/sceneFit/recommendationReasons';
import {
  resolveV4MediaAspectRatio,
  shouldDisplayV4Media,
  type V4CardPreferences,
} from '@/domain/settings/cardPreferences';

import { EventCardCover } from './EventCardCover';
import { EventCardSigns } from './EventCardSigns';
import { EventDiscoveryDecisionStrip } from './EventDiscoveryDecisionStrip';
import { EventFeatures } from './EventFeatures';
import { SceneFitRow } from './SceneFitRow';

export interface CardLayoutProps {
  event: DiscoveryEvent;
  preferences: V4CardPreferences;
  isSavable: boolean;
  isActive?: boolean;
  /** Pass a stable object, or every card re-renders. */
  sceneContext?: SceneRecommendationContext;
}

// Darkens the picture behind the title. The gradient grows with the text, so white text stays readable on any
// picture.
const SCRIM = ['rgba(0, 0, 0, 0)', 'rgba(0, 0, 0, 0.6)', 'rgba(0, 0, 0, 0.82)'] as const;
const SCRIM_STOPS = [0, 0.5, 1] as const;
const SAVE_CONTROL_ROOM = 32;

export function PosterLayout({ event, preferences, isActive, sceneContext }: CardLayoutProps) {
  const isFeatured = preferences.layout === 'featured';
  return (
    <>
      <AlwaysDark>
        <View style={styles.posterFrame}>
          <View
            style={[styles.posterShape, { aspectRatio: resolveV4MediaAspectRatio(preferences.mediaRatio) }]}
          />
          <View style={styles.poster}>
            <EventCardCover
              event={event}
              displaySize="card"
              isActive={isActive}
              style={StyleSheet.absoluteFill}
            />
            <View style={styles.posterSigns}>
              <EventCardSigns event={event} showCategory={preferences.showCategory} onPhoto />
            </View>
            <SchemeLinearGradient colors={SCRIM} locations={SCRIM_STOPS} style={styles.caption}>
              <Text
                variant={isFeatured ? 'photoTitle' : 'sectionHeading'}
                color="v3PhotoText"
                numberOfLines={2}
              >
                {event.title}
              </Text>
            </SchemeLinearGradient>
          </View>
        </View>
      </AlwaysDark>
      <View style={styles.posterBody}>
        {/* Most venues are verified, so only the event's page says it. */}
        <EventFeatures event={event} showTrustBadge={event.trustBadge !== 'venue_verified'} />
        <SceneFitRow event={event} context={sceneContext} />
        {isFeatured && (
          <EventDiscoveryDecisionStrip
            {...resolveEventDiscoveryDecisionSignals(event)}
            showGoingIntentNote={event.goingCount > 0}
          />
        )}
      </View>
    </>
  );
}

export function RowLayout({ event, preferences, isSavable }: CardLayoutProps) {
  const hasPicture = shouldDisplayV4Media(preferences);
  return (
    <View style={styles.row}>
      {hasPicture && <EventCardCover event={event} displaySize="thumb" style={styles.thumbnail} />}
      <View style={styles.rowBody}>
        <View style={[styles.rowHeading, isSavable && styles.besideSave]}>
          <EventCardSigns event={event} showCategory={preferences.showCategory} />
          <Text variant="cardTitle" numberOfLines={2}>
            {event.title}
          </Text>
        </View>
        <EventFeatures event={event} compact={hasPicture} showTrustBadge={!hasPicture} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // An extra view gives the picture its aspect ratio and takes up no space. So the picture can still grow for
  // enlarged text, or to fill a card that is stretched to the height of its neighbours.
  posterFrame: { flexGrow: 1, flexDirection: 'row' },
  posterShape: { width: '100%', marginRight: '-100%' },
  poster: { width: '100%', justifyContent: 'space-between' },
  posterSigns: { zIndex: 1, paddingTop: 12, paddingLeft: 12, paddingRight: 60 },
  caption: { marginTop: -36, paddingTop: 44, paddingBottom: 12, paddingHorizontal: 14 },
  posterBody: { gap: 8, paddingTop: 12, paddingBottom: 14, paddingHorizontal: 14 },
  row: { flexDirection: 'row', gap: 12, padding: 10 },
  thumbnail: { width: 96, minHeight: 96, borderRadius: 10 },
  rowBody: { flex: 1, gap: 6, padding: 2 },
  rowHeading: { gap: 6 },
  besideSave: { paddingRight: SAVE_CONTROL_ROOM },
});
