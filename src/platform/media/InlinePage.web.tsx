import { type CSSProperties, useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import type { InlinePageProps } from './inlinePageTypes';

const FRAME_STYLE: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  border: 0,
};

/**
 * Runs the page in a sandbox, so that it can't open a window or navigate the app. A page without a player also has its
 * own origin, so it can't read the app's storage. That origin has no name, so the app checks which frame sent each
 * message.
 */
export function InlinePage({ ref, html, title, onMessage, hasPlayer = false, testID }: InlinePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useImperativeHandle(
    ref,
    () => ({ call: (name, json) => frame.current?.contentWindow?.postMessage({ name, json }, '*') }),
    [],
  );

  const receive = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (!source || source !== frame.current?.contentWindow || typeof data !== 'string') return;
    if (data !== 'Escape') onMessage(data);
    else
      for (const step of ['keydown', 'keyup']) window.dispatchEvent(new KeyboardEvent(step, { key: data }));
  });

  useEffect(() => {
    const listener = (event: MessageEvent<unknown>) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  return (
    <iframe
      ref={frame}
      title={title}
      srcDoc={html}
      sandbox={hasPlayer ? 'allow-scripts allow-same-origin' : 'allow-scripts'}
      allow={hasPlayer ? 'autoplay; encrypted-media' : undefined}
      // The app's controls cover those of the player, so the tab key skips the player.
      tabIndex={hasPlayer ? -1 : undefined}
      style={FRAME_STYLE}
      data-testid={testID}
    />
  );
}
