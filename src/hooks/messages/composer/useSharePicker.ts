import { useRef, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { raceTimeout } from '@/core/async/timeout';
import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { describeFailure } from '@/core/backend/result';
import { SECOND_MS } from '@/core/time/durations';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import type { SharedClip, SharedEvent } from '@/services/messages/sendMessage';
import { fetchShareableClips, fetchShareableEvents } from '@/services/messages/shareables';
import { shareInConversation } from '@/stores/messages/shareInConversation';

const TIMEOUT_MS = 12 * SECOND_MS;

export type ShareList =
  | { kind: 'events'; items: DiscoveryEvent[] }
  | { kind: 'clips'; items: PulseLiveClip[] };

const LOADS = {
  events: async (): Promise<ShareList | null> => {
    const items = await fetchShareableEvents();
    return items && { kind: 'events', items };
  },
  clips: async (): Promise<ShareList | null> => {
    const items = await fetchShareableClips();
    return items && { kind: 'clips', items };
  },
};

export function useSharePicker(conversationId: string, onShared: () => void) {
  const { t } = useAppTranslation();
  const [list, setList] = useState<ShareList | null>(null);
  const [error, setError] = useState<string | null>(null);
  const { running, attempt } = useSingleAttempt<string>();
  /** Mutation ids by item. If a response gets lost and the member sends the item again, it is stored only once. */
  const attemptIds = useRef(new Map<string, string>());

  function load(kind: ShareList['kind']) {
    void attempt(kind, async () => {
      setError(null);
      const found = await raceTimeout(LOADS[kind](), TIMEOUT_MS, () => null).catch(() => null);
      if (!found) setError(t('errors.couldNotLoad'));
      else if (found.items.length > 0) setList(found);
      else setError(t(kind === 'events' ? 'messaging.noEventsToShare' : 'messaging.noHighlightsToShare'));
    });
  }

  function share(item: SharedEvent | SharedClip) {
    const key = 'clipId' in item ? item.clipId : item.eventId;
    void attempt(key, async () => {
      setError(null);
      const attemptId = resolveMutationAttemptId(attemptIds.current.get(key));
      attemptIds.current.set(key, attemptId);
      const sent = await raceTimeout(
        shareInConversation(conversationId, item, attemptId),
        TIMEOUT_MS,
        () => null,
      );
      if (sent?.ok) {
        attemptIds.current.delete(key);
        return onShared();
      }
      if (!sent) return setError(t('errors.unanswered'));
      const { error: failure } = sent;
      setError(
        failure.recoverable ? describeFailure(t('messaging.sendFailedBody'), failure) : failure.userMessage,
      );
    });
  }

  function leaveList() {
    setList(null);
    setError(null);
  }

  return { list, error, running, load, share, leaveList };
}
