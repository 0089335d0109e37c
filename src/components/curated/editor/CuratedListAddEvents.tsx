import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { TextField } from '@design/forms/TextField';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatShortDateTime } from '@/core/format/dateText';
import { chunk } from '@/core/values/lists';
import {
  exceedsCuratorLinks,
  normalizeCuratorSubmissionUrl,
  parseCuratorLinks,
} from '@/domain/curated/curatorLinks';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useListAdder } from '@/hooks/curated/useListAdder';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { type CuratorEventLinkMatch, matchCuratorEventLink } from '@/services/curated/eventLinkMatch';
import { searchWatchEventsByQuery } from '@/services/search/eventSearch';

import { CuratedLinkReviewPanel } from './CuratedLinkReviewPanel';
import { PickRows } from './PickRows';
import { PickSearch } from './PickSearch';

const MAX_HITS = 12;

interface AddPanelProps {
  listId: string;
  listedIds: readonly string[];
}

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
      {/* Keep both tabs mounted, so that typed text and selected events are kept. */}
      <View style={tab === 'search' ? styles.panel : styles.hidden}>
        <PickSearch listId={listId} listedIds={listedIds} kind="event" find={findEvents} />
      </View>
      <View style={tab === 'links' ? styles.panel : styles.hidden}>
        <EventLinks listId={listId} listedIds={listedIds} />
      </View>
    </>
  );
}

async function findEvents(searchTerm: string) {
  const found = await searchWatchEventsByQuery({ searchTerm, limit: MAX_HITS });
  if (found.failed || found.source === 'client_only') throw new Error('The event search did not answer.');
  return {
    isPartial: found.partial,
    rows: found.events.map((event) => ({
      id: event.backendEventId ?? event.id,
      title: event.title,
      note: joinLine(
        formatShortDateTime(event.startTime, null, {
          timeZone: resolveEventTimeZone(event),
          allDay: event.isAllDay,
        }),
        event.venue.name,
        localizeStoredCityName(event.venue.location.city, event.cityKey),
      ),
    })),
  };
}

function EventLinks({ listId, listedIds }: AddPanelProps) {
  const { t } = useAppTranslation();
  const [text, setText] = useState('');
  const [result, setResult] = useState<{ text: string; matches: CuratorEventLinkMatch[] }>();
  const adder = useListAdder(listId, 'event', listedIds);
  const { running, attempt } = useSingleAttempt<'check'>();
  const links = parseCuratorLinks(text);
  const matches = result?.text === text ? result.matches : [];
  const usable = matches.flatMap((match) =>
    match.status === 'matched' && !match.event.closedBy ? [match.event] : [],
  );
  const problems = matches.flatMap((match) => {
    const status = match.status === 'matched' ? match.event.closedBy : match.status;
    if (!status) return [];
    const isUnusable = status === 'not_found' && !normalizeCuratorSubmissionUrl(match.url);
    return [{ url: match.url, status: isUnusable ? ('unusable' as const) : status }];
  });

  const check = () =>
    attempt('check', async () => {
      adder.dismissOutcome();
      const found: CuratorEventLinkMatch[] = [];
      for (const pair of chunk(links, 2)) found.push(...(await Promise.all(pair.map(matchCuratorEventLink))));
      setResult({ text, matches: found });
      adder.pick(
        found.flatMap((match) =>
          match.status === 'matched' && !match.event.closedBy && !listedIds.includes(match.event.id)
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
      {problems.map(({ url, status }) => (
        <Text key={url} variant="supporting" color="v3TextSecondary">
          {t(`curatedLists.bulkAdd.linkStatus.${status}`)}
          {' · '}
          {url}
        </Text>
      ))}
      <PickRows
        adder={adder}
        rows={usable.map((event) => ({ id: event.id, title: event.title, note: event.venueName }))}
      />
      <CuratedLinkReviewPanel
        listId={listId}
        listedIds={listedIds}
        unknownLinks={problems.flatMap(({ status, url }) => (status === 'not_found' ? [url] : []))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  hidden: { display: 'none' },
});
