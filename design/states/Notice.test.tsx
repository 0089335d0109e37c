import { render } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { Notice } from './Notice';

it('an iPhone announces a notice when it appears, and again only when its text changes', () => {
  const { rerender } = render(<Notice message="No connection." />);
  rerender(<Notice message="No connection." tone="error" />);
  rerender(<Notice title="Saved" message="Your list is public." />);

  const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mock.calls;
  expect(said.map(([text]) => text)).toEqual(['No connection.', 'Saved. Your list is public.']);
});
