import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  COLLECTION_MOODS,
  DISCOVERY_BROWSE_MODES,
  type DiscoveryBrowseMode,
} from '@/domain/curated/verifiedCollections';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';
import { usePagedRead } from '@/hooks/reads/usePagedRead';
import { fetchVerifiedCuratedDiscoveryPage } from '@/services/curated/verifiedDiscovery';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { CuratedListCard } from '../CuratedListCard';

/** Lists are found by their tags. So offer only genres whose names are also used as tags. */
const GENRES = ['music', 'nightlife', 'food', 'arts', 'fitness', 'sports', 'community', 'family'] as const;
const ANY = 'any';

interface VerifiedCuratedDiscoveryProps {
  cityKey: string;
  /** The names of the member's interests and vibes. */
  labels: readonly string[];
}

export function VerifiedCuratedDiscovery({ cityKey, labels }: VerifiedCuratedDiscoveryProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [mode, setMode] = useState<DiscoveryBrowseMode>('for_you');
  const [genre, setGenre] = useState<(typeof GENRES)[number]>('music');
  const [mood, setMood] = useState<(typeof COLLECTION_MOODS)[number] | typeof ANY>(ANY);
  const chosenMood = mode === 'for_you' && mood !== ANY ? mood : null;

  const pages = usePagedRead(
    JSON.stringify([cityKey, mode, mode === 'genres' && genre, chosenMood]),
    async (after: string | null) => {
      const page = await fetchVerifiedCuratedDiscoveryPage(
        { cityKey, mode, genre, mood: chosenMood, labels },
        after,
      );
      return page.ok ? { ok: true, data: { rows: page.data.lists, next: page.data.nextCursor } } : page;
    },
    ({ id }) => id,
  );
  const { rows, paging, status } = pages;
  const isEmpty = rows?.length === 0 && !paging.hasMore;
  // If editors have reviewed no list for the city, or the reviewed lists can't be read, show the lists that the city's
  // curators published.
  const needsLocalLists = mode === 'for_you' && !chosenMood && (isEmpty || status === 'failed');
  const local = useCuratedListsByCity(needsLocalLists ? cityKey : null);
  const shown = (needsLocalLists ? local.data : rows) ?? [];
  const isLoading = status === 'loading' || local.status === 'loading';
  const error = pages.error ?? local.error;
  const readAgain = () => {
    void pages.reload();
    void local.reload();
  };
  if (needsLocalLists && local.data?.length === 0 && !error) return null;
  const open = (id: string) => pushHrefOnce(router, { pathname: '/curated-list/[id]', params: { id } });

  return (
    <View style={styles.section} testID="curated-discovery">
      <SectionHeader
        title={t('curatedLists.browse.title')}
        subtitle={t(needsLocalLists ? 'curatedLists.browse.localSubtitle' : 'curatedLists.browse.subtitle')}
      />
      <ChoiceRail
        bleeds
        label={t('curatedLists.browse.title')}
        choices={DISCOVERY_BROWSE_MODES.map((value) => ({
          value,
          label: t(`curatedLists.browse.mode.${value}`),
          testID: `curated-mode-${value}`,
        }))}
        value={mode}
        onChange={setMode}
      />
      {mode === 'genres' && (
        <ChoiceRail
          bleeds
          label={t('curatedLists.browse.mode.genres')}
          choices={GENRES.map((value) => ({ value, label: t(`curatedLists.discoveryGenre.${value}`) }))}
          value={genre}
          onChange={setGenre}
        />
      )}
      {mode === 'for_you' && (
        <ChoiceRail
          bleeds
          label={t('curatedLists.browse.mood')}
          choices={[
            { value: ANY, label: t('curatedLists.browse.anyMood') },
            ...COLLECTION_MOODS.map((value) => ({ value, label: t(`vibeCatalog.${value}`) })),
          ]}
          value={mood}
          onChange={setMood}
        />
      )}

      {isLoading && shown.length === 0 && <LoadingState variant="spinner" />}
      {error && <InlineError message={t('curatedLists.loadError')} onRetry={readAgain} />}
      {shown.map((list) => (
        <CuratedListCard key={list.id} list={list} onPress={open} />
      ))}
      {isEmpty && !isLoading && !error && shown.length === 0 && (
        <Text variant="body" color="v3TextSecondary">
          {t('curatedLists.browse.empty')}
        </Text>
      )}
      {paging.hasMore && (
        <GhostButton
          label={t(paging.hasFailed ? 'common.tryAgain' : 'curatedLists.browse.more')}
          disabled={paging.isLoadingMore}
          onPress={paging.loadMore}
          testID="curated-more"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12 } });
