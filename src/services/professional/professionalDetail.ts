import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import type { EntityAnalytics } from '@/domain/professional/entityAnalytics';
import {
  type ProfessionalHome,
  type ProfessionalRole,
  resolveAuthorizedProfessionalHome,
} from '@/domain/professional/professionalHomes';

import { fetchEntityCreditedEvents } from './creditedEvents';
import { fetchEntityAnalytics } from './entityAnalytics';
import { ORGANIZER_DESK_WINDOW_DAYS } from './organizerDesk';
import { fetchAuthorizedProfessionalHomes } from './professionalHomes';

export type WorkSubject = { role: ProfessionalRole; entityId: string };

async function authorize(subject: WorkSubject): Promise<BackendResult<ProfessionalHome | null>> {
  if (!isUuid(subject.entityId)) return createBackendSuccess(null);
  return mapBackendResult(await fetchAuthorizedProfessionalHomes(subject.role), (homes) =>
    resolveAuthorizedProfessionalHome(subject, homes),
  );
}

export async function fetchProfessionalAnalyticsV41(
  subject: WorkSubject,
): Promise<BackendResult<{ home: ProfessionalHome; analytics: EntityAnalytics } | null>> {
  const access = await authorize(subject);
  if (!access.ok) return access;
  const home = access.data;
  if (!home) return createBackendSuccess(null);
  return mapBackendResult(
    await fetchEntityAnalytics(subject.entityId, ORGANIZER_DESK_WINDOW_DAYS),
    (analytics) => ({ home, analytics }),
  );
}

export async function fetchProfessionalManageDetail(
  subject: WorkSubject,
): Promise<BackendResult<{ home: ProfessionalHome; creditedEvents: CreditedEvent[] | null } | null>> {
  const access = await authorize(subject);
  if (!access.ok) return access;
  const home = access.data;
  if (!home) return createBackendSuccess(null);

  const credited = subject.role === 'promoter' ? await fetchEntityCreditedEvents(subject.entityId) : null;
  return createBackendSuccess({ home, creditedEvents: credited?.ok ? credited.data : null });
}
