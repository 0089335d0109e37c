import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { buildMapboxGlobeHtml } from '@/domain/globe/page/globePageHtml';
import { MAP_HTML_BUILD_VERSION } from '@/domain/map/page/pageHtml';
import { useOneReload } from '@/hooks/map/useOneReload';
import type { InlinePageHandle } from '@/platform/media/inlinePageTypes';

const READY_TIMEOUT_MS = 18_000;

export function useGlobePage(locale: string, onUnavailable: (() => void) | undefined) {
  const page = useRef<InlinePageHandle>(null);
  const [remounts, setRemounts] = useState(0);
  const [readyKey, setReadyKey] = useState<string | null>(null);
  const html = useMemo(() => buildMapboxGlobeHtml({ locale }), [locale]);

  const key = `globe-map-${MAP_HTML_BUILD_VERSION}-mapbox-${remounts}-${locale}`;
  if (readyKey !== null && readyKey !== key) setReadyKey(null);
  const isReady = readyKey === key;

  const mayReload = useOneReload();
  const recover = useCallback(() => {
    if (mayReload()) setRemounts((count) => count + 1);
    else onUnavailable?.();
  }, [mayReload, onUnavailable]);

  const awaitedKey = isReady ? null : key;
  useEffect(() => {
    if (!awaitedKey) return undefined;
    const timer = setTimeout(recover, READY_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [awaitedKey, recover]);

  return { page, key, html, isReady, recover, markReady: () => setReadyKey(key) };
}
