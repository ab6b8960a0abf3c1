/*
 * Lays out a scrolling page with heading, hint, sections and closing buttons, and gives each
 * section its label row. useScrollToEnd belongs to it: the reference it returns has to be passed
 * to FollowUpForm as ref, or its scrolling finds no page to move.
 */
import { type ReactNode, type Ref, useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

type Props = { ref: Ref<ScrollView>; title: string; hint: string; buttons: ReactNode; children: ReactNode };

/** The page of both ways to follow up: a heading, the sections, and the buttons at its end. */
export function FollowUpForm({ ref, title, hint, buttons, children }: Props) {
  // The inset is added to the padding of the scrolled content, so the last button can be scrolled
  // clear of the system's bar. On a short page the content and its button block grow to the full
  // height, which puts the buttons at the bottom edge.
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      ref={ref}
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 16 }]}
    >
      <View>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.hint}>{hint}</Text>
      </View>
      {children}
      <View style={styles.buttons}>{buttons}</View>
    </ScrollView>
  );
}

export function Section({
  label,
  beside,
  children,
}: {
  label: string;
  beside?: ReactNode;
  children: ReactNode;
}) {
  return (
    <View style={styles.section}>
      <View style={styles.labelRow}>
        <Text accessibilityRole="header" style={styles.label}>
          {label}
        </Text>
        {beside}
      </View>
      {children}
    </View>
  );
}

/** The page's reference, and what scrolls it to its end once a new section has had the time to appear. */
export function useScrollToEnd() {
  const page = useRef<ScrollView>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Leaving the page drops a scroll that is still waiting.
  useEffect(() => () => clearTimeout(timer.current), []);

  const scrollToEnd = (delay: number) => {
    // A new call replaces the one that waits. A file added 50 ms after a choice cancels that
    // choice's 100 ms scroll, and the page moves once, 250 ms after the file.
    clearTimeout(timer.current);
    // The reference is read when the timer fires, so a page that is gone by then is passed over.
    timer.current = setTimeout(() => page.current?.scrollToEnd(), delay);
  };
  return [page, scrollToEnd] as const;
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  content: { flexGrow: 1, gap: 20, padding: 16, paddingTop: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  hint: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  section: { gap: 8 },
  labelRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  buttons: { flexGrow: 1, justifyContent: 'flex-end', gap: 12 },
});
