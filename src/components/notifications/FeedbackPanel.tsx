import { useState } from 'react';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { TextField } from '@design/forms/TextField';
import { BottomSheet } from '@design/overlays/BottomSheet';
import { EmptyState } from '@design/states/EmptyState';
import { hasTranslation } from '@i18n/i18n';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { describeFailure } from '@/core/backend/result';
import { FEEDBACK_MAX_LENGTH, sanitizeFeedbackInput } from '@/domain/notifications/feedback';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { submitUserFeedback } from '@/services/notifications/feedback';

interface FeedbackPanelProps {
  visible: boolean;
  onClose: () => void;
}

export function FeedbackPanel({ visible, onClose }: FeedbackPanelProps) {
  const { t } = useAppTranslation();
  const [text, setText] = useState('');
  const [state, setState] = useState<'editing' | 'sending' | 'sent'>('editing');
  const [error, setError] = useState<string>();
  const attemptId = useCreatePublishAttemptId();
  const feedback = sanitizeFeedbackInput(text);

  async function submit() {
    setState('sending');
    setError(undefined);
    const result = await submitUserFeedback(feedback, attemptId.peekOrCreate());
    setState(result.ok ? 'sent' : 'editing');
    if (result.ok) {
      setText('');
      attemptId.clear();
      return;
    }
    const key = `notifications.feedback.errors.${result.error.message}`;
    const generic = 'notifications.feedback.errors.generic';
    setError(describeFailure(t(hasTranslation(key) ? key : generic), result.error));
  }

  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      onClosed={() => state === 'sent' && setState('editing')}
      title={t('notifications.feedback.title')}
      testID="feedback-panel"
    >
      {state === 'sent' ? (
        <EmptyState
          title={t('notifications.feedback.successTitle')}
          body={t('notifications.feedback.successBody')}
          testID="feedback-panel-success"
        />
      ) : (
        <>
          <TextField
            multiline
            value={text}
            onChangeText={(typed) => {
              setText(typed);
              setError(undefined);
            }}
            placeholder={t('notifications.feedback.placeholder')}
            accessibilityLabel={t('notifications.feedback.inputA11y')}
            accessibilityHint={t('notifications.feedback.inputHint')}
            maxLength={FEEDBACK_MAX_LENGTH}
            showCount
            editable={state === 'editing'}
            error={error}
            scrollEnabled
            inputStyle={{ minHeight: 160, maxHeight: 320 }}
            testID="feedback-input"
          />
          <OvActionButton
            label={t(
              state === 'sending' ? 'notifications.feedback.submitting' : 'notifications.feedback.submit',
            )}
            disabled={!feedback}
            busy={state === 'sending'}
            onPress={() => void submit()}
            testID="feedback-submit"
          />
        </>
      )}
    </BottomSheet>
  );
}
