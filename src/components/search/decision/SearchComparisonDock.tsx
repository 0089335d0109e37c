import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

export function SearchComparisonDock({ count, onShow }: { count: number; onShow: () => void }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.dock, { paddingBottom: Math.max(insets.bottom, 10) }]}>
      <Text variant="supporting" color="v3TextSecondary" numberOfLines={2} style={styles.text}>
        {t('sceneSearch.compare.dockCount', { count })}
      </Text>
      <OvActionButton label={t('sceneSearch.compare.title')} onPress={onShow} />
    </View>
  );
}

const sheet = StyleSheet.create({
  dock: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 10,
    paddingHorizontal: Spacing.screenPadding,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.divider,
    backgroundColor: Colors.v3Panel,
  },
  text: { flex: 1 },
});
