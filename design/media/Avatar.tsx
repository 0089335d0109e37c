import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { pickBySeed } from '@/core/text/hash';
import { resizedImageUrl } from '@/domain/imagery/imageResizing';

import { Text } from '../text/Text';
import { useEditionColors } from '../theme/theme';
import type { ColorToken } from '../tokens/colors';
import { withAlpha } from '../tokens/colorValue';
import { Spacing } from '../tokens/spacing';
import { Icon } from './Icon';
import { SceneImage } from './SceneImage';

const TINTS: ColorToken[] = ['v3Accent', 'neonBlue', 'neonPurple', 'neonOrange'];

/** Screen readers skip the avatar, so the name must be in a text or label near it. */
interface AvatarProps {
  uri?: string | null;
  name?: string | null;
  initials?: string;
  size?: number;
  /** Use `rounded` for venues and organisations. */
  shape?: 'circle' | 'rounded';
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

function readInitials(name: string): string {
  const letters = name.split(/\s+/).flatMap((word) => /[\p{L}\p{N}]/u.exec(word)?.[0] ?? []);
  return letters.slice(0, 2).join('').toLocaleUpperCase();
}

export function Avatar({
  uri,
  name,
  initials = readInitials(name ?? ''),
  size = Spacing.avatarMd,
  shape = 'circle',
  style,
  testID,
}: AvatarProps) {
  const colors = useEditionColors();
  const [failedAddress, setFailedAddress] = useState<string>();
  const address = resizedImageUrl(uri, 'avatar');
  const tint = pickBySeed(TINTS, name ?? initials) ?? 'v3Accent';
  const frame = { width: size, height: size, borderRadius: size * (shape === 'circle' ? 0.5 : 0.28) };

  return (
    <View
      aria-hidden
      testID={testID}
      style={[styles.frame, frame, { backgroundColor: colors.v3Panel }, style]}
    >
      <View style={[StyleSheet.absoluteFill, { backgroundColor: withAlpha(colors[tint], 0.1) }]} />
      {address && address !== failedAddress ? (
        <SceneImage
          source={address}
          variant="avatar"
          recyclingKey={address}
          onError={() => setFailedAddress(address)}
          style={StyleSheet.absoluteFill}
        />
      ) : initials ? (
        <Text color={tint} allowFontScaling={false} style={[styles.initials, { fontSize: size * 0.38 }]}>
          {initials}
        </Text>
      ) : (
        <Icon name="person" size={size * 0.48} color={tint} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  initials: { fontWeight: '700' },
});
