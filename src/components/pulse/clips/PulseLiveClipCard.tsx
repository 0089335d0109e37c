import { memo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatThousands } from '@/core/format/counts';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { localizeMemberName } from '@/domain/profile/displayNames';
import { resolvePulseClipSourceLabel } from '@/domain/pulse/clips/contentLabels';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { isPulseActiveLiveClip } from '@/domain/pulse/highlights/clipTests';
import { localizeSceneTitle } from '@/domain/stories/sceneMedia';

import { PulseClipPicture } from './PulseClipPicture';

type Variant = 'strip' | 'list' | 'grid';
type PulseLiveClipCardProps = {
  clip: PulseLiveClip;
  onPress: (clip: PulseLiveClip) => void;
  variant?: Variant;
};

const GRID_ASPECT_RATIO = 169 / 239;
const SCRIM = [Colors.overlaySoft, Colors.overlaySoft, Colors.overlayStrong] as const;

const BAND = ['transparent', Colors.overlayStrong, Colors.overlayStrong] as const;

export const PulseLiveClipCard = memo(function PulseLiveClipCard({
  clip,
  onPress,
  variant = 'strip',
}: PulseLiveClipCardProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { rw, rh } = useResponsive();
  const sizes: Record<Variant, ViewStyle> = {
    strip: { width: rw(32, 118, 148), height: rh(22, 168, 210) },
    list: { alignSelf: 'stretch', height: rh(28, 200, 240), marginBottom: 12 },
    grid: { width: '100%', aspectRatio: GRID_ASPECT_RATIO },
  };
  const inset = { padding: rw(2.5, 8, 12) };

  const isGrid = variant === 'grid';
  // Check each clip, because the live lists also contain announced streams and former broadcasts.
  const isLive = clip.youtube ? clip.youtube.isStreaming === true : isPulseActiveLiveClip(clip);
  // A broadcast may have no title.
  const title = localizeSceneTitle(clip.title, t) || localizeMemberName(clip.creatorName ?? '', t);
  const source =
    clip.youtube && !isLive
      ? clip.sourceLabel
      : resolvePulseClipSourceLabel({ ...clip, isLive, liveSessionId: undefined });
  // Translate city names too, because many clips have only their city as a label.
  const label = localizeStoredCityName(translateKnownCopy(source, t), null, t);

  return (
    <Touchable
      accessibilityLabel={`${title}, ${label}`}
      onPress={() => onPress(clip)}
      style={[styles.tile, sizes[variant], { borderRadius: rw(4, 14, 18) }]}
      testID={`pulse-clip-${clip.id}`}
    >
      <PulseClipPicture clip={clip} ownPictureOnly={isGrid && clip.publicDiscoveryEligible === true} />
      {!isGrid && <SchemeLinearGradient colors={SCRIM} style={StyleSheet.absoluteFill} />}
      <View style={[styles.badges, inset]}>
        {isLive && <Badge label={t('pulse.clipLists.liveBadge')} tone="live" />}
        {!isLive && clip.hasCrowd && <Badge label={t('pulse.clipLists.hotBadge')} tone="solid" />}
        {clip.viewCount > 0 && !clip.hasUnknownViews && (
          <Badge label={formatThousands(clip.viewCount)} icon="eye-outline" tone="photo" />
        )}
      </View>
      <View style={[inset, isGrid && styles.band]}>
        {isGrid && (
          <SchemeLinearGradient colors={BAND} locations={[0, 0.35, 1]} style={StyleSheet.absoluteFill} />
        )}
        <Text
          variant={variant === 'list' ? 'cardTitle' : 'label'}
          color="v3PhotoText"
          numberOfLines={isGrid ? 2 : 1}
        >
          {title}
        </Text>
        <Text variant="metadata" color="v3PhotoAccent" numberOfLines={1}>
          {label}
        </Text>
      </View>
    </Touchable>
  );
});

const sheet = StyleSheet.create({
  tile: { justifyContent: 'space-between', overflow: 'hidden', backgroundColor: Colors.v3Control },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  band: { paddingTop: 32 },
});
