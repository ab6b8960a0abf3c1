import { type Box, common } from '../layout/box';
import { nameOf } from '../layout/faults';
import type { Placed } from '../layout/layOut';
import type { Os, Untyped } from './handset';
import { type View, within, wordsOf } from './view';

/** A place where a screen reader stops. */
export type Stop = {
  view: View;
  /** The views around it, by their tags. */
  around: number[];
  /** What it is called. */
  name: string;
  /** All that is said there: the name, the kind of control, its states and its value. */
  says: string;
  isControl: boolean;
  hasParts: boolean;
  /** It lies on the screen, or comes there as its list is scrolled. */
  isVisible: boolean;
};

const FIELD = /TextInputView|AndroidTextInput/;
/** Controls of the system, which speak for themselves. */
const NATIVE = /^(AndroidSwitch|Switch|RNCSlider|RNCWebView|RNDateTimePicker)$/;
const MODAL = 'RCTModalHostView';

/** Where a screen reader stops, in the order of the screen, and what it says there by the rules of its system. */
export function stopsOf(roots: Placed[], os: Os, isRtl: boolean): Stop[] {
  const places = placesOf(roots, os, isRtl);
  // Android passes over what has parts and says nothing, and what lies beyond the edge.
  return os === 'ios' ? places : places.filter((stop) => stop.isVisible && (stop.name || !stop.hasParts));
}

/** Controls that say nothing of what they do, or the same as their neighbour. */
export function nameFaults(roots: Placed[], os: Os, isRtl: boolean, mayRepeat = false): string[] {
  const controls = placesOf(roots, os, isRtl).filter(
    ({ view, isControl }) => isControl && view.type !== 'RNCWebView',
  );
  // A field and the button beside it are told apart by their kind.
  const pressed = controls.filter(({ view }) => view.sent.onClick && !FIELD.test(view.type));
  return controls.flatMap((stop) => {
    if (!stop.name) return `${nameOf(stop.view)} has no spoken name`;
    const before = pressed[pressed.indexOf(stop) - 1];
    return !mayRepeat && stop.name === before?.name ? `"${stop.name}" is the name of two side by side` : [];
  });
}

function placesOf(roots: Placed[], os: Os, isRtl: boolean): Stop[] {
  const rules = os === 'ios' ? iosRules : androidRules;

  /** Android says the text of a field in place of its name, and then what labels it. */
  const labelOfFilled = ({ sent }: View): string => {
    const by = within(roots.map(({ view }) => view)).find(
      (view) => view.sent.nativeID && view.sent.nativeID === sent.accessibilityLabelledBy,
    );
    return by?.sent.accessibilityLabel || (by && wordsOf(by)) || '';
  };
  const isFilled = ({ type, sent }: View) =>
    os === 'android' && FIELD.test(type) && !!sent.text && !sent.secureTextEntry;

  const isSkipped = ({ sent }: View) => os === 'android' && sent.importantForAccessibility === 'no';

  const seenIn = ({ children }: Placed): Placed[] => {
    const seen = children.filter(({ view }) => !rules.isHidden(view.sent));
    const modal = os === 'ios' && seen.findLast(({ view }) => view.sent.accessibilityViewIsModal);
    return modal ? [modal] : seen;
  };
  const partsOf = (place: Placed): Placed[] =>
    inReadingOrder(seenIn(place), isRtl && place.view.sent.direction !== 'ltr');

  const textOf = (place: Placed): string => {
    if (isSkipped(place.view)) return '';
    if (isFilled(place.view)) return labelOfFilled(place.view);
    return (
      rules.label(place.view) ||
      wordsOf(place.view) ||
      // On iOS the app itself joins them, wherever they stand.
      (os === 'ios' ? seenIn(place) : partsOf(place).filter((part) => !rules.isControl(part.view)))
        .map(textOf)
        .filter(Boolean)
        .join(', ')
    );
  };

  const look = (place: Placed, around: number[], isInControl: boolean, window?: Box): Stop[] => {
    const { view, box } = place;
    const isControl = rules.isControl(view);
    const isRead = !isSkipped(view) && (isControl || (!isInControl && rules.isRead(view)));
    const inside = partsOf(place);
    const own: Stop[] = [];
    if (isRead && box.width > 0 && box.height > 0) {
      const name = textOf(place).trim();
      const says = [name, ...statesOf(view, os)].filter(Boolean).join(', ');
      const isVisible = !window || common(window, box).width > 0;
      own.push({ view, around, name, says, isControl, hasParts: inside.length > 0, isVisible });
    }
    if (isControl && os === 'ios') return own;
    const scrolls = view.type.endsWith('ScrollView');
    const inner = scrolls ? undefined : view.sent.overflow === 'hidden' ? common(window ?? box, box) : window;
    return [
      ...own,
      ...inside.flatMap((part) => look(part, [...around, view.tag], isInControl || isControl, inner)),
    ];
  };

  return frontOf(roots).flatMap((root) => look(root, [], false, root.box));
}

