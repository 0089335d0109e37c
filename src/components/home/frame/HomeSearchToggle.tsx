import { StyleSheet } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Icon } from '@design/media/Icon';
import { HOME_CHROME_TRAILING_ICON_BUTTON, HOME_CHROME_TRAILING_ICON_SIZE } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GuidedTourTarget } from '@/components/tour/GuidedTourTarget';
import { useGuidedTourStore } from '@/stores/shell/useGuidedTourStore';

interface HomeSearchToggleProps {
  showSearch: boolean;
  onToggleSearch: () => void;
}

export function HomeSearchToggle({ showSearch, onToggleSearch }: HomeSearchToggleProps) {
  const { t } = useAppTranslation();
  const { rw } = useResponsive();

  function press() {
    onToggleSearch();
    useGuidedTourStore.getState().recordTargetPress('search');
  }

  return (
    <GuidedTourTarget target="search">
      <Touchable
        accessibilityLabel={t(showSearch ? 'home.hideSearch' : 'home.openSearch')}
        hitSlop={8}
        onPress={press}
        style={styles.button}
        testID="home-search-toggle"
      >
        <Icon
          name="search-outline"
          size={rw(...HOME_CHROME_TRAILING_ICON_SIZE)}
          color={showSearch ? 'v3Accent' : 'v3TextSecondary'}
        />
      </Touchable>
    </GuidedTourTarget>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: HOME_CHROME_TRAILING_ICON_BUTTON,
    height: HOME_CHROME_TRAILING_ICON_BUTTON,
  },
});
