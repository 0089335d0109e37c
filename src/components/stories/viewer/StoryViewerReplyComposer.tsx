import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { GrowingTextInput } from '@design/forms/GrowingTextInput';
import { LengthNotice } from '@design/forms/LengthNotice';
import { sendOnEnter } from '@design/keyboard/enterKey';
import { useEditionColors } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { withAlpha } from '@design/tokens/colorValue';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DM_MAX_BODY_LENGTH } from '@/domain/messages/messageBody';

interface StoryViewerReplyComposerProps {
  value: string;
  onChangeText: (text: string) => void;
  onSend: (text: string) => Promise<void>;
  placeholder: string;
  isSending: boolean;
  onFocus: () => void;
  onBlur: () => void;
}

export function StoryViewerReplyComposer({
  value,
  onChangeText,
  onSend,
  placeholder,
  isSending,
  onFocus,
  onBlur,
}: StoryViewerReplyComposerProps) {
  const { t } = useAppTranslation();
  const { v3Panel } = useEditionColors();
  const text = value.trim();
  const canSend = text !== '' && !isSending;
  const send = () => void (canSend && onSend(text));

  return (
    <View style={styles.composer}>
      <LengthNotice text={value} maxLength={DM_MAX_BODY_LENGTH} style={{ backgroundColor: v3Panel }} />
      <View style={styles.field} testID="story-reply">
        <GrowingTextInput
          value={value}
          onChangeText={onChangeText}
          placeholder={placeholder}
          editable={!isSending}
          maxLength={DM_MAX_BODY_LENGTH}
          maxHeight={96}
          returnKeyType="send"
          submitBehavior="blurAndSubmit"
          onSubmitEditing={send}
          {...sendOnEnter(send)}
          onFocus={onFocus}
          onBlur={onBlur}
          style={styles.input}
        />
        {(text !== '' || isSending) && (
          <IconButton
            variant="accent"
            size={36}
            icon="paper-plane"
            accessibilityLabel={t('stories.sendMessageA11y')}
            busy={isSending}
            disabled={!canSend}
            onPress={send}
            style={styles.send}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: 10 },
  field: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    borderRadius: 22,
    borderWidth: 1,
    borderColor: withAlpha(Colors.v3PhotoText, 0.4),
    backgroundColor: Colors.overlayMedium,
  },
  input: { marginVertical: 1, color: Colors.v3PhotoText },
  send: { margin: 3 },
});
