import { useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { OvActionButton } from '@design/buttons/OvActionButton';
import { InlineError } from '@design/states/InlineError';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  centerTranslation,
  clampTranslation,
  COVER_ASPECT,
  fitCoverScale,
  translationToCropRect,
} from '@/domain/create/cover/coverCrop';
import type { PickedPhoto } from '@/hooks/create/canvas/useCoverPicker';
import { cropImage } from '@/platform/media/imageCropping';
import { canSavePictures } from '@/platform/media/pictureSaving';

const MAX_WIDTH = 1280;

interface EventCoverCropEditorProps {
  image: PickedPhoto;
  onConfirm: (uri: string) => void;
  onCancel: () => void;
  onBusyChange: (isBusy: boolean) => void;
}

export function EventCoverCropEditor({
  image,
  onConfirm,
  onCancel,
  onBusyChange,
}: EventCoverCropEditorProps) {
  const { t } = useAppTranslation();
  const [frameWidth, setFrameWidth] = useState(0);
  const [moved, setMoved] = useState<{ x: number; y: number } | null>(null);
  const [state, setState] = useState<'idle' | 'busy' | 'failed'>('idle');

  const frame = { width: frameWidth, height: frameWidth / COVER_ASPECT };
  const scale = fitCoverScale(image, frame);
  const displayed = { width: image.width * scale, height: image.height * scale };
  const offset = moved ?? centerTranslation(displayed, frame);

  const drag = useRef({ ...offset, pageX: 0, pageY: 0 });

  async function confirm() {
    setState('busy');
    onBusyChange(true);
    const rect = translationToCropRect(offset, scale, image, frame);
    const uri = await cropImage(image.uri, rect, MAX_WIDTH).catch(() => null);
    onBusyChange(false);
    if (uri) return onConfirm(uri);
    return setState('failed');
  }

  return (
    <View style={styles.editor}>
      <View
        onStartShouldSetResponder={() => true}
        onMoveShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={({ nativeEvent: { pageX, pageY } }) => (drag.current = { ...offset, pageX, pageY })}
        onResponderMove={({ nativeEvent: { pageX, pageY } }) => {
          const { x, y, ...from } = drag.current;
          const target = { x: x + pageX - from.pageX, y: y + pageY - from.pageY };
          setMoved(clampTranslation(target, displayed, frame));
        }}
        accessible
        accessibilityLabel={t('create.cover.adjustSubtitle')}
        onLayout={({ nativeEvent }) => setFrameWidth(nativeEvent.layout.width)}
        style={styles.frame}
        testID="cover-crop-frame"
      >
        {frameWidth > 0 && (
          <Image
            source={{ uri: image.uri }}
            resizeMode="stretch"
            style={[
              displayed,
              styles.image,
              { transform: [{ translateX: offset.x }, { translateY: offset.y }] },
            ]}
          />
        )}
      </View>
      <InlineError
        message={
          state === 'failed'
            ? t(canSavePictures() ? 'create.cover.unreadable' : 'outcomes.picturesProtected')
            : null
        }
      />
      <OvActionButton
        label={t('create.cover.usePhoto')}
        busy={state === 'busy'}
        disabled={frameWidth === 0}
        onPress={() => void confirm()}
        testID="cover-crop-confirm"
      />
      <GhostButton
        label={t('common.back')}
        disabled={state === 'busy'}
        onPress={onCancel}
        testID="cover-crop-cancel"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 12, paddingHorizontal: Spacing.sheetPadding, paddingBottom: Spacing.sheetPadding },
  frame: {
    width: '100%',
    aspectRatio: COVER_ASPECT,
    overflow: 'hidden',
    borderRadius: 18,
    touchAction: 'none',
  },
  image: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
});
