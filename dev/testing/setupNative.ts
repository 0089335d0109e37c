jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));
