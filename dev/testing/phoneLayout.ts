import type { Component } from 'react';
import { PixelRatio, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { ReactTestRendererJSON } from 'react-test-renderer';
import { type Edge, loadYoga, type Node as YogaNode, type Yoga } from 'yoga-layout/load';

type Style = ViewStyle & TextStyle;
type Element = ReactTestRendererJSON;
type Tree = Element | string | null;
type Size = { width: number; height: number };

/** An element with its position in the window (`x`, `y`) and in its parent (`left`, `top`). */
export type Box = Size &
  Record<'x' | 'y' | 'left' | 'top', number> & { element: Element; style: Style; children: Box[] };

/** The positions of the scroll views that have scrolled. */
export const scrollOffsets = new WeakMap<Component, { x: number; y: number }>();

const flatten = (style: unknown): Style => StyleSheet.flatten(style as Style) ?? {};
const isElement = (node: Tree): node is Element => node !== null && typeof node !== 'string';

/** `scale` is the system's font scale, or 1 if the text ignores it. */
type Run = { text: string; style: Style; scale: number };

function readRuns(element: Element, inherited: Style = {}): Run[] {
  const style = { ...inherited, ...flatten(element.props.style) };
  const scale = element.props.allowFontScaling === false ? 1 : PixelRatio.getFontScale();
  if (element.type === 'TextInput') {
    const { value, placeholder } = element.props;
    return [{ text: String(value || placeholder || ' '), style, scale }];
  }
  return (element.children ?? []).flatMap((child) =>
    typeof child === 'string' ? [{ text: child, style, scale }] : readRuns(child, style),
  );
}
const readText = (element: Element) => readRuns(element).reduce((text, run) => text + run.text, '');

/** The approximate width of a character on most phones, as a share of the font size. */
function measureGlyph(glyph: string): number {
  if (/[\p{M}\u200d]/u.test(glyph)) return 0;
  if (/[iljtfrI.,:;'’!|()\s]/.test(glyph)) return 0.28;
  if (/[A-Z\dwm&%+]/.test(glyph)) return 0.68;
  return /[\p{L}\p{P}]/u.test(glyph) ? 0.53 : 1;
}

function measureText(runs: Run[], room: number, maxLines = Infinity): Size & { longestWord: number } {
  let [line, widest, lines, lineHeight, longestWord] = [0, 0, 1, 0, 0];
  for (const { text, style, scale } of runs) {
    const { fontSize = 14, letterSpacing = 0 } = style;
    lineHeight = Math.max(lineHeight, (style.lineHeight ?? fontSize * 1.2) * scale);
    const shown = style.textTransform === 'uppercase' ? text.toUpperCase() : text;
    for (const word of shown.split(/(\s+)/)) {
      const width = Array.from(word).reduce(
        (sum, glyph) => sum + (measureGlyph(glyph) * fontSize + letterSpacing) * scale,
        0,
      );
      const isSpace = word.trim() === '';
      if (!isSpace) longestWord = Math.max(longestWord, width);
      if (word.includes('\n') || (!isSpace && line > 0 && line + width > room)) {
        lines += 1;
        line = 0;
      }
      line += width;
      widest = Math.max(widest, line);
    }
  }
  // A text that is cut off with dots fills its line.
  const width = lines > maxLines ? room : Math.min(widest, room);
  return { width: Math.ceil(width), height: lineHeight * Math.min(lines, maxLines), longestWord };
}

const WORDS: Record<string, [setter: string, constant: string]> = {
  alignContent: ['setAlignContent', 'ALIGN'],
  alignItems: ['setAlignItems', 'ALIGN'],
  alignSelf: ['setAlignSelf', 'ALIGN'],
  display: ['setDisplay', 'DISPLAY'],
  flexDirection: ['setFlexDirection', 'FLEX_DIRECTION'],
  flexWrap: ['setFlexWrap', 'WRAP'],
  justifyContent: ['setJustifyContent', 'JUSTIFY'],
  overflow: ['setOverflow', 'OVERFLOW'],
  position: ['setPositionType', 'POSITION_TYPE'],
};
const NUMBERS = /^(flex(Grow|Shrink|Basis)?|(min|max)?(Width|Height)|width|height|aspectRatio)$/;
const POSITIONS = /^(top|left|right|bottom|start|end|inset)$/;
const EDGES =
  /^(margin|padding|border(?=.*Width))(Top|Left|Right|Bottom|Start|End|Horizontal|Vertical)?(?:Width)?$/;
const GAPS = /^(?:(row|column)G|g)ap$/;

const capitalize = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

function applyStyle(yoga: Yoga, node: YogaNode, style: Style): void {
  const call = (setter: string, ...values: unknown[]) =>
    Reflect.apply(Reflect.get(node, setter), node, values);
  const constant = (kind: string, word = 'all'): Edge => Reflect.get(yoga, `${kind}_${word.toUpperCase()}`);

  for (const [name, value] of Object.entries(style)) {
    if (value === undefined || value === null) continue;
    const [, box, side] = EDGES.exec(name) ?? [];
    const word = WORDS[name];
    if (word)
      call(word[0], constant(word[1], String(value).replace('nowrap', 'no-wrap').replaceAll('-', '_')));
    else if (NUMBERS.test(name)) call(`set${capitalize(name)}`, value);
    else if (GAPS.test(name)) call('setGap', constant('GUTTER', GAPS.exec(name)?.[1]), value);
    else if (POSITIONS.test(name)) call('setPosition', constant('EDGE', name.replace('inset', 'all')), value);
    else if (box) call(`set${capitalize(box)}`, constant('EDGE', side), value);
  }
}

/** The element's style, including styles that React Native adds itself. The test renderer doesn't add them. */
function readStyle(element: Element, parent?: Element): Style {
  const own = flatten(element.props.style);
  const scroller = element.type === 'RCTScrollView' ? element : parent;
  const isRow = scroller?.props.horizontal === true;
  const direction = isRow ? ({ flexDirection: 'row' } as const) : undefined;
  if (element.type === 'RCTScrollView')
    return { flexGrow: 1, flexShrink: 1, overflow: 'scroll', ...direction, ...own };
  if (element.type === 'RCTRefreshControl') return { position: 'absolute' };
  if (parent?.type === 'RCTScrollView')
    return { ...direction, ...flatten(parent.props.contentContainerStyle) };
  return element.type === 'ActivityIndicator' ? { minWidth: 20, minHeight: 20, ...own } : own;
}

let yoga: Yoga;
beforeAll(async () => {
  yoga = await loadYoga();
});

/** Returns the app's box, followed by one for each modal, because a modal has its own window. */
export function layOut(tree: Tree | Tree[], window: Size): Box[] {
  const config = yoga.Config.create();
  config.setErrata(yoga.ERRATA_ALL);
  const modals: Element[] = [];

  function build(
    element: Element,
    parent?: Element,
  ): { node: YogaNode; place: (x: number, y: number) => Box } {
    const node = yoga.Node.create(config);
    const style = readStyle(element, parent);
    applyStyle(yoga, node, style);
    const isText = element.type === 'Text' || element.type === 'TextInput';
    if (isText) {
      const runs = readRuns(element);
      const maxLines = element.type === 'Text' || element.props.multiline ? element.props.numberOfLines : 1;
      node.setMeasureFunc((room, mode) =>
        measureText(runs, mode === yoga.MEASURE_MODE_UNDEFINED ? Infinity : room, maxLines || undefined),
      );
    }
    const isLeaf = isText || element.type.startsWith('RNSVG');
    const inside = isLeaf ? [] : (element.children ?? []).filter(isElement);
    modals.push(...inside.filter(({ type }) => type === 'RCTModalHostView'));
    const children = inside
      .filter(({ type }) => type !== 'RCTModalHostView')
      .map((child) => build(child, element));
    children.forEach((child, index) => node.insertChild(child.node, index));

    const place = (x: number, y: number): Box => {
      const { left, top, width, height } = node.getComputedLayout();
      const { component, contentOffset } = element.props;
      const scrolled = { x: 0, y: 0, ...contentOffset, ...scrollOffsets.get(component) };
      const box = { element, style, x: x + left, y: y + top, left, top, width, height };
      return {
        ...box,
        children: children.map((child) => child.place(box.x - scrolled.x, box.y - scrolled.y)),
      };
    };
    return { node, place };
  }

  function fillWindow(children: Tree[]): Box {
    const root = build({ type: 'Window', props: { style: window }, children: children.filter(isElement) });
    root.node.calculateLayout(window.width, window.height);
    const box = root.place(0, 0);
    root.node.freeRecursive();
    return box;
  }
  const boxes = [fillWindow([tree].flat())];
  for (const modal of modals) boxes.push(fillWindow(modal.children ?? []));
  return boxes;
}

/** Finds the topmost element with this type or test id. */
export function findBox(boxes: Box[], name: string): Box {
  const list = (box: Box): Box[] => [box, ...box.children.flatMap(list)];
  const found = boxes
    .flatMap(list)
    .findLast(({ element }) => [element.type, element.props.testID].includes(name));
  if (!found) throw new Error(`There is no ${name}.`);
  return found;
}

const PICTURES = /^(Image|RNCWebView|RTCVideoView|ViewManagerAdapter_Expo(Image|Video|Camera).*)$/;
const MIN_TARGET = 24;

export function findLayoutFaults(boxes: Box[], window: Size): string[] {
  const faults: string[] = [];

  function visit(
    box: Box,
    area: { left: number; top: number; right: number; bottom: number },
    inside = '',
  ): void {
    const { element, style, x, y, width, height } = box;
    const { type, props } = element;
    if (style.display === 'none' || (type === 'RNSScreen' && props['aria-hidden'])) return;

    const isText = type === 'Text' || type === 'TextInput';
    const text = isText ? readText(element).trim() : '';
    const isTarget = props.onClick !== undefined;
    const path = props.testID ?? inside;
    const tell = (fault: string) =>
      faults.push(
        `${path} > ${type} ${text.slice(0, 40)} (${[x, y, width, height].map(Math.round).join()}) ${fault}`,
      );

    if (isTarget || text || PICTURES.test(type)) {
      const isBeside =
        x >= area.right || x + width <= area.left || y >= area.bottom || y + height <= area.top;
      if (width < 1 || height < 1) tell('has no size');
      else if (isBeside) tell('is out of sight');
      else if (isTarget && !props.hitSlop && Math.min(width, height) < MIN_TARGET)
        tell('is too small to touch');
      else if (type === 'Text' && measureText(readRuns(element), Infinity).longestWord > width * 1.2)
        tell('breaks a word');
    }

    const isScrolled = type === 'RCTScrollView';
    const shown = { left: x, top: y, right: x + width, bottom: y + height };
    if (isScrolled && props.horizontal) Object.assign(shown, { left: -Infinity, right: Infinity });
    else if (isScrolled) Object.assign(shown, { top: -Infinity, bottom: Infinity });
    const clips = isScrolled || style.overflow === 'hidden';
    for (const child of box.children) visit(child, clips ? shown : area, path);
  }

  const area = { left: 0, top: 0, right: window.width, bottom: window.height };
  for (const box of boxes) visit(box, area);
  return faults;
}
