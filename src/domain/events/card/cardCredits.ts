/*
 * Picks the short texts that vouch for an event on its card: one proof of trust, and a credit to
 * its curator or source. Proofs start from the signals that `normalizeEventTrustSignals` derives;
 * `PROOFS` ranks them, and the card drops a proof that would repeat another sign. The source
 * credit takes a separate path through the curator and source names.
 */
import { t } from '@i18n/i18n';

import { firstNonBlank, trimToNull } from '@/core/text/trim';

import type { DiscoveryEvent } from '../discoveryEvent';
import { resolveEventRouteId } from '../eventRoutes';
import { isDisplayableEventTrustBadge } from '../trust/trustBadge';
import { normalizeEventTrustSignals } from '../trust/trustSignals';

export interface EventTrustLabel {
  id: (typeof PROOFS)[number]['id'];
  label: string;
  priority: number;
}

/**
 * The order decides, since `find` stops at the first signal that holds. `priority` is only handed
 * on, so place a new row by rank too.
 */
const PROOFS = [
  { id: 'checkins', signal: 'recentCheckinsCount', text: 'checkedIn', priority: 100 },
  { id: 'pulse_active', signal: 'hasPulseActivity', text: 'pulseActive', priority: 90 },
  { id: 'local_pick', signal: 'isLocalPick', text: 'localPick', priority: 80 },
  { id: 'curator_pick', signal: 'isCuratorPick', text: 'curatorPick', priority: 78 },
  { id: 'verified_venue', signal: 'isVerifiedVenue', text: 'verifiedVenue', priority: 70 },
  { id: 'community_confirmed', signal: 'isCommunityConfirmed', text: 'communityConfirmed', priority: 65 },
] as const;

const UNCREDITED_SOURCES = new Set([
  'ticketmaster',
  'eventbrite',
  'ticketmaster discovery api',
  'eventbrite api',
]);

/**
 * Returns one label at most. With pulse activity and a verified venue, only `pulse_active` (90) is
 * returned. A check-in count of 0 is falsy, so the next proof is tried.
 */
export function resolveEventTrustLabels(event: DiscoveryEvent): EventTrustLabel[] {
  const signals = normalizeEventTrustSignals(event);
  const proof = PROOFS.find(({ signal }) => signals[signal]);
  if (!proof) return [];
  const label = t(`home.trustLabels.${proof.text}`, { people: signals.recentCheckinsCount });
  return [{ id: proof.id, label, priority: proof.priority }];
}

export function resolveCardProofLabel(event: DiscoveryEvent, hereNow: number): string | undefined {
  const hasBadge = isDisplayableEventTrustBadge(event.trustBadge);
  // With `hereNow` at 5, a check-ins proof is dropped. No lower proof replaces it, because the
  // list has at most one entry.
  const isRepeated = ({ id }: EventTrustLabel) =>
    id === 'checkins' ? hereNow > 0 : hasBadge && (id === 'verified_venue' || id === 'community_confirmed');
  return resolveEventTrustLabels(event).find((proof) => !isRepeated(proof))?.label;
}

export function resolveCardSourceCredit(event: DiscoveryEvent): string | undefined {
  if (event.curatorPick) {
    const name = firstNonBlank(event.curatorName, event.sourceName);
    return name ? t('eventDetail.curatedBy', { name }) : t('home.trustLabels.curatorPick');
  }
  const source = trimToNull(event.sourceName);
  // The set is in lower case, so the name is lowered for the lookup only. The credit keeps its
  // spelling.
  if (!source || UNCREDITED_SOURCES.has(source.toLowerCase())) return undefined;
  return `${t('eventDetail.credit.fromSource')} ${source}`;
}

export function isStrictVerifiedVenue(event: DiscoveryEvent): boolean {
  return normalizeEventTrustSignals(event).isVerifiedVenue;
}

export function canShowEventDetailCta(
  event: Pick<DiscoveryEvent, 'id' | 'backendEventId'>,
  allowMockNavigation = false,
): boolean {
  return resolveEventRouteId(event, { allowMockIds: allowMockNavigation }) !== null;
}
