import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CuratedList } from '@/domain/curated/curatedList';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

import { CuratedListCard } from './CuratedListCard';

interface EntityCuratedListsSectionProps {
  title: string;
  lists: readonly CuratedList[];
  onCreate?: () => void;
}

export function EntityCuratedListsSection({ title, lists, onCreate }: EntityCuratedListsSectionProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  if (lists.length === 0 && !onCreate) return null;

  return (
    <View style={styles.section} testID="entity-curated-lists">
      <SectionHeader
        title={title}
        actionLabel={onCreate && t('entityProfile.lists.create')}
        onAction={onCreate}
      />
      {lists.map((list) => (
        <CuratedListCard
          key={list.id}
          list={list}
          state={list.publishedAt ? undefined : t('entityProfile.lists.draft')}
          onPress={(id) => pushHrefOnce(router, { pathname: '/curated-list/[id]', params: { id } })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 10 } });
