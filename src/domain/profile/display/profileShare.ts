/*
 * Decides whether a profile may be shared and, if so, builds the title, message and link.
 * Visibility is checked first, so a refusal carries only a translated explanation and no profile
 * data. Name and city are cleaned before they enter the text.
 */
import { BRAND_MEMBER_FALLBACK } from '@i18n/copy/brand';
import { t } from '@i18n/i18n';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';
import { buildProfileShareUrl } from '@/domain/share/shareUrls';

import type { ProfileVisibility } from '../privacyMode';
import { PLACEHOLDER_CITY } from '../profileLocation';
import { filterInternalProfileValue } from './profileLabels';

type ShareFacts = { displayName?: string | null; cityLine?: string | null; fanPulseTotal: number };

export type ProfileShareOutcome =
  | { allowed: true; title: string; message: string; url: string }
  | { allowed: false; userMessage: string };

export function sanitizeProfileShareField(value: string | null | undefined, fallback: string): string {
  // Filters word by word, so "meta:1 Blue Fan" keeps "Blue Fan". The fallback is used only when no
  // word remains.
  return trimToEmpty(value).split(/\s+/).filter(filterInternalProfileValue).join(' ') || fallback;
}

function buildTitle(displayName: string | null | undefined): string {
  return t('profile.shareText.title', { name: trimToNull(displayName) ?? BRAND_MEMBER_FALLBACK });
}

/**
 * Doesn't filter internal values itself, so callers must pass facts that are already cleaned.
 */
export function buildPublicProfileShareMessage(facts: ShareFacts & { profileUrl: string }): string {
  const scoreLine = joinLine(`Fan Pulse ${facts.fanPulseTotal}`, facts.cityLine);
  return [buildTitle(facts.displayName), scoreLine, facts.profileUrl].join('\n');
}

export function buildProfileShareOutcome(
  facts: ShareFacts & { visibility: ProfileVisibility; username?: string | null; userId: string },
): ProfileShareOutcome {
  if (facts.visibility !== 'public') {
    // Any visibility other than 'public' and 'private' gets the event-only text.
    const reason = facts.visibility === 'private' ? 'refusedPrivate' : 'refusedEventOnly';
    return { allowed: false, userMessage: t(`profile.shareText.${reason}`) };
  }

  const displayName = sanitizeProfileShareField(facts.displayName, BRAND_MEMBER_FALLBACK);
  const cityLine = sanitizeProfileShareField(facts.cityLine, PLACEHOLDER_CITY);
  const url = buildProfileShareUrl(facts);
  // The cleaned values must follow the spread, or the raw name and city would overwrite them.
  const message = buildPublicProfileShareMessage({ ...facts, displayName, cityLine, profileUrl: url });
  return { allowed: true, title: buildTitle(displayName), message, url };
}
