import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { fillIn } from '@dev/testing/keyboard';

import { CompleteProfileScreen } from './CompleteProfileScreen';

it('suggests a username for the name, but keeps one that a phone fills in just before the name', () => {
  renderRouter({ index: CompleteProfileScreen });
  fillIn({ 'Display name': 'Maria Gomez' });
  expect(screen.getByLabelText('Username')).toHaveDisplayValue('maria_gomez');

  fillIn({ Username: 'marigold', 'Display name': 'Maria Gomez Ruiz' });
  expect(screen.getByLabelText('Username')).toHaveDisplayValue('marigold');
});
