import { NavigationContext } from '@react-navigation/native';
import { Children, type ComponentProps, isValidElement, type ReactNode, use, useEffect } from 'react';

import { steadyNow } from '#/platform/steadyClock';
import { say } from '#/platform/views/screenReader';
import { Text } from './Text';

/** What appears together is said together: on Android a second text would cut the first one short. */
const GATHER_MS = 250;

/** A focus that moves, as after a screen has closed, would cut short what is being said. */
let quietUntil = 0;

export function waitForFocus(milliseconds: number): void {
  quietUntil = steadyNow() + milliseconds + GATHER_MS;
}

let gathered: string[] = [];

/** Has a screen reader say a text that the user did not go to. */
export function announce(text: string): void {
  if (!text || gathered.includes(text)) return;
  if (gathered.length === 0) setTimeout(sayGathered, GATHER_MS);
  gathered.push(text);
}

function sayGathered(): void {
  const rest = quietUntil - steadyNow();
  if (rest > 0) return void setTimeout(sayGathered, rest);
  const texts = gathered;
  gathered = [];
  say(texts.join('\n'));
}

/** Says a text as its view appears, and whenever it or `time` changes. Covered screens keep silent. */
export function useAnnouncement(text: string, time = 0): void {
  const screen = use(NavigationContext);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same text is said again each time
  useEffect(() => {
    if (!screen || screen.isFocused()) announce(text);
  }, [screen, text, time]);
}

/** A text that a screen reader says as it appears, and whenever it or `time` changes. */
export function AnnouncedText({ time, ...props }: ComponentProps<typeof Text> & { time?: number }) {
  useAnnouncement(props.accessibilityLabel ?? wordsIn(props.children), time);
  // An alert speaks for itself in a browser.
  return <Text {...props} accessibilityLiveRegion="none" />;
}

function wordsIn(content: ReactNode): string {
  return Children.toArray(content)
    .map((piece) => (isValidElement<{ children?: ReactNode }>(piece) ? wordsIn(piece.props.children) : piece))
    .join('')
    .trim();
}
