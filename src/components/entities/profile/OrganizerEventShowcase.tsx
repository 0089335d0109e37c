import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { OvEyebrow } from '@design/text/Eyebrow';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';

import { EntityEventList } from './EntityEventList';

const MAX_EVENTS = 3;

interface OrganizerEventShowcaseProps {
  organizerName: string;
  /** Pass a heading if the profile doesn't organize these events. The cards then name no organizer. */
  heading?: string;
  events: readonly EntityEventPreview[];
  onSeeAll: () => void;
}

export function OrganizerEventShowcase({
  organizerName: name,
  heading,
  events,
  onSeeAll,
}: OrganizerEventShowcaseProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.section} testID="organizer-event-showcase">
      <View>
        {!heading && <OvEyebrow>{t('entityProfile.organizerShowcase.eyebrow')}</OvEyebrow>}
        <SectionHeader
          title={heading ?? t('entityProfile.organizerShowcase.title', { name })}
          actionLabel={events.length > MAX_EVENTS ? t('common.seeAll') : undefined}
          onAction={onSeeAll}
          testID="organizer-showcase-see-all"
        />
      </View>
      {events.length === 0 ? (
        <EmptyState
          variant="card"
          title={t('entityProfile.organizerShowcase.emptyTitle')}
          body={t('entityProfile.organizerShowcase.emptyBody', { name })}
        />
      ) : (
        <EntityEventList
          events={events.slice(0, MAX_EVENTS)}
          entityName={name}
          organizerName={heading ? undefined : name}
          testID="organizer-showcase-events"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10 } });
