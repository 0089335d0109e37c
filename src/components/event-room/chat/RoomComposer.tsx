import type { ComponentProps } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useKeyboardVisibility } from '@design/keyboard/keyboardSignals';
import { resolveComposerBottomInset } from '@design/layout/safeArea';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CommentComposer } from '@/components/comments/CommentComposer';

import { SignInBar } from '../SignInBar';

export function RoomComposer(props: ComponentProps<typeof CommentComposer>) {
  const { t } = useAppTranslation();
  const bottomInset = resolveComposerBottomInset(useSafeAreaInsets().bottom, useKeyboardVisibility());

  const { viewerId, target } = props.thread;
  if (!viewerId) return <SignInBar label={t('eventRoom.chat.signIn')} target={target} />;
  return <CommentComposer {...props} bottomInset={bottomInset} />;
}
