import type { ComponentProps } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardVisibility } from '@design/keyboard/keyboardSignals';
import { resolveComposerBottomInset } from '@design/layout/safeArea';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentComposer } from '@/components/comments/CommentComposer';

import { SignInBar } from '../SignInBar';

export function RoomComposer({
  eventId,
  ...props
}: ComponentProps<typeof CommentComposer> & { eventId: string }) {
  const { t } = useAppTranslation();
  const bottomInset = resolveComposerBottomInset(useSafeAreaInsets().bottom, useKeyboardVisibility());

  if (!props.thread.viewerId) return <SignInBar label={t('eventRoom.chat.signIn')} eventId={eventId} />;
  return <CommentComposer {...props} bottomInset={bottomInset} />;
}
