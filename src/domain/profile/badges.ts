import { getCurrentLanguage, hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import { DEFAULT_APP_LANGUAGE } from '@i18n/languages';
import type { Translate } from '@i18n/translationKey';

import { containsAny } from '@/core/text/words';

import { normalizeDisplayTribe } from './display/profileLabels';
import type { BadgeAward } from './profile';
import { localizeSceneLabel } from './taste/sceneCatalogs';

type BadgeCategory = 'pulse' | 'events' | 'curator' | 'check_ins';

export type BadgeProgressCounts = {
  total: number;
  eventsJoined: number;
  eventsCreated: number;
  checkIns: number;
};

export type ProfileBadgeDefinition = {
  id: string;
  /** In English. Screens translate it with `localizeBadgeName`. */
  name: string;
  icon: string;
  category: BadgeCategory;
  progressMetric: keyof BadgeProgressCounts;
  threshold: number;
};

export type ProfileBadgeProgress = ProfileBadgeDefinition & {
  currentProgress: number;
  percentComplete: number;
  remaining: number;
  unlocked: boolean;
  unlockedAt: string | null;
};

/** The date on which each badge was awarded, by the badge's id. */
export type ProfileBadgeLedger = Readonly<Record<string, string>>;

/**
 * A badge on a profile, in English: `describeProfileBadge` translates it. `label` is the tribe of a crew badge, and
 * null for a badge of the catalog.
 */
export type MeaningfulProfileBadge = { id: string; emoji: string; value: string; label: string | null };

const badge = (
  id: string,
  name: string,
  icon: string,
  category: BadgeCategory,
  progressMetric: keyof BadgeProgressCounts,
  threshold: number,
): ProfileBadgeDefinition => ({ id, name, icon, category, progressMetric, threshold });

export const PROFILE_BADGE_CATALOG: readonly ProfileBadgeDefinition[] = [
  badge('pulse-getting-started', 'Getting Started', '🔥', 'pulse', 'total', 1),
  badge('pulse-early-explorer', 'Early Explorer', '🔥', 'pulse', 'total', 12),
  badge('pulse-scene-builder', 'Scene Builder', '🔥', 'pulse', 'total', 35),
  badge('pulse-legend', 'Pulse Legend', '🔥', 'pulse', 'total', 500),
  badge('scene-first-timer', 'First Timer', '🏆', 'events', 'eventsJoined', 1),
  badge('scene-goer', 'Scene Goer', '🏆', 'events', 'eventsJoined', 5),
  badge('scene-regular', 'Scene Regular', '🏆', 'events', 'checkIns', 10),
  badge('scene-veteran', 'Scene Veteran', '🏆', 'events', 'eventsJoined', 120),
  badge('host-first', 'First Host', '🎤', 'curator', 'eventsCreated', 1),
  badge('host-event', 'Event Host', '🎤', 'curator', 'eventsCreated', 2),
  badge('host-curator', 'Community Curator', '🎤', 'curator', 'eventsCreated', 5),
  badge('checkin-spotter', 'Scene Spotter', '📍', 'check_ins', 'checkIns', 1),
  badge('checkin-regular', 'Check-in Regular', '📍', 'check_ins', 'checkIns', 5),
  badge('checkin-on-the-ground', 'On the Ground', '📍', 'check_ins', 'checkIns', 100),
];

const BADGE_CATEGORIES: readonly BadgeCategory[] = ['pulse', 'events', 'curator', 'check_ins'];
const MAX_CREWS = 2;
const MAX_PROFILE_BADGES = 4;
const CLOSE_PERCENT = 50;

/** A crew gets its title from the first row with a fragment of its tribe's name. */
const CREW_TITLES = [
  { fragments: ['night', 'lounge', 'rooftop'], title: 'Nightlife Crew' },
  { fragments: ['brunch'], title: 'Brunch Crew' },
  { fragments: ['sport', 'match'], title: 'Match Day Fan' },
  { fragments: ['music', 'live'], title: 'Live Music Crew' },
  { fragments: ['wellness'], title: 'Wellness Crew' },
] as const;

function withBadgeProgress(
  definition: ProfileBadgeDefinition,
  counts: BadgeProgressCounts,
  ledger: ProfileBadgeLedger,
): ProfileBadgeProgress {
  const { id, threshold, progressMetric } = definition;
  const currentProgress = counts[progressMetric];
  return {
    ...definition,
    currentProgress,
    percentComplete: Math.min(Math.round((currentProgress / threshold) * 100), 100),
    remaining: Math.max(threshold - currentProgress, 0),
    unlocked: currentProgress >= threshold,
    unlockedAt: ledger[id] ?? null,
  };
}

export function buildBadgeCatalogProgress(
  counts: BadgeProgressCounts,
  ledger: ProfileBadgeLedger = {},
): ProfileBadgeProgress[] {
  return PROFILE_BADGE_CATALOG.map((definition) => withBadgeProgress(definition, counts, ledger));
}

export function groupBadgeCatalog(progress: readonly ProfileBadgeProgress[]) {
  const locked = progress.filter(({ unlocked }) => !unlocked);
  return {
    earned: progress.filter(({ unlocked }) => unlocked),
    close: locked.filter(({ percentComplete }) => percentComplete >= CLOSE_PERCENT),
    locked,
  };
}

export function badgeAwardsToLedger(awards: readonly BadgeAward[] = []): ProfileBadgeLedger {
  return Object.fromEntries(awards.map(({ badgeId, awardedAt }) => [badgeId, awardedAt]));
}

export function resolveTribeCrewTitle(tribe: string): string {
  const name = tribe.toLowerCase();
  const crew = CREW_TITLES.find(({ fragments }) => containsAny(name, fragments));
  return crew?.title ?? `${tribe.split(/\s/, 1)[0] ?? tribe} Crew`;
}

export function buildMeaningfulProfileBadges({
  fanPulse,
  tribes = [],
  showTribes = true,
}: {
  fanPulse: BadgeProgressCounts;
  tribes?: readonly string[];
  showTribes?: boolean;
}): MeaningfulProfileBadge[] {
  const unlocked = groupBadgeCatalog(buildBadgeCatalogProgress(fanPulse)).earned;
  const highest = BADGE_CATEGORIES.flatMap((category) => {
    const best = unlocked.findLast((candidate) => candidate.category === category);
    return best ? [{ id: best.id, emoji: best.icon, value: best.name, label: null }] : [];
  });
  const crews = (showTribes ? tribes : [])
    .flatMap((stored, position) => {
      const label = normalizeDisplayTribe(stored);
      if (!label) return [];
      const emoji = /rooftop/i.test(label) ? '🏙' : '🎟';
      return [{ id: `tribe-crew-${position}-${label}`, emoji, value: resolveTribeCrewTitle(label), label }];
    })
    .slice(0, MAX_CREWS);
  return [...highest, ...crews].slice(0, MAX_PROFILE_BADGES);
}

function localizeBadge(part: string, id: string, fallback: string, t: Translate): string {
  const key = `profile.badgeCatalog.${id}.${part}`;
  return hasTranslation(key) ? t(key) : fallback;
}

export const localizeBadgeName = (id: string, name: string, t: Translate) =>
  localizeBadge('name', id, name, t);
export function describeProfileBadge(
  { id, value, label }: MeaningfulProfileBadge,
  t: Translate,
): { title: string; note: string | null } {
  if (label === null) return { title: localizeBadgeName(id, value, t), note: t('profile.badgeCompleted') };

  const tribe = localizeSceneLabel(label, t);
  const crew = translateKnownCopy(value, t);
  // If a crew has no title of its own, it gets one from the first word of the tribe's name. That title is only in
  // English, so other languages show the whole name.
  const isUntranslated = crew === value && getCurrentLanguage() !== DEFAULT_APP_LANGUAGE;
  return isUntranslated ? { title: tribe, note: null } : { title: crew, note: tribe };
}

export const localizeBadgeRequirement = (id: string, t: Translate) => localizeBadge('requirement', id, '', t);
export const localizeBadgeDescription = (category: BadgeCategory, t: Translate) =>
  t(`profile.badgeCategories.${category}`);
