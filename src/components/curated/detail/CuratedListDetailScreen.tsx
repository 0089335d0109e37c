import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Touchable } from '@design/buttons/Touchable';
import { Rail } from '@design/layout/Rail';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import { RouteNotFoundState } from '@/components/states/RouteNotFoundState';
import type { CuratedListEventItem, CuratedListVenueItem } from '@/domain/curated/curatedList';
import {
  displayCuratedListTitle,
  publicCuratedListDescription,
  publicCuratorItemNote,
} from '@/domain/curated/listTexts';
import { curatedListWindowCaption } from '@/domain/curated/listWindow';
import {
  type CuratedNeighborhoodScope,
  selectVerifiedNeighborhoodEventIds,
} from '@/domain/curated/neighborhoodEvidence';
import { mapEntityEventRow } from '@/domain/entities/entityEventPreview';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { buildCuratedListShareUrl } from '@/domain/share/shareUrls';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { type CuratedListDetail, useCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { openExternalUrlOrAlert } from '@/services/share/externalLinks';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { openEntityProfile } from '@/services/shell/navigation/openProfile';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { openCanonicalShareSheet } from '@/stores/share/useEventShareSheetStore';

import { CuratedListCover } from '../CuratedListCover';
import { PlaceCard } from './PlaceCard';

interface CuratedListDetailScreenProps {
  listId: string;
  neighborhood?: { scope: CuratedNeighborhoodScope; label: string };
}

export function CuratedListDetailScreen({ listId, neighborhood }: CuratedListDetailScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { data, error, status, reload } = useCuratedListDetail(listId);

  if (data?.list) {
    return (
      <Screen title="" onBack={() => goBackOrHome(router)} testID="curated-list-screen">
        {status === 'outdated' && <InlineError message={error?.userMessage} onRetry={() => void reload()} />}
        <ListPage
          list={data.list}
          items={data.items}
          venueItems={data.venueItems}
          neighborhood={neighborhood}
        />
      </Screen>
    );
  }
  if (data)
    return (
      <RouteNotFoundState title={t('routeNotFound.listTitle')} message={t('routeNotFound.listUnavailable')} />
    );
  return (
    <Screen title="" onBack={() => goBackOrHome(router)} scroll={status === 'failed'}>
      {status === 'failed' ? (
        <EmptyState
          variant="card"
          icon="cloud-offline-outline"
          title={t('curatedLists.loadFailed')}
          body={error?.userMessage}
          actionLabel={t('common.tryAgain')}
          onAction={() => void reload()}
        />
      ) : (
        <LoadingState variant="skeleton" />
      )}
    </Screen>
  );
}

type ListPageProps = Omit<CuratedListDetail, 'list'> & {
  list: NonNullable<CuratedListDetail['list']>;
  neighborhood: CuratedListDetailScreenProps['neighborhood'];
};

function toItemFacts(row: WatchEventRow): Partial<CuratedListEventItem> | null {
  const event = mapEntityEventRow(row);
  if (!event) return null;
  const { title, startTime, venueName } = event;
  return { title, startTime, venueName };
}

function ListPage({ list, items: loadedItems, venueItems, neighborhood }: ListPageProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const items = useListedEvents(loadedItems, true, toItemFacts);
  const memberId = useConfirmedMemberId();
  const isOwner = memberId !== null && memberId === list.curatorClaimedByUserId;
  const title = displayCuratedListTitle(list.title, list.curatorName);
  const description = publicCuratedListDescription(list.description);
  const verifiedIds =
    neighborhood &&
    selectVerifiedNeighborhoodEventIds(
      items,
      items.map(({ eventId }) => eventId),
      neighborhood.scope,
    );
  const shown = verifiedIds ? items.filter(({ eventId }) => verifiedIds.includes(eventId)) : items;

  const share = () =>
    openCanonicalShareSheet(
      {
        entityType: 'scene_collection',
        entityId: list.id,
        title,
        subtitle: list.curatorName ?? undefined,
        description: description ?? undefined,
        imageUrl: list.coverImageUrl,
        canonicalUrl: buildCuratedListShareUrl(list.id),
      },
      'curated_list',
    );
  const openCurator = () =>
    openEntityProfile(router, {
      entityType: list.curatorEntityType,
      key: list.curatorEntityId,
      name: list.curatorName ?? '',
    });

  return (
    <>
      <CuratedListCover uri={list.coverImageUrl} title={title} style={styles.cover} />
      <View style={styles.masthead}>
        <Text role="heading" variant="screenTitle">
          {title}
        </Text>
        {list.curatorName && (
          <Touchable onPress={openCurator} style={styles.byline}>
            <Text variant="supporting" color="v3Accent">
              {t('curatedLists.by', { curator: list.curatorName })}
            </Text>
          </Touchable>
        )}
        {description && <Text variant="body">{description}</Text>}
      </View>

      <View style={styles.actions}>
        {list.publishedAt && !list.isHidden ? (
          <OvActionButton label={t('common.share')} icon="share-outline" onPress={share} />
        ) : (
          <Text variant="supporting" color="v3TextSecondary">
            {t(list.isHidden ? 'curatedLists.hiddenHint' : 'curatedLists.draftNote')}
          </Text>
        )}
        {isOwner && (
          <OvActionButton
            tone="secondary"
            label={t('common.edit')}
            icon="create-outline"
            onPress={() => router.push({ pathname: '/curated-list/[id]/edit', params: { id: list.id } })}
            testID="curated-list-edit"
          />
        )}
        {list.sourceUrl && (
          <OvActionButton
            tone="secondary"
            label={t('curatedLists.source')}
            icon="open-outline"
            onPress={() => void openExternalUrlOrAlert(list.sourceUrl)}
          />
        )}
      </View>

      <SectionHeader
        title={neighborhood ? t('curatedLists.eventsIn', { area: neighborhood.label }) : t('common.events')}
        subtitle={
          curatedListWindowCaption(
            shown.map(({ startTime }) => startTime),
            t,
          ) ?? undefined
        }
      />
      {shown.length > 0 ? (
        shown.map((item) => <EventItem key={item.eventId} item={item} />)
      ) : (
        <Text variant="body" color="v3TextSecondary">
          {neighborhood ? t('curatedLists.neighborhoodNoVerifiedTitle') : t('curatedLists.noEventsLeft')}
        </Text>
      )}
      <PlaceItems items={venueItems} />
    </>
  );
}

function Note({ text }: { text: string | null }) {
  const note = publicCuratorItemNote(text);
  return note ? (
    <Text variant="supporting" color="v3TextSecondary" style={styles.note}>
      {note}
    </Text>
  ) : null;
}

function EventItem({ item }: { item: CuratedListEventItem }) {
  const router = useRouter();
  return (
    <View style={styles.item}>
      <EventPreviewCard
        eventId={item.eventId}
        title={item.title}
        startTime={item.startTime}
        timeZone={item.timeZone}
        allDay={item.isAllDay}
        imageUrl={item.imageUrl}
        subtitle={item.venueName ?? undefined}
        onPress={() => pushEventDetailOnce(router, { id: item.eventId })}
      />
      <Note text={item.curatorNote} />
    </View>
  );
}

function PlaceItems({ items }: { items: CuratedListVenueItem[] }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (items.length === 0) return null;
  return (
    <>
      <SectionHeader title={t('curatedLists.places')} />
      <Rail bleeds gap={12}>
        {items.map((item) => (
          <View key={item.watchPlaceId} style={styles.place}>
            <PlaceCard
              name={item.name}
              imageUrl={item.imageUrl}
              subtitle={item.cityName ? localizeStoredCityName(item.cityName, null, t) : item.addressDisplay}
              onPress={() =>
                openEntityProfile(router, { entityType: 'venue', key: item.watchPlaceId, name: item.name })
              }
            />
            <Note text={item.curatorNote} />
          </View>
        ))}
      </Rail>
    </>
  );
}

const styles = StyleSheet.create({
  cover: { aspectRatio: 175 / 114, borderRadius: 20 },
  masthead: { gap: 6 },
  byline: { alignSelf: 'flex-start', minHeight: 44, justifyContent: 'center' },
  actions: { gap: 10 },
  item: { gap: 6 },
  note: { fontStyle: 'italic', paddingHorizontal: 12 },
  place: { width: 170, gap: 6 },
});
