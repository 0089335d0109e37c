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

it('announces a search once, not each time when its list loads more', () => {
  const { rerender } = render(<Announcement id="Tonight" text={undefined} />);
  rerender(<Announcement id="Tonight" text="8 events so far" />);
  rerender(<Announcement id="Tonight" text="16 events" />);
  rerender(<Announcement id="Music" text="16 events" />);
  expect(sayings()).toEqual(['8 events so far', '16 events']);
});
