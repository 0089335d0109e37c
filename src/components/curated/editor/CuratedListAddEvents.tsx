import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { SearchField } from '@design/forms/SearchField';
import { TextField } from '@design/forms/TextField';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatEventTime } from '@/core/format/dateText';
import { chunk } from '@/core/values/lists';
import { exceedsCuratorLinks, parseCuratorLinks } from '@/domain/curated/curatorLinks';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { useListAdder } from '@/hooks/curated/useListAdder';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { type CuratorEventLinkMatch, matchCuratorEventLink } from '@/services/curated/eventLinkMatch';
import { searchWatchEventsByQuery } from '@/services/search/eventSearch';

import { CuratedLinkReviewPanel } from './CuratedLinkReviewPanel';
import { PickRows } from './PickRows';

const MAX_HITS = 12;
const MIN_QUERY_LENGTH = 2;

interface AddPanelProps {
  listId: string;
  listedIds: readonly string[];
}

/** Finds events for a list, by words or by their links elsewhere. */
export function CuratedListAddEvents({ listId, listedIds }: AddPanelProps) {
  const { t } = useAppTranslation();
  const [tab, setTab] = useState<'search' | 'links'>('search');
  return (
    <>
      <SectionHeader title={t('curatedLists.bulkAdd.title')} subtitle={t('curatedLists.bulkAdd.help')} />
      <ChoiceRail
        look="segments"
        fits
        label={t('curatedLists.bulkAdd.title')}
        choices={[
          { value: 'search', label: t('common.search') },
          { value: 'links', label: t('curatedLists.bulkAdd.links') },
        ]}
        value={tab}
        onChange={setTab}
      />
      {/* Both stay, with what was typed and ticked. */}
      <View style={tab === 'search' ? styles.panel : styles.hidden}>
        <EventSearch listId={listId} listedIds={listedIds} />
      </View>
      <View style={tab === 'links' ? styles.panel : styles.hidden}>
        <EventLinks listId={listId} listedIds={listedIds} />
      </View>
    </>
  );
}

function EventSearch({ listId, listedIds }: AddPanelProps) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [asked, setAsked] = useState('');
  const adder = useListAdder(listId, 'event', listedIds);
  const isAsked = asked !== '' && asked === query.trim();
  const search = useScopedRead(isAsked ? asked : null, async () => {
    const found = await searchWatchEventsByQuery({ searchTerm: asked, limit: MAX_HITS });
    const isUseless = found.source === 'client_only' || (found.failed && found.events.length === 0);
    return isUseless ? { ok: false as const, error: null } : { ok: true as const, data: found };
  });
  function ask() {
    if (query.trim().length < MIN_QUERY_LENGTH) return;
    adder.dismissOutcome();
    setAsked(query.trim());
  }

  return (
    <>
      <SearchField
        value={query}
        onChangeText={setQuery}
        onSubmitEditing={ask}
        returnKeyType="search"
        placeholder={t('curatedLists.bulkAdd.placeholder')}
        accessibilityLabel={t('curatedLists.bulkAdd.placeholder')}
        testID="curated-event-search"
      />
      <OvActionButton
        tone="secondary"
        label={t('common.search')}
        disabled={query.trim().length < MIN_QUERY_LENGTH}
        busy={search.isLoading}
        onPress={ask}
      />
      {(search.status === 'failed' || search.data?.partial) && (
        <InlineError
          message={t('curatedLists.bulkAdd.searchUnavailable')}
          onRetry={() => void search.reload()}
        />
      )}
      {search.data?.events.length === 0 && (
        <Text variant="supporting" color="v3TextSecondary">
          {t('curatedLists.bulkAdd.noEvents')}
        </Text>
      )}
      <PickRows
        adder={adder}
        copy="bulkAdd"
        rows={(search.data?.events ?? []).map((event) => ({
          id: event.backendEventId ?? event.id,
          title: event.title,
          note: joinLine(
            formatEventTime(event.startTime, { timeZone: resolveEventTimeZone(event) }),
            event.venue.name,
          ),
        }))}
      />
    </>
  );
}

function EventLinks({ listId, listedIds }: AddPanelProps) {
  const { t } = useAppTranslation();
  const [text, setText] = useState('');
  const [result, setResult] = useState<{ text: string; matches: CuratorEventLinkMatch[] }>();
  const adder = useListAdder(listId, 'event', listedIds);
  const { running, attempt } = useSingleAttempt<'check'>();
  const links = parseCuratorLinks(text);
  // What was found belongs to the text that it was found for.
  const matches = result?.text === text ? result.matches : [];
  const usable = matches.flatMap((match) =>
    match.status === 'matched' && !match.event.isOver ? [match.event] : [],
  );
  const others = matches.filter((match) => match.status !== 'matched' || match.event.isOver);

  const check = () =>
    attempt('check', async () => {
      adder.dismissOutcome();
      const found: CuratorEventLinkMatch[] = [];
      for (const pair of chunk(links, 2)) found.push(...(await Promise.all(pair.map(matchCuratorEventLink))));
      setResult({ text, matches: found });
      adder.pick(
        found.flatMap((match) =>
          match.status === 'matched' && !match.event.isOver && !listedIds.includes(match.event.id)
            ? [{ id: match.event.id, title: match.event.title, note: match.event.venueName }]
            : [],
        ),
      );
    });

  return (
    <>
      <TextField
        label={t('curatedLists.bulkAdd.links')}
        hint={t('curatedLists.bulkAdd.linksHint')}
        value={text}
        onChangeText={setText}
        multiline
        inputMode="url"
        autoCapitalize="none"
        autoCorrect={false}
        testID="curated-links"
      />
      <OvActionButton
        tone="secondary"
        label={t('curatedLists.bulkAdd.check')}
        disabled={links.length === 0}
        busy={running !== null}
        onPress={() => void check()}
        testID="curated-links-check"
      />
      {exceedsCuratorLinks(text) && <Notice message={t('curatedLists.bulkAdd.linkLimit')} />}
      {running && <LoadingState variant="spinner" />}
      {others.map((match) => (
        <Text key={match.url} variant="supporting" color="v3TextSecondary">
          {t(`curatedLists.bulkAdd.linkStatus.${match.status === 'matched' ? 'over' : match.status}`)}
          {' · '}
          {match.url}
        </Text>
      ))}
      <PickRows
        adder={adder}
        copy="bulkAdd"
        rows={usable.map((event) => ({ id: event.id, title: event.title, note: event.venueName }))}
      />
      <CuratedLinkReviewPanel
        listId={listId}
        listedIds={listedIds}
        unknownLinks={others.flatMap(({ status, url }) => (status === 'not_found' ? [url] : []))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  hidden: { display: 'none' },
});
