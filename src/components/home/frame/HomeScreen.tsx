import { Screen } from '@design/layout/Screen';
import { APP_DISPLAY_NAME } from '@i18n/copy/brand';

export function HomeScreen() {
  return (
    <Screen title={APP_DISPLAY_NAME} testID="home-screen">
      {null}
    </Screen>
  );
}
