/*
 * Lays out the page of a single fixture: a hero, the two teams, a few facts and whatever children
 * the caller adds. It loads no data itself; texts, events and load state come in as props.
 * FixtureEvents is a ready-made section for those children and falls back to NoWatchParties when
 * there is nothing to list.
 */
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Screen } from '@design/layout/Screen';
import type { SceneImageProps } from '@design/media/SceneImage';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { OvV6EditorialHero } from '@design/surfaces/OvV6EditorialHero';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PageSection } from '@/components/event-detail/frame/PageSection';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { getTeamFlagEmoji } from '@/domain/worldCup/tournament/teams';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { EventRows } from '../EventRows';

interface FixtureScreenProps {
  eyebrow: string;
  title: string;
  picture?: SceneImageProps['source'];
  homeTeam: string;
  awayTeam: string;
  /**
   * Callers may pass missing facts as null or undefined, and they are dropped: "Saturday", null,
   * "Arena" gives two lines. The text is also the React key, so two facts must not be equal.
   */
  facts: readonly (string | null | undefined)[];
  children: ReactNode;
  testID: string;
}

/**
 * The rest object carries title and picture to the hero, where picture is passed as source. A new
 * prop that is not picked out by name here would end up in the hero too.
 */
export function FixtureScreen({
  eyebrow,
  homeTeam,
  awayTeam,
  facts,
  children,
  testID,
  ...hero
}: FixtureScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  // The panel and the facts use the styles returned for the current edition. TeamRow and
  // NoWatchParties read sheet directly, and the entries they use set only alignment and font
  // style, no colors.
  const styles = useEditionStyles(sheet);
  return (
    <Screen title={t('matchHub.title')} onBack={() => goBackOrHome(router)} testID={testID}>
      <OvV6EditorialHero {...hero} eyebrow={eyebrow.toUpperCase()} source={hero.picture} minHeight={200} />
      <View style={styles.teams}>
        <TeamRow label={homeTeam} />
        <Text variant="label" color="v3TextMuted">
          {t('matchHub.versus')}
        </Text>
        <TeamRow label={awayTeam} />
      </View>
      <View style={styles.facts}>
        {facts.filter(Boolean).map((fact) => (
          <Text key={fact} variant="supporting" color="v3TextSecondary">
            {fact}
          </Text>
        ))}
      </View>
      {children}
    </Screen>
  );
}

export function TeamRow({ label }: { label: string }) {
  const { t } = useAppTranslation();
  // The flag is looked up by the label as given, before translation. If no flag is found, the name
  // stands alone without a leading space.
  const flag = getTeamFlagEmoji(label);
  const name = localizeTeamName(label, t);
  return (
    <Text variant="sectionHeading" style={sheet.team}>
      {flag ? `${flag} ${name}` : name}
    </Text>
  );
}

interface FixtureEventsProps {
  title: string;
  events: readonly DiscoveryEvent[];
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => void;
  /**
   * Replaces the default text for an empty list. Null counts as not given, so it can't be used to
   * show nothing.
   */
  whenEmpty?: ReactNode;
}

/**
 * The error line is independent of the rest and can stand above rows. The spinner needs an empty
 * list, and the empty text also needs loading to be over without a failure. With no events, no
 * loading and a failure, just the error line shows, so a failed load isn't presented as "no watch
 * parties".
 */
export function FixtureEvents({
  title,
  events,
  isLoading,
  hasFailed,
  onRetry,
  whenEmpty,
}: FixtureEventsProps) {
  const { t } = useAppTranslation();
  return (
    <PageSection title={title}>
      {hasFailed && <InlineError message={t('matchHub.eventsFailed')} onRetry={onRetry} />}
      {events.length > 0 && <EventRows events={events} source="match" />}
      {events.length === 0 && isLoading && <LoadingState variant="spinner" />}
      {events.length === 0 && !isLoading && !hasFailed && (whenEmpty ?? <NoWatchParties />)}
    </PageSection>
  );
}

export function NoWatchParties() {
  const { t } = useAppTranslation();
  return (
    <Text variant="supporting" color="v3TextMuted" style={sheet.empty}>
      {t('matchHub.emptyWatchParties')}
    </Text>
  );
}

const sheet = StyleSheet.create({
  teams: {
    alignItems: 'center',
    gap: 6,
    padding: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  team: { textAlign: 'center' },
  facts: { gap: 4 },
  empty: { fontStyle: 'italic' },
});
