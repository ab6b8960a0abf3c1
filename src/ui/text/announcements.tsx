import { NavigationContext } from '@react-navigation/native';
import {
  Children,
  type ComponentProps,
  createContext,
  isValidElement,
  type ReactNode,
  use,
  useEffect,
} from 'react';
import type { AccessibilityRole, HostInstance } from 'react-native';

import { focusOn, say } from '#/platform/views/screenReader';
import { Text } from './Text';

/** What appears together is said together: on Android a second text would cut the first one short. */
const GATHER_MS = 250;

/** A focus that moves, as after a screen has closed, would cut short what is being said. */
let quietUntil = 0;

export function waitForFocus(milliseconds: number): void {
  quietUntil = Date.now() + milliseconds + GATHER_MS;
}

let gathered: string[] = [];

/** Has a screen reader say a text that the user did not go to. */
export function announce(text: string): void {
  if (!text || gathered.includes(text)) return;
  if (gathered.length === 0) setTimeout(sayGathered, GATHER_MS);
  gathered.push(text);
}

function sayGathered(): void {
  const rest = quietUntil - Date.now();
  if (rest > 0) return void setTimeout(sayGathered, rest);
  const texts = gathered;
  gathered = [];
  say(texts.join('\n'));
}

/** The `ref` of a view to which a screen reader is led as it appears. */
export const leadTo = (view: HostInstance | null) => void (view && focusOn(view));

/** Whether a step is the one that is shown: the others may stay, unseen. */
export const IsShownStep = createContext(true);

/** Says a text as its view appears, and whenever it or `time` changes. Covered screens and steps keep silent. */
export function useAnnouncement(text: string, time = 0): void {
  const screen = use(NavigationContext);
  const isShown = use(IsShownStep);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same text is said again each time
  useEffect(() => {
    if (isShown && (!screen || screen.isFocused())) announce(text);
  }, [screen, isShown, text, time]);
}

type TextProps = ComponentProps<typeof Text>;
type AnnouncedProps = Omit<TextProps, 'accessibilityRole'> & {
  accessibilityRole?: AccessibilityRole;
  time?: number;
};

/** A text that a screen reader says as it appears, and whenever it or `time` changes. */
export function AnnouncedText({ time, ...props }: AnnouncedProps) {
  useAnnouncement(props.accessibilityLabel ?? wordsIn(props.children), time);
  // An alert speaks for itself in a browser.
  return <Text {...(props as TextProps)} accessibilityLiveRegion="none" />;
}

function wordsIn(content: ReactNode): string {
  return Children.toArray(content)
    .map((piece) => (isValidElement<{ children?: ReactNode }>(piece) ? wordsIn(piece.props.children) : piece))
    .join('')
    .trim();
}
