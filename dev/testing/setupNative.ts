import type * as ReactNative from 'react-native';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));

jest.mock('react-native/Libraries/Modal/Modal', () => ({
  get default() {
    return jest.requireActual<typeof import('./iosModal')>('./iosModal').IosModal;
  },
}));

// React Native loads each of these when it is first used. Load them now, because compiling them inside a test might
// exceed that test's time limit on a slow machine.
const LOADED_AHEAD = [
  'Modal',
  'ScrollView',
  'Pressable',
  'KeyboardAvoidingView',
  'TextInput',
  'FlatList',
] as const;
const reactNative = jest.requireActual<typeof ReactNative>('react-native');
for (const name of LOADED_AHEAD) Reflect.get(reactNative, name);
Reflect.get(reactNative.Animated, 'View');
