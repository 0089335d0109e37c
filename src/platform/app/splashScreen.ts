import * as SplashScreen from 'expo-splash-screen';

export const splashScreen = {
  hold: () => SplashScreen.preventAutoHideAsync(),
  hide: () => SplashScreen.hideAsync(),
  hideAtOnce: () => SplashScreen.hide(),
};
