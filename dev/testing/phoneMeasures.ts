import { act, screen } from '@testing-library/react-native';
import { cloneElement, type Component, isValidElement } from 'react';
import { Dimensions, Platform, ScrollView, type ScrollViewProps, View } from 'react-native';

import { clamp } from '@/core/values/numbers';

import { type Box, layOut, scrollOffsets } from './phoneLayout';

type Point = { x: number; y: number };
type Rectangle = [x: number, y: number, width: number, height: number];
/** `path` has the box and its parents. `shift` is the current distance of views that slide in from their place. */
type Place = { box: Box; path: Box[]; shift: Point };

let places = new Map<unknown, Place>();
/** The layout on screen. A phone reports a new layout before it shows it. */
let shown = places;
let isReporting = false;
const reported = new WeakMap<object, string>();

export const layOutScreen = (): Box[] => layOut(screen.toJSON(), Dimensions.get('window'));

function readShift({ transform }: Box['style'], axis: 'translateX' | 'translateY'): number {
  const moves: object[] = Array.isArray(transform) ? transform : [];
  return moves.reduce((sum, move) => sum + Number(Reflect.get(move, axis) ?? 0), 0);
}

function* listPlaces(boxes: Box[], around: Pick<Place, 'path' | 'shift'>): Generator<[unknown, Place]> {
  for (const box of boxes) {
    const x = around.shift.x + readShift(box.style, 'translateX');
    const y = around.shift.y + readShift(box.style, 'translateY');
    const place = { box, path: [...around.path, box], shift: { x, y } };
    yield [box.element.props.component, place];
    yield* listPlaces(box.children, place);
  }
}
const indexPlaces = (boxes: Box[]) => new Map(listPlaces(boxes, { path: [], shift: { x: 0, y: 0 } }));

/** A phone lays out each render immediately, so it always measures the newest one. */
function find(view: Component): Place | undefined {
  if (!isReporting && !screen.isDetached) places = indexPlaces(layOutScreen());
  return places.get(view);
}

Object.assign(View.prototype, {
  measure(this: Component, tell: (...place: [...Rectangle, pageX: number, pageY: number]) => void) {
    const { box, shift } = find(this) ?? {};
    if (box && shift) tell(box.left, box.top, box.width, box.height, box.x + shift.x, box.y + shift.y);
    else tell(0, 0, 0, 0, 0, 0);
  },
  measureInWindow(this: Component, tell: (...place: Rectangle) => void) {
    const { box, shift } = find(this) ?? {};
    if (box && shift) tell(box.x + shift.x, box.y + shift.y, box.width, box.height);
    else tell(0, 0, 0, 0);
  },
  /** Fails if the view isn't inside the other one. A browser measures such views too. */
  measureLayout(this: Component, other: Component, tell: (...place: Rectangle) => void, fail?: () => void) {
    const { box, path } = find(this) ?? {};
    const outer = path?.find(({ element }) => element.props.component === other);
    if (box && outer) tell(box.x - outer.x, box.y - outer.y, box.width, box.height);
    else fail?.();
  },
});

Object.assign(ScrollView.prototype, {
  scrollTo(this: Component<ScrollViewProps>, { x = 0, y = 0 }: Partial<Point>) {
    // If a new layout waits for the next frame, Android runs this command before it shows the layout.
    const isEarly = isReporting && Platform.OS === 'android';
    const box = (isEarly ? shown.get(this) : find(this))?.box;
    const content = box?.children.at(-1);
    if (!box || !content) return;
    const contentOffset = {
      x: clamp(x, 0, Math.max(0, content.width - box.width)),
      y: clamp(y, 0, Math.max(0, content.height - box.height)),
    };
    scrollOffsets.set(this, contentOffset);
    const nativeEvent = { contentOffset, contentSize: content, layoutMeasurement: box };
    setTimeout(() => act(() => Reflect.apply(this.props.onScroll ?? Object, null, [{ nativeEvent }])));
  },
});

// Lets the functions above find a component's box.
for (const { prototype } of [View, ScrollView]) {
  const { render } = prototype;
  prototype.render = function renderWithComponent(this: Component) {
    const element = render.call(this);
    return isValidElement<{ component?: Component }>(element)
      ? cloneElement(element, { component: this })
      : element;
  };
}

function report(box: Box, parent?: Box) {
  const { left: x, top: y, width, height, element } = box;
  const { component, onLayout } = element.props;
  const layout = JSON.stringify([x, y, width, height]);
  if (!component || reported.get(component) !== layout) {
    if (component) reported.set(component, layout);
    onLayout?.({ nativeEvent: { layout: { x, y, width, height } }, persist: () => undefined });
    if (parent?.element.type === 'RCTScrollView' && box === parent.children.at(-1))
      parent.element.props.onContentSizeChange?.(width, height);
  }
  for (const child of box.children) report(child, box);
}

/** Tells the components whose layout has changed. Some components render only after that. */
export function reportLayout(): void {
  const boxes = layOutScreen();
  places = indexPlaces(boxes);
  isReporting = true;
  act(() => boxes.forEach((box) => report(box)));
  isReporting = false;
  shown = places;
}
