import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconButton } from '@design/buttons/IconButton';
import { GrowingTextInput } from '@design/forms/GrowingTextInput';
import { LengthNotice } from '@design/forms/LengthNotice';
import { sendOnEnter } from '@design/keyboard/enterKey';
import { keepFieldFocused, returnToField } from '@design/keyboard/fieldFocus';
import { useKeyboardVisibility } from '@design/keyboard/keyboardSignals';
import { resolveComposerBottomInset } from '@design/layout/safeArea';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { DM_VOICE_COPY } from '@i18n/copy/messages';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DM_MAX_BODY_LENGTH } from '@/domain/messages/messageBody';
import { type MediaSource, useMediaAttachments } from '@/hooks/messages/composer/useMediaAttachments';
import { useVoiceRecording } from '@/hooks/messages/composer/useVoiceRecording';
import { canRecordVoice } from '@/platform/media/voiceRecorder';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { useThreadStore } from '@/stores/messages/useThreadStore';

import { AttachmentTray } from './composer/AttachmentTray';
import { EmojiPicker } from './composer/EmojiPicker';
import { MessageSharePicker } from './composer/MessageSharePicker';
import { VoiceRecordingBar } from './composer/VoiceRecordingBar';

export function MessageComposer({ conversationId }: { conversationId: string }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const bottomInset = resolveComposerBottomInset(useSafeAreaInsets().bottom, useKeyboardVisibility());

  const text = useConversationStore(({ drafts }) => drafts[conversationId] ?? '');
  const { setDraft } = useConversationStore.getState();
  const { send } = useThreadStore.getState();
  const input = useRef<TextInput>(null);
  const cursor = useRef<{ start: number; end: number } | null>(null);
  const isWriting = text.trim() !== '';
  const [isTrayOpen, setTrayOpen] = useState(false);
  const [openSheet, setOpenSheet] = useState<'emoji' | 'share' | null>(null);
  const closeSheet = () => setOpenSheet(null);

  const media = useMediaAttachments((picked) => void send(conversationId, picked));
  const voice = useVoiceRecording(({ uri, durationMs }) => {
    void send(conversationId, { type: 'voice', localUri: uri, durationMs });
  });

  function sendText() {
    if (!isWriting) return;
    void send(conversationId, { text });
    setDraft(conversationId, '');
  }

  function insertEmoji(emoji: string) {
    const { start, end } = cursor.current ?? { start: text.length, end: text.length };
    setDraft(conversationId, text.slice(0, start) + emoji + text.slice(end));
    cursor.current = { start: start + emoji.length, end: start + emoji.length };
  }

  function attach(source: MediaSource) {
    setTrayOpen(false);
    media.attach(source);
  }

  function openShare() {
    setTrayOpen(false);
    setOpenSheet('share');
  }

  const renderWriting = () => (
    <View style={styles.row}>
      <IconButton
        variant="plain"
        icon={isTrayOpen ? 'close' : 'add-circle-outline'}
        color="v3Accent"
        accessibilityLabel={t(isTrayOpen ? 'dm.composer.closeAdd' : 'dm.composer.add')}
        aria-expanded={isTrayOpen}
        onPress={() => setTrayOpen(!isTrayOpen)}
      />
      <View style={styles.field}>
        <GrowingTextInput
          ref={input}
          value={text}
          onChangeText={(next) => setDraft(conversationId, next)}
          onSelectionChange={({ nativeEvent }) => (cursor.current = nativeEvent.selection)}
          {...sendOnEnter(sendText)}
          placeholder={t('dm.composer.placeholder')}
          maxLength={DM_MAX_BODY_LENGTH}
          style={styles.input}
          testID="message-input"
        />
        <IconButton
          variant="plain"
          size={40}
          icon="happy-outline"
          color="v3TextSecondary"
          accessibilityLabel={t('dm.composer.emoji')}
          onPress={() => setOpenSheet('emoji')}
          style={styles.emoji}
        />
      </View>
      {isWriting || !canRecordVoice ? (
        <IconButton
          {...keepFieldFocused}
          variant="accent"
          icon="arrow-up"
          accessibilityLabel={t('stories.sendMessageA11y')}
          disabled={!isWriting}
          onPress={() => {
            sendText();
            returnToField(input.current);
          }}
        />
      ) : (
        <IconButton
          icon="mic-outline"
          accessibilityLabel={DM_VOICE_COPY.micStartLabel}
          busy={voice.isBusy}
          disabled={media.isPicking}
          onPress={voice.start}
        />
      )}
    </View>
  );

  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottomInset }]} testID="message-composer">
      {voice.elapsedMs === null ? (
        renderWriting()
      ) : (
        <VoiceRecordingBar
          elapsedMs={voice.elapsedMs}
          isBusy={voice.isBusy}
          onSend={voice.send}
          onCancel={voice.cancel}
        />
      )}
      <LengthNotice text={text} maxLength={DM_MAX_BODY_LENGTH} />
      {isTrayOpen && voice.elapsedMs === null && (
        <AttachmentTray
          disabled={media.isPicking || voice.isBusy}
          onAttach={attach}
          onShare={openShare}
          onClose={() => setTrayOpen(false)}
        />
      )}
      <EmojiPicker visible={openSheet === 'emoji'} onSelect={insertEmoji} onClose={closeSheet} />
      <MessageSharePicker
        conversationId={conversationId}
        visible={openSheet === 'share'}
        onClose={closeSheet}
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: {
    // The panel that a button opens is drawn above the buttons, but comes after them in the focus order.
    flexDirection: 'column-reverse',
    gap: 10,
    paddingTop: 10,
    paddingLeft: 8,
    paddingRight: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: Colors.divider,
    backgroundColor: Colors.v3Canvas,
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  field: { flex: 1, flexDirection: 'row', marginBottom: 4 },
  // The emoji button is inside the input's shape, so that the frame of the focused input surrounds both.
  input: { paddingRight: 44, backgroundColor: Colors.v3Control },
  emoji: { position: 'absolute', right: 0, bottom: 0 },
});
