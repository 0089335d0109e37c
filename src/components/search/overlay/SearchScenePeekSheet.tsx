/*
 * Shows a bottom sheet about the recent scenes of one event: its title, a line with the count and
 * the age of the last post, and a rail of pictures. The sheet keeps no state of its own. The
 * parent opens it by passing an event together with its summary, and hears back through the two
 * callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Rail } from '@design/layout/Rail';
import { SceneImage } from '@design/media/SceneImage';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Badge } from '@design/surfaces/Badge';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatSceneAge, type RecentEventScenesSummary } from '@/domain/search/recentScenes';
import { searchDisplayText } from '@/domain/search/results/resultText';
import type { EventSearchResult } from '@/domain/search/searchResult';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

interface SearchScenePeekSheetProps {
  /**
   * Null closes the sheet.
   */
  event: EventSearchResult | null;
  /**
   * While this is undefined the sheet stays closed, even if an event is set.
   */
  scenes: RecentEventScenesSummary | undefined;
  onClose: () => void;
  /**
   * The button calls this alone, without onClose, so the parent decides whether the sheet also
   * closes.
   */
  onOpenEvent: (event: EventSearchResult) => void;
}

export function SearchScenePeekSheet({ event, scenes, onClose, onOpenEvent }: SearchScenePeekSheetProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();
  const styles = useEditionStyles(sheet);

  // The content repeats the test behind the visible flag because the flag can't narrow the types:
  // inside the check, event and scenes are known to be set. An empty thumbnails list drops only
  // the rail, so the summary line and the button remain.
  return (
    <BottomSheet
      visible={event !== null && scenes !== undefined}
      title={t('sceneSearch.scenes.peekTitle')}
      onClose={onClose}
      testID="search-scene-peek"
    >
      {event && scenes && (
        <>
          <OvEyebrow>{searchDisplayText(event.title)}</OvEyebrow>
          <Text variant="body" color="v3TextSecondary">
            {t('sceneSearch.scenes.summary', {
              count: scenes.sceneCount,
              time: byClock(() => formatSceneAge(scenes.lastPostedAt)),
            })}
          </Text>
          {scenes.thumbnails.length > 0 && (
            <Rail bleeds gap={10}>
              {scenes.thumbnails.map(({ id, thumbnailUrl, createdAt }) => (
                <View key={id} style={styles.card}>
                  <SceneImage source={thumbnailUrl} aria-hidden style={StyleSheet.absoluteFill} />
                  <Badge tone="photo" label={byClock(() => formatSceneAge(createdAt))} style={styles.age} />
                </View>
              ))}
            </Rail>
          )}
          <OvActionButton label={t('sceneSearch.scenes.peekOpen')} onPress={() => onOpenEvent(event)} />
        </>
      )}
    </BottomSheet>
  );
}

/**
 * The card clips its picture to the rounded corners. The picture fills the card, and the age badge
 * comes after it so that it's drawn on top.
 */
const sheet = StyleSheet.create({
  card: { width: 110, height: 118, overflow: 'hidden', borderRadius: 14, backgroundColor: Colors.v3Control },
  age: { position: 'absolute', left: 8, bottom: 8 },
});
