/*
 * Lists the teams found for a query, each with a mark, a name and a line about its next match.
 * useTeamSearch takes the query, the time window and the city and returns the rows, which are
 * shown in the order they arrive. Without rows an empty state takes the place of the whole
 * section. A press hands the row's team to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { LiveText } from '@design/states/LiveRegion';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MaybeText } from '@/core/text/maybeText';
import { joinLine } from '@/domain/events/labels/displayText';
import type { TimeWindow } from '@/domain/events/time/tonight';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getSearchEmptyCopy } from '@/domain/search/results/searchEmptyCopy';
import { localizeMatchup } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { type TeamSearchRow, useTeamSearch } from '@/hooks/sports/useTeamSearch';

/**
 * Derived from the row type of the hook, so the callers of onOpenTeam follow any change made
 * there.
 */
export type FoundTeam = TeamSearchRow['team'];

interface TeamSearchSectionProps {
  query: string;
  /**
   * The time that the query asks about. If a team has a match in this time, that match is shown instead of the team's
   * next one.
   */
  window?: TimeWindow | null;
  /** Teams of this city are listed first. */
  cityKey: MaybeText;
  onOpenTeam: (team: FoundTeam) => void;
}

/**
 * Builds the subtitle of a row. A team without a match, or whose match is still 'pending', falls
 * back to its home text, so the subtitle can change once the match is known.
 */
function describeNextMatch(
  { team, nextMatch }: TeamSearchRow,
  t: Translate,
  dayOf: (instant: string | undefined) => string,
): string {
  // A pro team is described by its city, and every other team by one shared text.
  const home =
    team.kind === 'pro'
      ? localizeStoredCityName(team.cityName, null, t)
      : t('home.searchOverlay.teams.national');
  if (!nextMatch || nextMatch === 'pending') return home;
  // An empty day from dayOf also falls back to dateLabel, which ?? would not do.
  return joinLine(localizeMatchup(nextMatch, t), dayOf(nextMatch.kickoffAt) || nextMatch.dateLabel);
}

export function TeamSearchSection({ query, window, cityKey, onOpenTeam }: TeamSearchSectionProps) {
  const { t } = useAppTranslation();
  const { formatEventTimeParts } = useClockTexts();
  const { rows, scheduleFailed } = useTeamSearch(query, { enabled: true, limit: 12, window, cityKey });
  // This return comes before the schedule notice, so a failed schedule is reported only below at
  // least one row. Trimming serves the hasQuery flag alone: a query of two spaces counts as no
  // query, but is still passed on as typed.
  if (rows.length === 0)
    return (
      <EmptyState
        variant="card"
        icon="search-outline"
        {...getSearchEmptyCopy({ category: 'teams', hasQuery: query.trim() !== '', query })}
      />
    );

  return (
    <View testID="search-teams">
      {rows.map((row) => {
        // The key joins kind and id, so a pro team and a national team with the same id stay
        // apart.
        const { team } = row;
        return (
          <ListRow
            key={`${team.kind}-${team.id}`}
            leading={
              <Text variant="cardTitle" aria-hidden style={styles.mark}>
                {team.kind === 'pro' ? team.abbreviation : team.flagEmoji}
              </Text>
            }
            title={team.kind === 'national' ? translateKnownCopy(team.label, t) : team.label}
            subtitle={describeNextMatch(row, t, (instant) => formatEventTimeParts(instant).dayLabel)}
            onPress={() => onOpenTeam(team)}
            testID="search-team"
          />
        );
      })}
      {scheduleFailed && (
        <LiveText variant="supporting" color="v3TextMuted">
          {t('home.searchOverlay.teams.scheduleFailed')}
        </LiveText>
      )}
    </View>
  );
}

/**
 * The fixed width lines up the titles, whether the mark is an abbreviation or a flag.
 */
const styles = StyleSheet.create({ mark: { width: 46, textAlign: 'center' } });
