import { screen } from '@testing-library/react-native';
import { Platform, StyleSheet } from 'react-native';

import { measureApp, PHONE } from './phoneApp';
import { findLayoutFaults } from './phoneLayout';
import { readAloud } from './screenReader';

type Node = ReturnType<typeof screen.toJSON> | string;
type Drawn = Exclude<Node, string | null | unknown[]>;

/** Finds text outside of `<Text>`. It crashes the app on a phone, but the test renderer accepts it. */
function findLooseTexts(node: Node | Node[], parent = ''): string[] {
  if (Array.isArray(node)) return node.flatMap((each) => findLooseTexts(each, parent));
  if (typeof node === 'string') return parent === 'Text' ? [] : [`${parent}: ${node}`];
  return (node?.children ?? []).flatMap((child) => findLooseTexts(child, node?.type));
}

const listParts = ({ children }: Drawn, isWanted = (_part: Drawn) => true): Drawn[] =>
  (children ?? []).flatMap((child) =>
    typeof child !== 'string' && isWanted(child) ? [child, ...listParts(child, isWanted)] : [],
  );

/**
 * While the keyboard is open for a field, a phone's scroll view swallows the first tap, unless
 * `keyboardShouldPersistTaps` is set. Finds buttons with this problem.
 */
function findTapTakers(app: Drawn): string[] {
  const screens = listParts(app).filter(({ type }) => type === 'RNSScreen');
  return screens.flatMap((page) => {
    const parts = listParts(page, ({ type }) => type !== 'RNSScreen');
    if (!parts.some(({ type }) => type === 'TextInput')) return [];
    const takers = parts.filter(
      ({ type, props }) => type === 'RCTScrollView' && !props.keyboardShouldPersistTaps,
    );
    return takers.flatMap((taker) => {
      const button = listParts(taker).find(({ props }) => props.onClick);
      return button ? String(button.props.accessibilityLabel) : [];
    });
  });
}

/**
 * Finds fields that never grow on an iPhone. iOS reports a text's new height only after the field's own height has
 * changed, so a field that waits for this report keeps its height.
 */
const findStiffFields = (app: Drawn): string[] =>
  listParts(app)
    .filter(({ type, props }) => type === 'TextInput' && props.multiline && props.onContentSizeChange)
    .filter(({ props }) => StyleSheet.flatten(props.style).height !== undefined)
    .map(({ props }) => String(props.accessibilityLabel));

/** A finger that has moved 100 points to the right. */
const SWIPE = {
  touchHistory: {
    numberActiveTouches: 1,
    indexOfSingleActiveTouch: 0,
    mostRecentTimeStamp: 1,
    touchBank: [
      {
        touchActive: true,
        currentTimeStamp: 1,
        previousPageX: 100,
        currentPageX: 200,
        previousPageY: 300,
        currentPageY: 300,
      },
    ],
  },
};

/**
 * Finds views that handle a swipe to the right, although their screen lets it go back wherever it starts. From iOS 26
 * on, such views never get the swipe.
 */
function findLostSwipes({ type, props, children }: Drawn, goesBack = false): string[] {
  const isSwiped = props.gestureEnabled !== false && props.gestureResponseDistance?.end === -1;
  const isLost = type !== 'RCTModalHostView' && (goesBack || (type === 'RNSScreen' && isSwiped));
  const { onMoveShouldSetResponderCapture: onCapture, onMoveShouldSetResponder: onMove } = props;
  return [
    ...(isLost && (onCapture?.(SWIPE) || onMove?.(SWIPE)) ? [String(props.testID)] : []),
    ...(children ?? []).flatMap((child) => (typeof child === 'string' ? [] : findLostSwipes(child, isLost))),
  ];
}

export const listen = () => readAloud(screen.toJSON(), Platform.OS === 'android' ? 'android' : 'ios');

export async function findFaults(): Promise<string[]> {
  const layoutFaults = findLayoutFaults(await measureApp(), PHONE);
  const drawn = screen.toJSON();
  if (!drawn || Array.isArray(drawn)) return ['draws nothing'];
  return [
    ...layoutFaults,
    ...findLooseTexts(drawn).map((text) => `has a text outside of <Text>: ${text}`),
    ...findTapTakers(drawn).map((button) => `loses the first tap beside a field: ${button}`),
    ...findStiffFields(drawn).map((field) => `has a field that does not grow on an iPhone: ${field}`),
    ...findLostSwipes(drawn).map((view) => `has a swipe that goes back on an iPhone: ${view}`),
    ...listen().faults.map((fault) => `by ear: ${fault}`),
  ];
}
