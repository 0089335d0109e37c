import { StyleSheet, type ViewStyle } from 'react-native';

export interface HostNode {
  type: string;
  props: Record<string, unknown>;
  children: (HostNode | string)[] | null;
}

type System = 'ios' | 'android';

interface Item {
  role: string;
  label: string;
  text: string;
  states: string[];
  isControl: boolean;
  /** Screen readers focus this view together with everything inside it. */
  isElement: boolean;
  isScroller: boolean;
  isModal: boolean;
  parent?: Item;
  children: Item[];
}

/**
 * React Native translates `aria-…` props only for these components. Other components pass them to a native view, which
 * ignores them.
 */
const TRANSLATES_ARIA = /^(View|Text|TextInput|Image)$/;
const FIELDS = /^TextInput$|Switch$|Picker$/;
const HAS_WORDS = /[\p{L}\p{N}]/u;

const wordsOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
/** Both systems read a control's value after its label. */
const valueOf = ({ accessibilityValue }: HostNode['props']) =>
  wordsOf((accessibilityValue as { text?: string } | undefined)?.text);
const textOf = (node: HostNode | string): string =>
  typeof node === 'string' ? node : (node.children ?? []).map(textOf).join('');
const join = (parts: string[]) => parts.filter(Boolean).join(', ');
const flatten = (items: Item[]): Item[] => items.flatMap((item) => [item, ...flatten(item.children)]);

function isHidden({ type, props }: HostNode, system: System): boolean {
  const { display, opacity } = StyleSheet.flatten(props.style as ViewStyle) ?? {};
  if (display === 'none' || opacity === 0) return true;
  if (TRANSLATES_ARIA.test(type) && props['aria-hidden'] === true) return true;
  return system === 'ios'
    ? props.accessibilityElementsHidden === true
    : props.importantForAccessibility === 'no-hide-descendants';
}

/**
 * Leaves out hidden screens. A stack still renders the screens below the current one, and tabs still render the visited
 * ones.
 */
function shownChildren({ type, children }: HostNode) {
  const shown = (children ?? []).filter(
    (child) => typeof child === 'string' || child.props.activityState !== 0,
  );
  return type === 'RNSScreenStack' ? shown.slice(-1) : shown;
}

function toItems(node: HostNode | string, system: System, parent?: Item): Item[] {
  if (typeof node === 'string' || isHidden(node, system)) return [];
  const { type, props } = node;
  const isText = type === 'Text';
  const isControl = Boolean(props.onClick ?? (isText && props.onPress)) || FIELDS.test(type);
  const item: Item = {
    role: wordsOf(props.role ?? props.accessibilityRole),
    label: join([
      wordsOf((TRANSLATES_ARIA.test(type) && props['aria-label']) || props.accessibilityLabel),
      valueOf(props),
    ]),
    text: isText ? textOf(node).trim() : wordsOf(props.value) || wordsOf(props.placeholder),
    states: Object.entries(props.accessibilityState ?? {}).flatMap(([name, isOn]) => (isOn ? [name] : [])),
    isControl,
    isElement:
      isControl || (isText && system === 'ios' ? props.accessible !== false : props.accessible === true),
    isScroller: type.endsWith('ScrollView'),
    isModal: props.accessibilityViewIsModal === true,
    parent,
    children: [],
  };
  if (!isText) item.children = shownChildren(node).flatMap((child) => toItems(child, system, item));

  // Android ignores a view without any information, and treats its children as children of the parent.
  const { isElement, isScroller, isModal, label, role } = item;
  if (system === 'ios' || isText || isElement || isScroller || isModal || label || role || props.testID)
    return [item];
  for (const child of item.children) child.parent = parent;
  return item.children;
}

/**
 * As in React Native's `RCTViewComponentView.mm`: an accessible element is a single stop, and nothing inside it can be
 * reached.
 */
const findIosStops = (items: Item[]): Item[] =>
  items.flatMap((item) => (item.isElement ? [item] : findIosStops(item.children)));

// As in TalkBack's `AccessibilityNodeInfoUtils.shouldFocusNode`: each direct child of a scroll view is one stop. It
// includes everything inside, except for accessible elements.
const speaks = ({ label, text, children }: Item): boolean =>
  Boolean(label || text) || children.some((child) => !child.isElement && !child.isScroller && speaks(child));
const takesFocus = (item: Item): boolean =>
  item.isElement || item.isScroller || (item.parent?.isScroller === true && speaks(item));
const isInStop = ({ parent }: Item): boolean =>
  parent !== undefined && (takesFocus(parent) || isInStop(parent));

const findAndroidStops = (items: Item[]): Item[] =>
  flatten(items).filter((item) => {
    const hasWords = Boolean(item.label || item.text);
    if (item.isScroller) return hasWords;
    return takesFocus(item) ? item.isControl || speaks(item) : hasWords && !isInStop(item);
  });

/** The stops of a phone's screen reader in order, with the words that it reads at each. */
export function readAloud(screen: HostNode | HostNode[] | null, system: System) {
  const isAndroid = system === 'android';
  // A label replaces all text inside the view.
  const say = ({ label, text, children }: Item): string =>
    label || text || join(children.filter((child) => !isAndroid || !takesFocus(child)).map(say));
  const isInElement = ({ parent }: Item): boolean =>
    parent !== undefined && (parent.isElement || isInElement(parent));

  const app = [screen ?? []].flat().flatMap((node) => toItems(node, system));
  // A modal has its own window, which the screen reader doesn't leave.
  const modal = flatten(app).findLast(({ isModal }) => isModal);
  const items = modal ? [modal] : app;
  const all = flatten(items);
  const stops = isAndroid ? findAndroidStops(items) : findIosStops(items);
  const said = stops.map(say).join('\n');

  const nameless = stops.filter((item) => item.isControl && !HAS_WORDS.test(say(item)));
  const nested = isAndroid ? [] : all.filter((item) => item.isControl && isInElement(item));
  const silent = all.filter(
    (item) => HAS_WORDS.test(item.text) && !item.label && !isInElement(item) && !said.includes(item.text),
  );
  return {
    stops: stops.map((item) => join([say(item), item.role, ...item.states])),
    faults: [
      ...nameless.map(({ role }) => `a ${role || 'control'} has no name`),
      ...nested.map((item) => `"${say(item)}" is out of reach in another control`),
      ...silent.map(({ text }) => `"${text}" is not said, because a view around it has a label`),
    ],
  };
}
