import { render } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';

import { Announcement } from './Announcement';
import { LiveText } from './LiveRegion';

const sayings = () =>
  jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mock.calls.map(([text]) => text);

beforeEach(() => jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear());

it('has an iPhone say what changed, and not what a screen opened with', () => {
  const { rerender } = render(<LiveText isStanding>December 2026</LiveText>);
  expect(sayings()).toEqual([]);
  rerender(<LiveText isStanding>January 2027</LiveText>);
  expect(sayings()).toEqual(['January 2027']);
});

it('leaves an Android phone to its live regions, unless the text is not shown', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { getByText } = render(<LiveText role="alert">Not sent</LiveText>);
  expect(sayings()).toEqual([]);
  expect(getByText('Not sent')).toHaveProp('accessibilityLiveRegion', 'polite');
  render(<Announcement id="1" text="Ana: On my way" />);
  expect(sayings()).toEqual(['Ana: On my way']);
});
