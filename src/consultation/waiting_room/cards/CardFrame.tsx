/*
 * Gives the waiting room's cards their common look: a titled frame, a row with skip and save, a
 * spinner, and styles for a list of choices. Nothing here holds state; the card that uses the
 * pieces passes in its handlers and whether it is loading.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { AnnouncedText } from '#/ui/text/announcements';

type Props = { title: string; children: ReactNode; style?: StyleProp<ViewStyle> };

/** What every card of the waiting room stands in. */
export function CardFrame({ title, children, style }: Props) {
  // The caller's style comes last and so wins over the frame's own.
  return (
    <View style={[styles.card, style]}>
      <AnnouncedText accessibilityRole="header" style={styles.title}>
        {title}
      </AnnouncedText>
      {children}
    </View>
  );
}

/** The way past a card, beside the button that answers it. */
export function SkipOrSave({ onSkip, ...save }: QVButtonProps & { onSkip: () => void }) {
  // Skipping is blocked while a save is running. The order of the button's props matters: a caller
  // may replace the label and the shadow setting, which stand before the spread, but not the two
  // styles after it.
  return (
    <View style={styles.buttons}>
      <TextButton
        label={t('skip')}
        color={themeValue('$gray3')}
        disabled={save.loading}
        onPress={onSkip}
        style={styles.skip}
      />
      <QVButton
        label={t('save')}
        removeShadow
        {...save}
        containerStyle={styles.save}
        labelStyle={styles.saveLabel}
      />
    </View>
  );
}

/**
 * Has no visible text, so the label tells screen readers what is going on.
 */
export function CardSpinner() {
  return (
    <ActivityIndicator
      aria-label={t('pleaseWait')}
      size="large"
      color={themeValue('$primaryColor')}
      style={styles.spinner}
    />
  );
}

/**
 * Choices in a row share its width equally and grow in height when their text needs more than 52.
 */
export const choiceStyles = createStyles({
  list: { flexDirection: 'row', gap: 12 },
  choice: {
    flex: 1,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
});

/**
 * Skip keeps at least 23% of the row, and save takes what is left.
 */
const styles = createStyles({
  card: { ...cardFrame, gap: 12, padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  skip: { minWidth: '23%' },
  save: { flex: 1, minHeight: 48, paddingHorizontal: 12 },
  saveLabel: { fontSize: '$14n' },
  spinner: { marginVertical: 48 },
});
