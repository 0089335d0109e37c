import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { Touchable } from '@design/buttons/Touchable';
import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { MOBILE_MIN_TOUCH_TARGET, Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useHomeFilter } from '@/hooks/home/homeFilterContext';

export function ActiveSearchBar({ onOpen }: { onOpen: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { searchQuery, clearSearch } = useHomeFilter();
  const query = searchQuery.trim();
  if (!query) return null;

  return (
    <View style={styles.bar} testID="home-active-search">
      <Touchable
        accessibilityLabel={t('home.searchOverlay.shownFor', { query })}
        onPress={onOpen}
        style={styles.query}
        testID="home-active-search-open"
      >
        <Icon name="search" size={18} color="v3Accent" />
        <Text variant="navigation" numberOfLines={1} style={styles.text}>
          {query}
        </Text>
      </Touchable>
      <IconButton
        icon="close"
        variant="plain"
        color="v3TextSecondary"
        accessibilityLabel={t('home.clearSearch')}
        onPress={clearSearch}
        testID="home-active-search-clear"
      />
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: Spacing.screenPadding,
    marginBottom: 8,
    borderRadius: MOBILE_MIN_TOUCH_TARGET / 2,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  query: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: MOBILE_MIN_TOUCH_TARGET,
    paddingLeft: 16,
  },
  text: { flex: 1 },
});