/** A modal is a window of its own, and nothing behind it can be reached. */
function frontOf(roots: Placed[]): Placed[] {
  const all = (places: Placed[]): Placed[] => places.flatMap((place) => [place, ...all(place.children)]);
  const modal = all(roots).findLast(({ view, children }) => view.type === MODAL && children.length > 0);
  return modal?.children ?? roots;
}

/** Both systems go by rows, each from the side where a line begins. */
function inReadingOrder(parts: Placed[], isRtl: boolean): Placed[] {
  const side = ({ box }: Placed) => (isRtl ? -(box.x + box.width) : box.x);
  return [...parts].sort((one, other) => {
    if (one.box.y + one.box.height <= other.box.y) return -1;
    if (one.box.y >= other.box.y + other.box.height) return 1;
    return side(one) - side(other) || one.box.y - other.box.y || other.box.height - one.box.height;
  });
}

const iosRules = {
  isHidden: (sent: Untyped) => sent.accessibilityElementsHidden || sent.opacity === 0,
  isControl: ({ type, sent }: View) =>
    type === 'RCTText' ? false : sent.accessible || FIELD.test(type) || NATIVE.test(type),
  isRead: (view: View) => !!wordsOf(view)?.trim() && view.sent.accessible !== false,
  label: ({ type, sent }: View): string =>
    sent.accessibilityLabel || (FIELD.test(type) && sent.placeholder) || '',
};

const androidRules = {
  isHidden: (sent: Untyped) => sent.importantForAccessibility === 'no-hide-descendants' || sent.opacity === 0,
  isControl: ({ type, sent }: View) =>
    sent.accessible || (sent.onClick && sent.focusable !== false) || FIELD.test(type) || NATIVE.test(type),
  isRead: (view: View) => !!wordsOf(view)?.trim() || !!view.sent.accessibilityLabel,
  /** Where a value has a text of its own, the parts are not read. */
  label: ({ type, sent }: View): string =>
    [sent.accessibilityLabel || (FIELD.test(type) && sent.placeholder), sent.accessibilityValue?.text]
      .filter(Boolean)
      .join(', '),
};

function statesOf({ type, sent }: View, os: Os): string[] {
  const { selected, disabled, checked, expanded, busy } = sent.accessibilityState ?? {};
  const { text, now } = sent.accessibilityValue ?? {};
  const states = {
    [sent.role ?? sent.accessibilityRole ?? (FIELD.test(type) ? 'field' : '')]: true,
    selected,
    checked: checked === true,
    'not checked': checked === false,
    expanded,
    collapsed: os === 'android' && expanded === false,
    busy,
    disabled,
    [(os === 'ios' && text) || (text == null && now != null ? String(now) : '')]: true,
    [sent.accessibilityHint ?? '']: true,
    [FIELD.test(type) ? (sent.text ?? sent.value ?? '') : '']: true,
  };
  return Object.entries(states).flatMap(([word, isTrue]) => (word && isTrue ? word : []));
}
