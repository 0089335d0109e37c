import { OvChip } from '@design/buttons/OvChip';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

interface StoryComposerStickerTrayProps {
  visible: boolean;
  cityName: string;
  showLocationSticker: boolean;
  onToggleLocationSticker: () => void;
  onClose: () => void;
}

export function StoryComposerStickerTray({
  visible,
  cityName,
  showLocationSticker,
  onToggleLocationSticker,
  onClose,
}: StoryComposerStickerTrayProps) {
  const { t } = useAppTranslation();
  return (
    <BottomSheet
      visible={visible}
      title={t('create.cameraComposer.stickerTrayTitle')}
      onClose={onClose}
      testID="story-composer-sticker-tray"
    >
      {cityName.trim() ? (
        <OvChip
          icon="location"
          label={cityName.trim()}
          selected={showLocationSticker}
          onPress={onToggleLocationSticker}
          testID="story-sticker-option-location"
        />
      ) : (
        <Text color="v3TextSecondary">{t('create.cameraComposer.stickerTrayEmpty')}</Text>
      )}
    </BottomSheet>
  );
}
