/*
 * Shows an event's description as a summary that can be opened to the full text, with a line made
 * from its tags as the subtitle. Either part can be missing, and the section disappears only when
 * both are. The toggle changes local state alone, so the section starts closed each time it
 * mounts.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { resolveEventAboutLine, resolvePublicEventVibeLine } from '@/domain/share/publicEventLines';

import { PageSection } from '../frame/PageSection';

export function EventAboutSection({ event: { description, tags } }: { event: EventDetail }) {
  const { t } = useAppTranslation();
  const [isExpanded, setIsExpanded] = useState(false);
  // Also serves as the test for whether there is more to read. The toggle appears only when the
  // summary differs from the full description, so a description that comes back unchanged gets no
  // button.
  const summary = resolveEventAboutLine(description);
  // The resolver can return null, but an absent subtitle is passed as undefined.
  const vibes = resolvePublicEventVibeLine(tags) ?? undefined;
  if (!summary && !vibes) return null;

  return (
    <PageSection title={t('eventDetail.about.title')} subtitle={vibes}>
      {summary ? (
        <Text variant="body" color="v3TextSecondary" selectable style={styles.body}>
          {isExpanded ? description : summary}
        </Text>
      ) : null}
      {summary && summary !== description && (
        <Touchable
          aria-expanded={isExpanded}
          hitSlop={14}
          onPress={() => setIsExpanded(!isExpanded)}
          style={styles.toggle}
        >
          <Text variant="button" color="v3Accent">
            {t(isExpanded ? 'eventDetail.about.less' : 'eventDetail.about.more')}
          </Text>
        </Touchable>
      )}
    </PageSection>
  );
}

const styles = StyleSheet.create({ body: { lineHeight: 23 }, toggle: { alignSelf: 'flex-start' } });
