import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable, type TouchableProps } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Card } from '@design/surfaces/Card';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isMinimumAge } from '@/domain/event-detail/admission';

import { PageSection } from '../frame/PageSection';

interface EventAdmissionQuestionsSectionProps {
  compact?: boolean;
  hasTicketLink: boolean;
  minimumAge?: number | null;
  onAskEventChat?: () => void;
}

/** Says what is known about getting in, and no more: it never states a price. */
export function EventAdmissionQuestionsSection({
  compact = false,
  hasTicketLink,
  minimumAge,
  onAskEventChat,
}: EventAdmissionQuestionsSectionProps) {
  const { t } = useAppTranslation();
  const [expanded, setExpanded] = useState(false);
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
        <View>
          {compact && (
            <PanelButton
              label={t('eventDetail.admission.realCostCheck')}
              icon={expanded ? 'chevron-up' : 'chevron-down'}
              aria-expanded={expanded}
              onPress={() => setExpanded(!expanded)}
              testID="event-admission-details-toggle"
            />
          )}
          {!isFolded && <RealCostCheck hasTicketLink={hasTicketLink} isTitled={!compact} />}
          {hasTicketLink && !compact && (
            <Text variant="supporting" color="v3TextSecondary" testID="event-admission-ticket-hint">
              {t('eventDetail.admission.ticketLinkBelow')}
            </Text>
          )}
          {onAskEventChat && (
            <PanelButton
              label={t('eventDetail.admission.askChat')}
              icon="chevron-forward"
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

function RealCostCheck({ hasTicketLink, isTitled }: { hasTicketLink: boolean; isTitled: boolean }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const costs = [
    ['ticket', 'ticketsLabel', hasTicketLink ? 'ticketLinkAvailable' : 'ticketLinkUnconfirmed'],
    ['door-cover', 'doorCoverLabel', 'coverUnconfirmed'],
    ['other-costs', 'otherCostsLabel', 'travelNotIncluded'],
  ] as const;

  return (
    <View style={styles.costs} testID="event-admission-real-cost-check">
      {isTitled && <OvEyebrow>{t('eventDetail.admission.realCostCheck')}</OvEyebrow>}
      {costs.map(([id, label, value]) => (
        <View key={id} style={styles.line}>
          <Text variant="metadata" color="v3TextMuted">
            {t(`eventDetail.admission.${label}`)}
          </Text>
          <Text variant="supporting" style={styles.shrink} testID={`event-admission-${id}-evidence`}>
            {t(`eventDetail.admission.${value}`)}
          </Text>
        </View>
      ))}
    </View>
  );
}

function PanelButton({ label, icon, ...props }: TouchableProps & { label: string; icon: IconName }) {
  const styles = useEditionStyles(sheet);
  return (
    <Touchable accessibilityLabel={label} style={[styles.line, styles.button]} {...props}>
      <Text variant="label" color="v3TextSecondary" style={styles.shrink}>
        {label}
      </Text>
      <Icon name={icon} size={18} color="v3TextMuted" />
    </Touchable>
  );
}

const sheet = StyleSheet.create({
  costs: { gap: 10, paddingBottom: 14 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  button: {
    minHeight: 44,
    paddingVertical: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
  },
  shrink: { flexShrink: 1 },
});
