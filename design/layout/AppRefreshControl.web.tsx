import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { IconButton } from '../buttons/IconButton';
import type { AppRefreshControlProps } from './AppRefreshControl';

const PULL_DISTANCE = 40;
const OFFER_MS = 3000;

/** Pass `frame` as the ref of a view whose first child is the list. */
function usePullAtTop() {
  const frame = useRef<View>(null);
  const [isPulled, setIsPulled] = useState(false);

  useEffect(() => {
    const node: unknown = frame.current;
    const list = node instanceof HTMLElement ? node.firstElementChild : null;
    if (!(list instanceof HTMLElement)) return undefined;
    const listening = new AbortController();
    const options = { passive: true, signal: listening.signal };
    const touchY = (event: TouchEvent) => event.touches[0]?.clientY ?? 0;
    const pull = (isDownward: boolean) => isDownward && list.scrollTop <= 0 && setIsPulled(true);
    let startY = 0;

    list.addEventListener('wheel', (event) => pull(-event.deltaY > Math.abs(event.deltaX)), options);
    list.addEventListener('touchstart', (event) => (startY = touchY(event)), options);
    list.addEventListener('touchmove', (event) => pull(touchY(event) - startY > PULL_DISTANCE), options);
    list.addEventListener('scroll', () => list.scrollTop > 0 && setIsPulled(false), options);
    return () => listening.abort();
  }, []);

  useEffect(() => {
    if (!isPulled) return undefined;
    const timer = setTimeout(() => setIsPulled(false), OFFER_MS);
    return () => clearTimeout(timer);
  }, [isPulled]);

  return { frame, isPulled, release: () => setIsPulled(false) };
}

export function AppRefreshControl({
  refreshing,
  onRefresh,
  children,
  testID = 'refresh-control',
}: AppRefreshControlProps) {
  const { t } = useAppTranslation();
  const { frame, isPulled, release } = usePullAtTop();
  const [isFocused, setIsFocused] = useState(false);

  function refresh() {
    release();
    setIsFocused(false);
    onRefresh();
  }

  return (
    <View ref={frame} style={styles.frame}>
      {children}
      <IconButton
        icon="refresh"
        accessibilityLabel={t('common.refresh')}
        busy={refreshing}
        onPress={refresh}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[styles.button, !(refreshing || isPulled || isFocused) && styles.tucked]}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  button: { position: 'absolute', top: 8, alignSelf: 'center', boxShadow: '0 4px 14px rgba(0, 0, 0, 0.22)' },
  tucked: { top: -80 },
});
