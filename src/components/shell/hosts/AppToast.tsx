import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OnTopOverlay } from '@design/overlays/overlayTurns';
import { LiveRegion } from '@design/states/LiveRegion';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';

import { useAppToast } from '@/hooks/shell/useAppToast';

/** The height of the button or tab bar at the bottom of most screens. */
const BAR_HEIGHT = 80;

export function AppToast() {
  const styles = useEditionStyles(sheet);
  const insets = useSafeAreaInsets();
  const { message } = useAppToast();
  if (!message) return null;

  return (
    <OnTopOverlay>
      <View style={[styles.place, { bottom: insets.bottom + BAR_HEIGHT + 8 }]}>
        <LiveRegion says={[message]} role="alert" style={styles.bubble} testID="app-toast">
          <Text variant="body" style={styles.message}>
            {message}
          </Text>
        </LiveRegion>
      </View>
    </OnTopOverlay>
  );
}

const sheet = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, alignItems: 'center', pointerEvents: 'none' },
  bubble: {
    paddingVertical: 12,
    paddingHorizontal: 18,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.divider,
    backgroundColor: Colors.bgSurfaceRaised,
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.3)',
  },
  message: { fontWeight: '600', textAlign: 'center' },
});
