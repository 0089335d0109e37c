import { render } from '@testing-library/react-native';
import { AccessibilityInfo, Platform } from 'react-native';

import { Announcement } from './Announcement';
import { LiveText } from './LiveRegion';

const sayings = () =>
  jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mock.calls.map(([text]) => text);

beforeEach(() => jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear());

it('announces changes on an iPhone, but not the text that a screen opens with', () => {
  const { rerender } = render(<LiveText onlyChanges>December 2026</LiveText>);
  expect(sayings()).toEqual([]);
  rerender(<LiveText onlyChanges>January 2027</LiveText>);
  expect(sayings()).toEqual(['January 2027']);
});

it("on Android, announces only texts that aren't visible, because live regions announce the visible ones", () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { getByText } = render(<LiveText role="alert">Not sent</LiveText>);
  expect(sayings()).toEqual([]);
  expect(getByText('Not sent')).toHaveProp('accessibilityLiveRegion', 'polite');
  render(<Announcement id="1" text="Ana: On my way" />);
  expect(sayings()).toEqual(['Ana: On my way']);
});
