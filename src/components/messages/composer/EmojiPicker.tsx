import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EMOJI_CATEGORIES, type EmojiCategory } from '@/domain/messages/emojiCategories';

const CATEGORIES = ['reactions', 'status', 'vibe', 'eventType', 'search'] as const satisfies EmojiCategory[];

interface EmojiPickerProps {
  visible: boolean;
  onSelect: (emoji: string) => void;
  onClose: () => void;
}

export function EmojiPicker({ visible, onSelect, onClose }: EmojiPickerProps) {
  const { t } = useAppTranslation();
  const [category, setCategory] = useState<EmojiCategory>('reactions');

  function choose(emoji: string) {
    onSelect(emoji);
    onClose();
  }

  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('emojiPicker.title')} testID="emoji-picker">
      <ChoiceRail
        bleeds
        look="tabs"
        label={t('emojiPicker.title')}
        choices={CATEGORIES.map((value) => ({ value, label: t(`emojiPicker.${value}`) }))}
        value={category}
        onChange={setCategory}
      />
      <View style={styles.grid}>
        {EMOJI_CATEGORIES[category].map((emoji) => (
          <Touchable key={emoji} onPress={() => choose(emoji)} style={styles.emoji}>
            <Text color="v3Text" style={styles.glyph}>
              {emoji}
            </Text>
          </Touchable>
        ))}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // High enough for the longest category, so that the sheet's height never changes.
  grid: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', minHeight: 112 },
  emoji: { alignItems: 'center', justifyContent: 'center', width: '20%', height: 56 },
  glyph: { fontSize: 30, lineHeight: 38 },
});
