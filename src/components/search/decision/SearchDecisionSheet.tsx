import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { LiveRegion } from '@design/states/LiveRegion';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PLAN_REQUEST_LABELS } from '@/domain/event-detail/plans/myPlans';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  resolveSearchDecisionRsvpAvailability,
  searchEventEvidenceLabels,
} from '@/domain/search/eventEvidence';
import { formatSceneAge, type RecentEventScenesSummary } from '@/domain/search/recentScenes';
import { formatSearchEventDate, searchDisplayText } from '@/domain/search/results/resultText';
import type { EventSearchResult } from '@/domain/search/searchResult';
import {
  type SearchDecisionRsvpState,
  useSearchDecisionRsvp,
} from '@/hooks/search/decision/useSearchDecisionRsvp';
import {
  type SearchDecisionSaveState,
  useSearchDecisionSave,
} from '@/hooks/search/decision/useSearchDecisionSave';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

interface SearchDecisionSheetProps {
  event: EventSearchResult | null;
  isLive: boolean;
  recentScenes: RecentEventScenesSummary | undefined;
  onClose: () => void;
  onOpenEvent: (event: EventSearchResult) => void;
}

export function SearchDecisionSheet({ event, onClose, ...props }: SearchDecisionSheetProps) {
  return (
    <BottomSheet
      visible={event !== null}
      title={searchDisplayText(event?.title)}
      onClose={onClose}
      testID="search-decision-sheet"
    >
      {event && <Decision event={event} {...props} />}
    </BottomSheet>
  );
}

type Outcome = { text: string; isFailure: boolean };

function describeRsvp(state: SearchDecisionRsvpState, t: Translate): Outcome | null {
  if (state.status === 'idle') return null;
  if (state.status === 'full') return { text: t('eventDetail.status.full'), isFailure: false };
  if (!('intent' in state)) return { text: t(`sceneSearch.decision.${state.status}`), isFailure: false };
  if (state.status === 'failed')
    return { text: state.reason ?? t('sceneSearch.decision.rsvp.failed'), isFailure: true };
  if (state.request === 'denied' || state.request === 'waitlist')
    return { text: t(PLAN_REQUEST_LABELS[state.request]), isFailure: false };
  const status = state.request === 'pending' ? 'requested' : state.status;
  const intent = t(`sceneSearch.decision.${state.intent}`);
  return { text: t(`sceneSearch.decision.rsvp.${status}`, { intent }), isFailure: false };
}

function describeSave({ status, reason }: SearchDecisionSaveState, t: Translate): Outcome | null {
  if (status === 'idle') return null;
  return { text: reason ?? t(`sceneSearch.decision.saving.${status}`), isFailure: status === 'failed' };
}

function OutcomeLine({ outcome }: { outcome: Outcome | null }) {
  if (!outcome) return null;
  const { text, isFailure } = outcome;
  return (
    <Text variant={isFailure ? 'action' : 'body'} color={isFailure ? 'createError' : 'v3TextSecondary'}>
      {text}
    </Text>
  );
}

function Decision({
  event,
  isLive,
  recentScenes,
  onOpenEvent,
}: Omit<SearchDecisionSheetProps, 'event' | 'onClose'> & { event: EventSearchResult }) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const rsvp = useSearchDecisionRsvp(event);
  const saving = useSearchDecisionSave(event);
  const availability = resolveSearchDecisionRsvpAvailability(event);
  const evidence = searchEventEvidenceLabels(event.evidence, t).join(' · ');
  const isAnswering = rsvp.state.status === 'pending';
  const isDenied = 'request' in rsvp.state && rsvp.state.request === 'denied';
  const closed =
    availability === 'open' ? null : { text: t(`sceneSearch.decision.${availability}`), isFailure: false };
  const answer = describeRsvp(rsvp.state, t) ?? closed;
  const saved = describeSave(saving.state, t);

  return (
    <>
      <Text variant="body" color="v3TextSecondary">
        {joinLine(
          byClock(() => formatSearchEventDate(event)),
          searchDisplayText(event.subtitle),
        )}
      </Text>
      {isLive && <Badge tone="live" label={t('home.searchOverlay.live.badge')} />}
      {evidence ? <Text variant="supporting">{evidence}</Text> : null}
      {recentScenes && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('sceneSearch.scenes.summary', {
            count: recentScenes.sceneCount,
            time: byClock(() => formatSceneAge(recentScenes.lastPostedAt)),
          })}
        </Text>
      )}

      <View style={styles.actions}>
        {(['going', 'maybe'] as const).map((intent) => (
          <OvActionButton
            key={intent}
            label={t(`sceneSearch.decision.${intent}`)}
            tone={intent === 'going' ? 'accent' : 'secondary'}
            disabled={availability !== 'open' || isAnswering || isDenied}
            onPress={() => rsvp.submit(intent)}
            style={styles.answer}
            testID={`search-decision-${intent}`}
          />
        ))}
        <OvActionButton
          label={t('sceneSearch.decision.save')}
          tone="secondary"
          disabled={!saving.canSave || saving.state.status === 'pending'}
          onPress={() => void saving.save()}
          style={styles.save}
          testID="search-decision-save"
        />
      </View>
      <LiveRegion says={[answer?.text, saved?.text]} testID="search-decision-status">
        <OutcomeLine outcome={answer} />
        <OutcomeLine outcome={saved} />
      </LiveRegion>

      <GhostButton label={t('sceneSearch.decision.open')} onPress={() => onOpenEvent(event)} />
      <Text variant="metadata" color="v3TextMuted">
        {t('sceneSearch.decision.disclaimer')}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  answer: { flexGrow: 1, flexBasis: 96 },
  save: { minWidth: 80 },
});
