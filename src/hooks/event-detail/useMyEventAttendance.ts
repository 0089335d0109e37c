import { useRef, useState } from 'react';

import { createFailures } from '@/core/backend/failures';
import {
  eventDetailViewerScope,
  type ScopedValue,
  selectEventDetailScopedValue,
} from '@/domain/event-detail/viewerScope';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { fetchMyEventAttendance, recordMyEventAttendance } from '@/services/event-detail/attendance';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

const fail = createFailures({ feature: 'scene_passport', action: 'record_my_event_attendance' });

async function loadIsConfirmed(eventId: string) {
  const result = await fetchMyEventAttendance(eventId);
  return result.ok && result.data.confirmed;
}

export function useMyEventAttendance(eventId: string | null | undefined, enabled: boolean) {
  const viewerId = useSessionOwnerId();
  const activeId = enabled && viewerId ? eventId : null;
  const scope = eventDetailViewerScope(activeId, viewerId);
  const stored = useEventDetailScopedResource(activeId, loadIsConfirmed, false);
  // The result of the last write. Use it instead of the read, which may have begun before the write.
  const [receipt, setReceipt] = useState<ScopedValue<boolean> | null>(null);
  const [submittingScope, setSubmittingScope] = useState<string | null>(null);
  const writingScope = useRef<string | null>(null);

  async function record(attended: boolean) {
    if (!activeId || writingScope.current === scope)
      return fail.withCode('FEATURE_UNAVAILABLE', 'Scene attendance is not available');

    writingScope.current = scope;
    setSubmittingScope(scope);
    const result = await recordMyEventAttendance(activeId, attended);
    if (writingScope.current !== scope) return result;

    writingScope.current = null;
    setSubmittingScope(null);
    if (result.ok) setReceipt({ scope, value: result.data.confirmed });
    return result;
  }

  return {
    confirmed: selectEventDetailScopedValue(receipt, scope, stored.value),
    isSubmitting: submittingScope === scope,
    record,
  };
}
