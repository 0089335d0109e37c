/*
 * Decides which notifications a fan gets and sorts them by how closely they concern the fan's
 * teams. Both jobs search one lower-cased text made from the title, body, context and team
 * metadata. Filtering applies the sport, global and team settings, while ranking removes nothing,
 * so callers need both steps to get a filtered and sorted list.
 */
import { firstNonBlank } from '@/core/text/trim';
import { containsAny } from '@/core/text/words';
import { readString } from '@/core/values/read';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';
import { resolveTeamAlertSettings, type TeamScope } from '@/domain/sports/preferences/teamAlerts';
import { canonicalNationalTeamCode, nationalTeamCodesMatch } from '@/domain/worldCup/tournament/teamCodes';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';

import { newestFirst, sortByScore } from '../ordering';
import type { RankableNotification } from '../rankables';
import { textMatchesClubTeam } from './clubTeamMatching';
import { fanPassportRankingHasTeamPreferences } from './fanInterestProfile';
import { joinLowerCase } from './sceneTarget';
import { isSportSwitchedOff } from './sportChoices';
import { toClubCode } from './teamRanking';

/**
 * Must be lower case, like the text from `textOf`. The words serve both the global alert switch
 * and the second-last tier.
 */
const WORLD_CUP_WORDS = ['world cup', 'match reminder', 'watch party', 'fan zone', 'supporter'];

function textOf({ title, body, contextLine, entity, metadata }: RankableNotification): string {
  return joinLowerCase([
    title,
    body,
    contextLine,
    entity?.name,
    readString(metadata?.team_code),
    readString(metadata?.team_label),
  ]);
}

/**
 * Decides which of a team's two alert settings applies.
 */
function isReminder({ type, metadata }: RankableNotification): boolean {
  return (
    type === 'reminder' || (readString(metadata?.notification_key)?.startsWith('match_reminder:') ?? false)
  );
}

/**
 * An explicit club tag is taken as it stands. The primary club code in the metadata counts only if
 * the text also names that club. An empty result means no club restriction.
 */
function taggedClubCode({ metadata }: RankableNotification, text: string): string {
  const tagged = readString(metadata?.club_team_code);
  if (tagged) return toClubCode(tagged);
  const primary = toClubCode(readString(metadata?.primary_club_team_code));
  return textMatchesClubTeam(text, primary) ? primary : '';
}

/**
 * A code that resolves to no team gives false.
 */
function namesNation(text: string, code: string | null): boolean {
  const label = resolveWorldCupTeam(code)?.label;
  return label !== undefined && text.includes(label.toLowerCase());
}

/**
 * The sport switch, the global switch and the team settings can each refuse an item. A personal
 * item skips the first two but must still pass the team settings.
 */
export function isTeamNotificationAllowed(
  item: RankableNotification,
  ranking: FanPassportRankingInput,
): boolean {
  const { title, body, metadata } = item;
  const isPersonal = metadata?.is_personal === true;
  const subject = { title, tags: [body ?? ''] };
  if (!isPersonal && isSportSwitchedOff(subject, ranking.sportPreferences, 'alertsEnabled')) return false;

  const text = textOf(item);
  if (!isPersonal && !ranking.globalMatchAlertsEnabled && containsAny(text, WORLD_CUP_WORDS)) return false;

  const reminder = isReminder(item);
  const nations = [firstNonBlank(item.metadata?.team_code, item.metadata?.primary_team_code)];
  const clubs = [taggedClubCode(item, text)];
  // A reminder can name the fan's own teams without carrying their codes, so their settings are
  // checked as well.
  if (reminder) {
    const ownNations = [ranking.primaryNationalTeamCode, ...ranking.followedNationalTeamCodes];
    nations.push(...ownNations.filter((code) => namesNation(text, code)));
    const ownClub = toClubCode(ranking.primaryClubTeamCode);
    if (textMatchesClubTeam(text, ownClub)) clubs.push(ownClub);
  }

  const allows = (scope: TeamScope, code: string) => {
    // No code means there is no team whose settings could refuse the item.
    if (!code) return true;
    const alerts = resolveTeamAlertSettings(ranking.teamAlertSettings, scope, code);
    return reminder ? alerts.matchRemindersEnabled : alerts.notificationsEnabled;
  };
  // One refusal is enough: a reminder that names two of the fan's nations is withheld if reminders
  // are off for either.
  return (
    nations.every((code) => allows('national', canonicalNationalTeamCode(code))) &&
    clubs.every((code) => allows('club', code))
  );
}

export function filterNotificationsByFanPassportTeamAlerts<Item extends RankableNotification>(
  items: readonly Item[],
  ranking: FanPassportRankingInput,
): Item[] {
  return items.filter((item) => isTeamNotificationAllowed(item, ranking));
}

/**
 * Returns 0 for the primary nation up to 5 for everything else.
 */
function tierOf(item: RankableNotification, ranking: FanPassportRankingInput): number {
  const text = textOf(item);
  // Look for a code only in the metadata. In a text, "us" is part of "music", and "ar" is part of "party".
  const concernsNation = (code: string | null) =>
    namesNation(text, code) || nationalTeamCodesMatch(code, readString(item.metadata?.team_code));
  const concernsClub = (code: string | null) => textMatchesClubTeam(text, toClubCode(code));
  // The first true entry wins: a watch party for a followed nation gets 1, not 4. The closing
  // `true` guarantees that `indexOf` finds something.
  return [
    concernsNation(ranking.primaryNationalTeamCode),
    ranking.followedNationalTeamCodes.some(concernsNation),
    concernsClub(ranking.primaryClubTeamCode),
    ranking.followedClubTeamCodes.some(concernsClub),
    containsAny(text, WORLD_CUP_WORDS),
    true,
  ].indexOf(true);
}

export function rankNotificationsByFanPassportTeams<Item extends RankableNotification>(
  items: Item[],
  ranking: FanPassportRankingInput,
): Item[] {
  if (!fanPassportRankingHasTeamPreferences(ranking)) return items;
  // The tier is negated because higher scores come first, so tier 0 beats tier 5, which scores -5.
  // Within a tier, the newest comes first.
  return sortByScore(items, (item) => -tierOf(item, ranking), newestFirst);
}
