import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CuratedList } from '@/domain/curated/curatedList';
import { displayCuratedListTitle } from '@/domain/curated/listTexts';
import { joinLine } from '@/domain/events/labels/displayText';
import { prefetchCuratedListDetail } from '@/hooks/curated/useCuratedListDetail';

import { CuratedListCover } from './CuratedListCover';

interface CuratedListCardProps {
  list: CuratedList;
  isFeatured?: boolean;
  /** A note for the curator, such as that the list is a draft. */
  state?: string;
  onPress: (listId: string) => void;
}

export function CuratedListCard({ list, isFeatured = false, state, onPress }: CuratedListCardProps) {
  const { t } = useAppTranslation();
  const title = displayCuratedListTitle(list.title, list.curatorName);
  return (
    <Card
      accessibilityLabel={t('a11y.viewNamed', { name: title })}
      onPressIn={() => prefetchCuratedListDetail(list.id)}
      onPress={() => onPress(list.id)}
      style={[styles.card, !isFeatured && styles.row]}
      testID="curated-list-card"
    >
      <CuratedListCover
        uri={list.coverImageUrl}
        title={title}
        displaySize={isFeatured ? 'card' : 'thumb'}
        style={isFeatured ? styles.featuredCover : styles.cover}
      />
      <View style={styles.words}>
        {state && <Badge label={state} tone="neutral" style={styles.state} />}
        <Text variant="cardTitle" numberOfLines={2}>
          {title}
        </Text>
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {list.description ?? t('curatedLists.directoryListGuide')}
        </Text>
        <Text variant="metadata" color="v3Accent" numberOfLines={1}>
          {joinLine(t('curatedLists.pickCount', { count: list.itemCount }), list.curatorName)}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 12 },
  row: { flexDirection: 'row' },
  cover: { width: 84, height: 84 },
  featuredCover: { aspectRatio: 175 / 114 },
  words: { flexShrink: 1, flexGrow: 1, gap: 4 },
  state: { alignSelf: 'flex-start' },
});
