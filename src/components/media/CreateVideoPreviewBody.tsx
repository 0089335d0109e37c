import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { LazyVideo } from './LazyVideo';

interface CreateVideoPreviewBodyProps {
  uri: string;
  variant?: 'card' | 'fullscreen';
}

export function CreateVideoPreviewBody({ uri, variant = 'card' }: CreateVideoPreviewBodyProps) {
  const styles = useEditionStyles(sheet);
  const [failedUri, setFailedUri] = useState<string>();
  // The cover's still picture is behind this.
  if (failedUri === uri) return null;
  return (
    <LazyVideo
      uri={uri}
      showControls={variant !== 'fullscreen'}
      onFailed={() => setFailedUri(uri)}
      style={styles[variant]}
    />
  );
}

const sheet = StyleSheet.create({
  card: {
    width: '100%',
    height: 220,
    overflow: 'hidden',
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.v3PanelBorder,
  },
  fullscreen: { position: 'absolute', width: '100%', height: '100%', backgroundColor: 'black' },
});
