import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MediaSource } from '@/hooks/messages/composer/useMediaAttachments';
import { useDismissKeys } from '@/hooks/shell/useDismissKeys';

const TILES = {
  library: { icon: 'images-outline', label: 'dm.composer.photos' },
  camera: { icon: 'camera-outline', label: 'dm.composer.camera' },
  video: { icon: 'videocam-outline', label: 'dm.composer.video' },
  share: { icon: 'arrow-redo-outline', label: 'dm.composer.share' },
} as const satisfies Record<string, { icon: IconName; label: string }>;

interface AttachmentTrayProps {
  disabled: boolean;
  onAttach: (source: MediaSource) => void;
  onShare: () => void;
  onClose: () => void;
}

export function AttachmentTray({ disabled, onAttach, onShare, onClose }: AttachmentTrayProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  useDismissKeys(onClose);

  const renderTile = (name: keyof typeof TILES, onPress: () => void) => (
    <Touchable disabled={disabled} onPress={onPress} style={styles.tile} testID={`message-attach-${name}`}>
      <Icon name={TILES[name].icon} size={24} color="v3Accent" />
      <Text variant="metadata" numberOfLines={1}>
        {t(TILES[name].label)}
      </Text>
    </Touchable>
  );

  return (
    <View style={styles.tray}>
      {renderTile('library', () => onAttach('library'))}
      {renderTile('camera', () => onAttach('camera'))}
      {renderTile('video', () => onAttach('video'))}
      {renderTile('share', onShare)}
    </View>
  );
}

const sheet = StyleSheet.create({
  tray: { flexDirection: 'row', gap: 8 },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 10,
    borderRadius: 14,
    backgroundColor: Colors.v3Control,
  },
});
