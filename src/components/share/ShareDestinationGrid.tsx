/*
 * Lays out share destinations as a wrapping grid of round icon buttons. The parent supplies the
 * order and the busy state, and learns of a press through onSelect. The number of columns depends
 * on screen width, text size and how many destinations there are.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon, type IconName } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionColors, useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SHARE_DESTINATION_LABELS, type ShareDestinationId } from '@/domain/share/shareDestinations';

/**
 * The Record type demands an icon for every destination id, so a new id does not compile until it
 * is added here.
 */
const ICONS: Record<ShareDestinationId, IconName> = {
  instagram: 'logo-instagram',
  messages: 'chatbubble',
  whatsapp: 'logo-whatsapp',
  copy_link: 'link',
  facebook: 'logo-facebook',
  messenger: 'chatbubble-ellipses',
  snapchat: 'logo-snapchat',
  tiktok: 'logo-tiktok',
  x: 'logo-x',
  threads: 'logo-threads',
  telegram: 'paper-plane',
  reddit: 'logo-reddit',
  discord: 'logo-discord',
  linkedin: 'logo-linkedin',
  mail: 'mail',
  copy_caption: 'copy-outline',
  native: 'ellipsis-horizontal',
  save_image: 'download-outline',
  instagram_story: 'add-circle-outline',
};

interface ShareDestinationGridProps {
  destinations: readonly ShareDestinationId[];
  /**
   * Only swaps the icon of this destination for a spinner. Presses are blocked by disabled, which
   * applies to the whole grid.
   */
  busyDestination: ShareDestinationId | null;
  disabled: boolean;
  onSelect: (destination: ShareDestinationId) => void;
}

export function ShareDestinationGrid({
  destinations,
  busyDestination,
  disabled,
  onSelect,
}: ShareDestinationGridProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const colors = useEditionColors();
  const { isCompact, fontScale } = useResponsive();
  // Use fewer columns on narrow screens, where longer names would touch, and with large text, where they would break.
  const gridColumns = Math.max(2, Math.round((isCompact ? 4 : 5) / Math.max(1, fontScale)));
  // A short list fills one row: 3 destinations at font scale 1 take a third of the width each.
  // Longer lists use gridColumns, which is 5 on a regular screen and 4 on a compact one at that
  // scale. At scale 1.5, a regular screen gets round(5 / 1.5) = 3, and the short-list limit falls
  // to 3.
  const columns = destinations.length <= 5 / fontScale ? destinations.length : gridColumns;

  return (
    <View style={styles.grid}>
      {destinations.map((id) => {
        // Used both as visible text and as the accessible name, so the button keeps its name while
        // the spinner, which is hidden from screen readers, replaces the icon.
        const label = t(`eventShareSheet.actions.${SHARE_DESTINATION_LABELS[id]}`);
        return (
          <Touchable
            key={id}
            accessibilityLabel={label}
            disabled={disabled}
            onPress={() => onSelect(id)}
            style={[styles.destination, { width: `${100 / columns}%` }]}
            testID={`share-${id}`}
          >
            <View style={styles.disc}>
              {busyDestination === id ? (
                <ActivityIndicator aria-hidden color={colors.v3Accent} />
              ) : (
                <Icon name={ICONS[id]} size={23} color="v3Accent" />
              )}
            </View>
            <Text variant="tabLabel" color="v3TextSecondary" numberOfLines={2} style={styles.label}>
              {label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const sheet = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12, marginTop: 4 },
  destination: { alignItems: 'center', gap: 6, borderRadius: 12 },
  disc: {
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Control,
  },
  label: { textAlign: 'center' },
});
