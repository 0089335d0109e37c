import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@design/buttons/Touchable';
import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { useKeyboardVisibility } from '@design/keyboard/keyboardSignals';
import { resolveComposerBottomInset, resolveTopSafePadding } from '@design/layout/safeArea';
import { SchemeLinearGradient } from '@design/theme/SchemeLinearGradient';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FullScreenVideo } from '@/components/media/FullScreenVideo';
import { displayableMediaUri } from '@/domain/media/mediaUri';
import type { StoryItem } from '@/domain/stories/storyItem';
import { resolveStorySocialTarget } from '@/domain/stories/storyTargets';
import type { resolveAuthorRun } from '@/domain/stories/viewerSlides';
import { useCreatorMedia } from '@/hooks/media/useCreatorMedia';
import { useDeleteOwnClip } from '@/hooks/media/useDeleteOwnClip';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { useSceneDmReply } from '@/hooks/stories/useSceneDmReply';
import { fetchIsSceneThere } from '@/services/stories/publicScene';
import { useEventShareSheetStore } from '@/stores/share/useEventShareSheetStore';
import { useActionMenuStore } from '@/stores/shell/useActionMenuStore';

import { SceneUnavailable } from '../SceneUnavailable';
import { StoryCaption } from './StoryCaption';
import { StoryHeader } from './StoryHeader';
import { StoryImageSlide } from './StoryImageSlide';
import { StoryViewerReplyComposer } from './StoryViewerReplyComposer';
import { StoryViewerSocialDock } from './StoryViewerSocialDock';

interface StoryPageProps {
  story: StoryItem;
  run: ReturnType<typeof resolveAuthorRun>;
  isImmersive: boolean;
  opensComments: boolean;
  onPrevious: () => void;
  onNext: () => void;
  onClose: () => void;
}

function useIsCovered(): boolean {
  const isSharing = useEventShareSheetStore(({ request }) => request !== null);
  const hasMenu = useActionMenuStore(({ request }) => request !== null);
  return !useIsFocused() || isSharing || hasMenu;
}

export function StoryPage({ story, ...props }: StoryPageProps) {
  const { url, isLoading } = useCreatorMedia(story.mediaUrl, story.mediaType);
  const target = resolveStorySocialTarget(story);
  const clipId = target?.contentType === 'pulse_clip' ? target.contentId : null;
  const { data: isThere = true } = useScopedRead(
    clipId,
    () => fetchIsSceneThere(clipId ?? ''),
    useWhileOpen(),
  );
  if (!isThere) return <SceneUnavailable onContinue={props.onNext} />;

  const shown = url ? { ...story, mediaUrl: url } : story;
  return <StoryWithControls key={`${url} ${isLoading}`} story={shown} isLoading={isLoading} {...props} />;
}

function StoryWithControls({
  story,
  isLoading,
  run,
  isImmersive,
  opensComments,
  onPrevious,
  onNext,
  onClose,
}: StoryPageProps & { isLoading: boolean }) {
  const { t } = useAppTranslation();
  const insets = useSafeAreaInsets();
  const bottomInset = resolveComposerBottomInset(insets.bottom, useKeyboardVisibility());
  const videoUrl = story.mediaType === 'video' ? displayableMediaUri(story.mediaUrl) : undefined;
  // A video loops and never ends, so its progress bar is always full.
  const [progress] = useState(() => new Animated.Value(videoUrl ? 1 : 0));
  const [isPaused, setPaused] = useState(false);
  const [isHeld, setHeld] = useState(false);
  const [areCommentsOpen, setCommentsOpen] = useState(opensComments);
  const [isWriting, setWriting] = useState(false);
  const [isSharing, setSharing] = useState(false);
  const reply = useSceneDmReply(story, () => setPaused(true));
  const isBusy = isWriting || isSharing || reply.isSending;
  const paused = useIsCovered() || isPaused || isHeld || areCommentsOpen || isBusy;
  const target = resolveStorySocialTarget(story);
  const clipId = target?.contentType === 'pulse_clip' && !story.isLive ? target.contentId : undefined;
  const askToDelete = useDeleteOwnClip(clipId ? { id: clipId, ownerId: story.userId } : undefined, onClose);

  const hold = { delayLongPress: 200, onLongPress: () => setHeld(true), onPressOut: () => setHeld(false) };
  const navigationOverlay = (
    <View style={styles.zones}>
      <Touchable
        {...hold}
        repeats
        accessibilityLabel={t('stories.previous')}
        onPress={onPrevious}
        style={styles.back}
      />
      <Touchable
        {...hold}
        repeats
        accessibilityLabel={t('stories.next')}
        onPress={onNext}
        style={styles.forward}
      />
    </View>
  );

  return (
    <View style={styles.page} testID="story-viewer">
      {videoUrl ? (
        <FullScreenVideo uri={videoUrl} paused={paused}>
          {navigationOverlay}
        </FullScreenVideo>
      ) : (
        <StoryImageSlide
          story={story}
          isLoading={isLoading}
          paused={paused}
          progress={progress}
          onFinished={onNext}
          navigationOverlay={navigationOverlay}
        />
      )}
      <KeyboardAvoider style={styles.controls}>
        <View style={[styles.top, { paddingTop: resolveTopSafePadding(insets.top, 10) }]}>
          <SchemeLinearGradient colors={[Colors.overlayStrong, 'transparent']} style={styles.scrim} />
          <StoryHeader
            story={story}
            run={run}
            progress={progress}
            isPaused={isPaused}
            onTogglePause={() => setPaused(!isPaused)}
            onClose={onClose}
          />
        </View>
        <View style={styles.gap} />
        <View style={[styles.bottom, { paddingBottom: 14 + bottomInset }]}>
          <SchemeLinearGradient
            colors={['transparent', Colors.v3PhotoScrim]}
            locations={[0, 0.6]}
            style={styles.scrim}
          />
          <View style={[styles.words, isImmersive && styles.beside]}>
            <StoryCaption story={story} />
            {target && (
              <StoryViewerSocialDock
                story={story}
                target={target}
                isImmersive={isImmersive}
                hasReplyField={reply.canShowComposer}
                areCommentsOpen={areCommentsOpen}
                onCommentsOpenChange={setCommentsOpen}
                isSharing={isSharing}
                onSharingChange={setSharing}
                onRemoved={onClose}
                onDelete={
                  askToDelete &&
                  (() => {
                    setPaused(true);
                    askToDelete();
                  })
                }
              />
            )}
          </View>
          {reply.canShowComposer && (
            <StoryViewerReplyComposer
              value={reply.replyDraft}
              onChangeText={reply.setReplyDraft}
              onSend={reply.sendReply}
              placeholder={reply.placeholder}
              isSending={reply.isSending}
              onFocus={() => setWriting(true)}
              onBlur={() => setWriting(false)}
            />
          )}
        </View>
      </KeyboardAvoider>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: Colors.v3Canvas },
  controls: { pointerEvents: 'box-none' },
  gap: { flex: 1, pointerEvents: 'none' },
  zones: { position: 'absolute', inset: 0, flexDirection: 'row' },
  back: { flex: 1 },
  forward: { flex: 2 },
  scrim: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  top: { paddingHorizontal: 12, paddingBottom: 48, pointerEvents: 'box-none' },
  bottom: { gap: 10, paddingTop: 72, paddingHorizontal: Spacing.screenPadding, pointerEvents: 'box-none' },
  words: { gap: 10, pointerEvents: 'box-none' },
  beside: { flexDirection: 'row', alignItems: 'flex-end' },
});
