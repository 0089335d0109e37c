/*
 * Tells guests what is known about admission: whether there is a ticket link, the minimum age and
 * which costs are still open. The ticket link drives most of the wording, and nothing here states
 * a price. In the compact form the longer explanation and the cost list are folded behind a
 * toggle, while the full form shows them at once. RealCostCheck draws the cost list for both
 * forms, and the two components share one style sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isMinimumAge } from '@/domain/event-detail/admission';

import { PageSection } from '../frame/PageSection';

interface EventAdmissionQuestionsSectionProps {
  /**
   * Turns on folding and the toggle, and also shortens the text. The hint about the ticket link
   * appears only in the full form. The RSVP note is left out only when the section is compact and
   * has a ticket link.
   */
  compact?: boolean;
  hasTicketLink: boolean;
  /**
   * Checked by `isMinimumAge` before use, so a missing or unsuitable value shows no age line
   * instead of an empty number.
   */
  minimumAge?: number | null;
  /**
   * Without this callback the row for asking in the chat is left out.
   */
  onAskEventChat?: () => void;
}

export function EventAdmissionQuestionsSection({
  compact = false,
  hasTicketLink,
  minimumAge,
  onAskEventChat,
}: EventAdmissionQuestionsSectionProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const [expanded, setExpanded] = useState(false);
  // Only the compact form can be folded. If `compact` is false, this is false whatever `expanded`
  // holds, so the full form needs no toggle. If `compact` is true, it starts as true and the first
  // press makes it false.
  const isFolded = compact && !expanded;

  return (
    <PageSection title={t('eventDetail.admission.beforeYouGo')}>
      <Card testID="event-admission-questions">
        <OvEyebrow>{t('eventDetail.admission.label')}</OvEyebrow>
        <Text variant="cardTitle" testID="event-admission-status">
          {t(hasTicketLink ? 'eventDetail.admission.ticketPricing' : 'eventDetail.admission.unknown')}
        </Text>
        {isMinimumAge(minimumAge) && (
          <Text variant="label" color="createWarning" testID="event-admission-age-requirement">
            {t('eventDetail.admission.ageRequirement', { age: minimumAge })}
          </Text>
        )}
        {!isFolded && (
          <Text variant="supporting" color="v3TextSecondary">
            {t(
              hasTicketLink ? 'eventDetail.admission.ticketContext' : 'eventDetail.admission.unknownContext',
            )}
          </Text>
        )}
        <View style={styles.more}>
          {compact && (
            <Touchable
              aria-expanded={expanded}
              onPress={() => setExpanded(!expanded)}
              style={[styles.line, styles.toggle]}
              testID="event-admission-details-toggle"
            >
              <Text variant="eyebrow" color="v3TextSecondary" style={styles.shrink}>
                {t('eventDetail.admission.realCostCheck')}
              </Text>
              <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={18} color="v3TextMuted" />
            </Touchable>
          )}
          {!isFolded && <RealCostCheck hasTicketLink={hasTicketLink} isTitled={!compact} />}
          {hasTicketLink && !compact && (
            <Text variant="supporting" color="v3TextSecondary" testID="event-admission-ticket-hint">
              {t('eventDetail.admission.ticketLinkBelow')}
            </Text>
          )}
          {onAskEventChat && (
            <ListRow
              icon="chatbubble-ellipses-outline"
              title={t('eventDetail.admission.askChat')}
              style={styles.ask}
              onPress={onAskEventChat}
              testID="event-admission-ask-chat"
            />
          )}
        </View>
      </Card>
      {!(compact && hasTicketLink) && (
        <Text variant="metadata" color="v3TextMuted">
          {t('eventDetail.admission.rsvpNote')}
        </Text>
      )}
    </PageSection>
  );
}

/**
 * The title is optional because in the compact form the toggle above the list already shows the
 * same words. Without that switch they would appear twice.
 */
function RealCostCheck({ hasTicketLink, isTitled }: { hasTicketLink: boolean; isTitled: boolean }) {
  const { t } = useAppTranslation();
  // Each entry holds the part of the test ID, the label key and the value key. Only the first
  // value depends on the props: with a ticket link, the row `event-admission-ticket-evidence`
  // reads `eventDetail.admission.ticketLinkAvailable`. The other two rows always show the same
  // text. `as const` keeps the entries as literal types, so the keys built from them below stay a
  // known set and not just any string.
  const costs = [
    ['ticket', 'ticketsLabel', hasTicketLink ? 'ticketLinkAvailable' : 'ticketLinkUnconfirmed'],
    ['door-cover', 'doorCoverLabel', 'coverUnconfirmed'],
    ['other-costs', 'otherCostsLabel', 'travelNotIncluded'],
  ] as const;

  return (
    <View style={sheet.costs} testID="event-admission-real-cost-check">
      {isTitled && <OvEyebrow>{t('eventDetail.admission.realCostCheck')}</OvEyebrow>}
      {costs.map(([id, label, value]) => (
        <View key={id} style={sheet.line}>
          <Text variant="metadata" color="v3TextMuted">
            {t(`eventDetail.admission.${label}`)}
          </Text>
          <Text variant="supporting" style={sheet.shrink} testID={`event-admission-${id}-evidence`}>
            {t(`eventDetail.admission.${value}`)}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `line` is shared by the toggle and the cost rows: it pushes the label and the value or icon to
 * opposite ends. `shrink` lets a long text give way and wrap instead of pushing its neighbour out
 * of the row.
 */
const sheet = StyleSheet.create({
  costs: { gap: 10, paddingBottom: 14 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  // The negative margin removes a part of the card's padding, because the last row has space of its own.
  more: { marginTop: 3, marginBottom: -12 },
  toggle: {
    minHeight: 44,
    paddingVertical: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  ask: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: Colors.divider },
  shrink: { flexShrink: 1 },
});
