import { useImperativeHandle, useMemo, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import type { InlinePageProps } from './inlinePageTypes';

const MAPBOX_WEBVIEW_PROPS = {
  cacheEnabled: true,
  cacheMode: 'LOAD_DEFAULT',
  domStorageEnabled: true,
  javaScriptEnabled: true,
} as const;

// The web view opens any origin outside this list in another app. So allow all origins here, and let `isRequestAllowed`
// decide.
const EVERY_ORIGIN = ['*'];

export function InlinePage({
  ref,
  html,
  baseUrl,
  isRequestAllowed,
  onMessage,
  onLoadError,
  onProcessGone,
  hasPlayer = false,
  testID,
}: InlinePageProps) {
  const webView = useRef<WebView>(null);
  const source = useMemo(() => ({ html, baseUrl }), [html, baseUrl]);

  useImperativeHandle(
    ref,
    () => ({
      call(name, json) {
        const target = `window[${JSON.stringify(name)}]`;
        webView.current?.injectJavaScript(
          `${target} && ${target}(JSON.parse(${JSON.stringify(json)})); true;`,
        );
      },
    }),
    [],
  );

  return (
    <WebView
      {...MAPBOX_WEBVIEW_PROPS}
      ref={webView}
      source={source}
      originWhitelist={EVERY_ORIGIN}
      setSupportMultipleWindows={false}
      scrollEnabled={false}
      bounces={false}
      // By default, Android enlarges the page's texts with the system's font scale. They would then outgrow the shapes
      // around them.
      textZoom={100}
      allowsInlineMediaPlayback={hasPlayer}
      mediaPlaybackRequiresUserAction={!hasPlayer}
      onShouldStartLoadWithRequest={({ url }) => isRequestAllowed(url)}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onError={onLoadError}
      onHttpError={onLoadError}
      onRenderProcessGone={onProcessGone}
      onContentProcessDidTerminate={onProcessGone}
      style={styles.page}
      testID={testID}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'transparent' },
});
