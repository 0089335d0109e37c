import { useNavigation } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { useCallback, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { captureAccount } from '@/core/session/account';
import { holdHistorySteps } from '@/platform/app/browserHistory';
import { askRevocably } from '@/platform/feedback/alertQueue';

/** The forms with changes, by their screen. The first of them asks for all. */
const openForms = new WeakMap<object, Set<symbol>>();

type LeaveOptions = {
  question?: { title: string; body: string; stay: string; leave: string };
  /** For changes that the app would keep. */
  onDiscard?: () => void;
};

/**
 * Asks before the screen is left with changes that would be lost, whichever way it is left.
 * Answers a function to call before the app itself leaves the screen, once the changes are saved.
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

  // Ends as the form is drawn as saved: a moment later, a step back would still be held and then lost.
  useLayoutEffect(() => {
    if (!hasChanges) return undefined;
    const forms = openForms.get(navigation) ?? new Set();
    openForms.set(navigation, forms.add(form));
    return () => {
      forms.delete(form);
      // Saved while it was asked.
      withdrawQuestion.current?.();
    };
  }, [form, hasChanges, navigation]);

  function askBefore(leave: () => void) {
    // Android's Back can come twice before the question is drawn.
    withdrawQuestion.current?.();
    const ask = question ?? {
      title: t('forms.leave.title'),
      body: t('forms.leave.body'),
      stay: t('forms.leave.stay'),
      leave: t('forms.leave.discard'),
    };
    withdrawQuestion.current = askRevocably(ask.title, ask.body, [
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
    // As it came. The screen would name itself as its source, which no outer navigator knows, and stay.
    const leave = () => navigation.dispatch({ ...data.action, source: data.action.source });
    // Nor may a form keep someone on its screen who has signed out.
    if (isReleased.current || !account.isCurrent()) queueMicrotask(leave);
    else askBefore(leave);
  });

  const holdStep = useEffectEvent((goOn: () => void) => {
    // A screen that lies over the form can be left without losing anything.
    if (isReleased.current || !isFirst() || !navigation.isFocused()) return false;
    askBefore(goOn);
    return true;
  });
  useLayoutEffect(() => (hasChanges ? holdHistorySteps((goOn) => holdStep(goOn)) : undefined), [hasChanges]);

  return release;
}
