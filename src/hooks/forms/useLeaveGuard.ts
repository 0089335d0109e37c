import { useNavigation } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { useCallback, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import { interceptHistorySteps } from '@/platform/app/browserHistory';
import { showClosableAlert } from '@/platform/feedback/alertQueue';

/** The forms with unsaved changes, by screen. If a screen has several, only the first one asks the member. */
const openForms = new WeakMap<object, Set<symbol>>();

type LeaveOptions = {
  question?: { title: string; body: string; stay: string; leave: string };
  /** Called when the member discards the changes. Use it to delete changes that the app would otherwise keep. */
  onDiscard?: () => void;
};

/**
 * Asks the member before they leave a screen with unsaved changes. Returns a function to call after saving, before the
 * app itself leaves the screen.
 */
export function useLeaveGuard(hasChanges: boolean, { question, onDiscard }: LeaveOptions = {}): () => void {
  const { t } = useAppTranslation();
  const navigation = useNavigation();
  const [account] = useState(captureAccount);
  const isReleased = useRef(false);
  const withdrawQuestion = useRef<() => void>(undefined);
  const release = useCallback(() => {
    isReleased.current = true;
    withdrawQuestion.current?.();
  }, []);
  const [form] = useState(Symbol);
  const isFirst = () => openForms.get(navigation)?.values().next().value === form;

  // Use a layout effect, so that the guard ends in the same render that shows the form as saved. Otherwise, going back
  // right then would still be blocked.
  useLayoutEffect(() => {
    if (!hasChanges) return undefined;
    const forms = openForms.get(navigation) ?? new Set();
    openForms.set(navigation, forms.add(form));
    return () => {
      forms.delete(form);
      // Close the question if the changes were saved while it was open.
      withdrawQuestion.current?.();
    };
  }, [form, hasChanges, navigation]);

  function askBefore(leave: () => void) {
    // On Android, the Back button can be pressed twice before the question is shown. So close an earlier question.
    withdrawQuestion.current?.();
    const ask = question ?? {
      title: t('forms.leave.title'),
      body: t('forms.leave.body'),
      stay: t('forms.leave.stay'),
      leave: t('forms.leave.discard'),
    };
    withdrawQuestion.current = showClosableAlert(ask.title, ask.body, [
      { text: ask.stay, style: 'cancel' },
      {
        text: ask.leave,
        style: 'destructive',
        onPress: () => {
          release();
          onDiscard?.();
          leave();
        },
      },
    ]);
  }

  usePreventRemove(hasChanges, ({ data }) => {
    if (!isFirst()) return;
    // Dispatch the original action with its own source. Otherwise, this screen would be set as the source. Outer
    // navigators don't know it, so they would ignore the action.
    const leave = () => navigation.dispatch({ ...data.action, source: data.action.source });
    // Also leave without asking if the member has signed out.
    if (isReleased.current || !account.isCurrent()) queueMicrotask(leave);
    else askBefore(leave);
  });

  const interceptStep = useEffectEvent((proceed: () => void) => {
    // If another screen is open on top of the form, going back loses nothing.
    if (isReleased.current || !isFirst() || !navigation.isFocused()) return false;
    askBefore(proceed);
    return true;
  });
  useLayoutEffect(
    () => (hasChanges ? interceptHistorySteps((proceed) => interceptStep(proceed)) : undefined),
    [hasChanges],
  );

  return release;
}
