import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { Touchable } from '@design/buttons/Touchable';
import { GrowingTextInput } from '@design/forms/GrowingTextInput';
import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAX_OVERLAY_LENGTH } from '@/domain/create/composer/captureDraft';
import { useDismissKeys } from '@/hooks/shell/useDismissKeys';

interface StoryMediaOverlayLayerProps {
  overlayText: string;
  onOverlayTextChange: (text: string) => void;
  isTextEditing: boolean;
  onTextEditingChange: (isEditing: boolean) => void;
  locationSticker: string | null;
  onRemoveLocationSticker: () => void;
}

interface OverlayTextEditorProps {
  text: string;
  onChangeText: (text: string) => void;
  onDone: () => void;
}

function OverlayTextEditor({ text, onChangeText, onDone }: OverlayTextEditorProps) {
  const { t } = useAppTranslation();
  useDismissKeys(onDone);
  return (
    <View accessibilityViewIsModal style={[StyleSheet.absoluteFill, styles.editor]}>
      <KeyboardAvoider>
        <View style={styles.editorContent}>
          <View style={styles.field}>
            <GrowingTextInput
              autoFocus
              maxLength={MAX_OVERLAY_LENGTH}
              maxHeight={240}
              value={text}
              onChangeText={onChangeText}
              placeholder={t('create.cameraComposer.overlayTextPlaceholder')}
              accessibilityLabel={t('create.cameraComposer.toolText')}
              style={[styles.text, styles.input]}
              testID="story-overlay-text-input"
            />
          </View>
          <GhostButton
            label={t('create.cameraComposer.doneEditingText')}
            onPress={onDone}
            testID="story-overlay-text-done"
          />
        </View>
      </KeyboardAvoider>
    </View>
  );
}

export function StoryMediaOverlayLayer(props: StoryMediaOverlayLayerProps) {
  const { t } = useAppTranslation();
  const { overlayText, onOverlayTextChange, isTextEditing, onTextEditingChange } = props;
  const locationSticker = props.locationSticker?.trim();
  const text = overlayText.trim();

  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill} testID="story-media-overlay-layer">
      {/* Hidden during text editing, because Android's screen reader would still reach the sticker behind the
          editor. */}
      {!isTextEditing && locationSticker ? (
        <Touchable
          accessibilityLabel={t('create.cameraComposer.removeLocationSticker')}
          onPress={props.onRemoveLocationSticker}
          style={styles.sticker}
          testID="story-overlay-location-sticker"
        >
          <Icon name="location" size={16} color="v3PhotoText" />
          <Text variant="label" color="v3PhotoText" numberOfLines={1} style={styles.stickerLabel}>
            {locationSticker}
          </Text>
        </Touchable>
      ) : null}

      {!isTextEditing && text ? (
        <Touchable
          accessibilityLabel={t('create.cameraComposer.editOverlayText')}
          onPress={() => onTextEditingChange(true)}
          style={styles.preview}
          testID="story-overlay-text-preview"
        >
          <Text variant="display" color="v3PhotoText" style={styles.text}>
            {text}
          </Text>
        </Touchable>
      ) : null}

      {isTextEditing && (
        <OverlayTextEditor
          text={overlayText}
          onChangeText={onOverlayTextChange}
          onDone={() => onTextEditingChange(false)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  sticker: {
    position: 'absolute',
    top: '18%',
    left: 16,
    maxWidth: '72%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingHorizontal: 14,
    borderRadius: Spacing.pillRadius,
    backgroundColor: Colors.overlayStrong,
  },
  stickerLabel: { flexShrink: 1 },
  preview: { position: 'absolute', top: '42%', left: 24, right: 24 },
  text: {
    textAlign: 'center',
    fontSize: 30,
    lineHeight: 36,
    fontWeight: '800',
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowRadius: 8,
  },
  editor: { zIndex: 10, backgroundColor: Colors.overlayStrong },
  editorContent: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  field: { alignSelf: 'stretch', flexDirection: 'row' },
  input: { minHeight: 56, color: 'white' },
});
