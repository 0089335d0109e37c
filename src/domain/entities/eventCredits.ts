import type { TranslationKey } from '@i18n/translationKey';

import { trimToLowerCase } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';

import type { PublicEntityType } from './publicEntity';

export interface EventEntityRef {
  entityId: string;
  name: string;
  avatarUrl: string | null;
  /** The member who runs this profile. They can't follow it. */
  claimedByUserId: string | null;
}

export interface EventArtistCredit extends EventEntityRef {
  isVerified: boolean;
  billingOrder: number | null;
  performanceRole: string | null;
}

export interface EventCuratorLink extends EventEntityRef {
  attributionType: string | null;
  entityType: PublicEntityType;
}

export interface EventHostingCredit extends EventEntityRef {
  entityType: PublicEntityType;
  organizerRole: string | null;
}

export interface EventOrganizerCredit {
  organizerRole: string | null;
}

export interface EventCreditCopy {
  kind: 'organizer' | 'curator';
  labelKey: TranslationKey;
}

const ORGANIZER_LABELS = {
  host: 'eventDetail.credit.hostedBy',
  promoter: 'eventDetail.credit.promotedBy',
  producer: 'eventDetail.credit.producedBy',
  presenter: 'eventDetail.credit.presentedBy',
  co_presenter: 'eventDetail.credit.coPresentedBy',
} as const;

const CURATOR_LABELS = {
  curated_by: 'eventDetail.credit.curatedBy',
  featured_by: 'eventDetail.credit.featuredBy',
  submitted_by: 'eventDetail.credit.submittedBy',
  found_via: 'eventDetail.credit.foundVia',
  original_source: 'eventDetail.credit.fromSource',
} as const;

export function resolveEventCreditCopy(
  link: Partial<Record<'role' | 'organizer_role' | 'attribution_type', unknown>>,
): EventCreditCopy | null {
  const kind = trimToLowerCase(link.role);
  if (kind === 'organizer') {
    const role = trimToLowerCase(link.organizer_role);
    return {
      kind,
      labelKey: isKeyOf(ORGANIZER_LABELS, role) ? ORGANIZER_LABELS[role] : 'eventDetail.organizedByLabel',
    };
  }
  if (kind !== 'curator') return null;
  const type = trimToLowerCase(link.attribution_type);
  return { kind, labelKey: CURATOR_LABELS[isKeyOf(CURATOR_LABELS, type) ? type : 'curated_by'] };
}
