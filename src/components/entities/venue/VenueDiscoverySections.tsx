import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import { resolveFormatterLocale } from '@/core/format/dateText';
import { getNumberFormat } from '@/core/time/formatters';
import { unique } from '@/core/values/lists';
import {
  canCompareVenue,
  formatWeekday,
  humanizeTag,
  listTypicalSceneTags,
  type VenueDiscoveryDetails,
  type VenueListSummary,
  type VenueOperator,
} from '@/domain/entities/venueDiscovery';

import { VenueFitCalculator } from './VenueFitCalculator';

interface VenueDiscoverySectionsProps {
  details: VenueDiscoveryDetails;
  onOpenOperator: (operator: VenueOperator) => void;
  onOpenList: (list: VenueListSummary) => void;
}

export function VenueDiscoverySections({ details, onOpenOperator, onOpenList }: VenueDiscoverySectionsProps) {
  const { t } = useAppTranslation();
  const { facts, intelligence, operators, lists } = details;
  const { capacity, agePolicy, spaceType, genreTags, accessibilityTags } = facts;
  const factLabels = [
    ...(capacity
      ? [
          t('entityProfile.venueFacts.capacity', {
            formattedCount: getNumberFormat(resolveFormatterLocale()).format(capacity),
          }),
        ]
      : []),
    ...(agePolicy ? [t(`entityProfile.venueFacts.age.${agePolicy}`)] : []),
    ...(spaceType ? [t(`entityProfile.venueFacts.space.${spaceType}`)] : []),
    ...[...genreTags, ...accessibilityTags].map(humanizeTag),
  ];

  return (
    <>
      <TagSection
        title={t('entityProfile.venueFacts.title')}
        labels={factLabels}
        testID="entity-venue-public-facts"
      />
      <TagSection
        title={t('entityProfile.venueFacts.typicalScene')}
        labels={listTypicalSceneTags(details).map(humanizeTag)}
        testID="entity-venue-typical-scene"
      />
      {intelligence.historicalEventCount > 0 && (
        <PageSection title={t('entityProfile.venueIntelligence.title')} testID="entity-venue-intelligence">
          <Text variant="body" color="v3TextSecondary">
            {t('entityProfile.venueIntelligence.eventHistory', { count: intelligence.historicalEventCount })}
          </Text>
          {intelligence.busiestDays.length > 0 && (
            <Text variant="body" color="v3TextSecondary">
              {t('entityProfile.venueIntelligence.busiestDays', {
                days: intelligence.busiestDays.map(formatWeekday).join(' · '),
              })}
            </Text>
          )}
          <Tags labels={intelligence.topEventCategories.map(humanizeTag)} />
        </PageSection>
      )}
      {canCompareVenue(details) && <VenueFitCalculator watchPlaceId={details.watchPlaceId} />}
      {operators.length > 0 && (
        <ListGroup title={t('entityProfile.venueOperators.title')} testID="entity-venue-operators">
          {operators.map((operator) => (
            <ListRow
              key={`${operator.entityId}:${operator.relationshipType}`}
              title={operator.name}
              subtitle={operator.displayLabel ?? humanizeTag(operator.relationshipType)}
              onPress={() => onOpenOperator(operator)}
            />
          ))}
        </ListGroup>
      )}
      {lists.length > 0 && (
        <ListGroup title={t('entityProfile.venueLists.title')} testID="entity-venue-lists">
          {lists.map((list) => (
            <ListRow
              key={list.id}
              title={list.title}
              subtitle={list.curatorName}
              onPress={() => onOpenList(list)}
            />
          ))}
        </ListGroup>
      )}
    </>
  );
}

function TagSection({ title, labels, testID }: { title: string; labels: string[]; testID: string }) {
  if (labels.length === 0) return null;
  return (
    <PageSection title={title} testID={testID}>
      <Tags labels={labels} />
    </PageSection>
  );
}

/** Removes duplicate labels, because two tags can have the same label. In French, "outdoor" and "outdoors" do. */
function Tags({ labels }: { labels: string[] }) {
  return (
    <View style={styles.tags}>
      {unique(labels).map((label) => (
        <Badge key={label} tone="neutral" label={label} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
