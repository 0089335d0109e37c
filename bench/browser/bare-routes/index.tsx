import { Text } from 'react-native';

export default function BareRoute() {
  return <Text testID="first-text">Hello</Text>;
}
