import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { SceneImage } from '@design/media/SceneImage';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { curatedListInitials } from '@/domain/curated/listTexts';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';

interface CuratedListCoverProps {
  uri?: string | null;
  title: string;
  displaySize?: 'thumb' | 'card';
  style?: StyleProp<ViewStyle>;
}

export function CuratedListCover({ uri, title, displaySize = 'card', style }: CuratedListCoverProps) {
  const styles = useEditionStyles(sheet);
  const [failedUri, setFailedUri] = useState<string>();
  const address = uri?.trim();
  const isShown = address && address !== failedUri && /^https?:\/\/[^\s/?#]+([/?#]|$)/i.test(address);

  return (
    <View style={[styles.frame, style]} accessible={false}>
      {isShown ? (
        <SceneImage
          source={{ uri: resizedImageUrl(address, displaySize) ?? address }}
          recyclingKey={address}
          onError={() => setFailedUri(address)}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Text variant="sectionHeading" color="v3Accent">
          {curatedListInitials(title) || 'OV'}
        </Text>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    backgroundColor: Colors.brandMintTint12,
  },
});
