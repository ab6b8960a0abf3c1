/*
 * Gives the calculators a common page, a button for starting over and a shared style sheet.
 * `ToolPage` hands its actions to `StepFrame` apart from the content. `look` is exported for
 * cards, texts and number fields, so a change to an entry reaches each screen that uses it, while
 * `styles` serves this file alone. The `row` and `grow` that other files take from `look` come out
 * of `cardRow`, which would also override an entry of the same name placed before it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { cardFrame, cardRow } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import type { IconName } from '#/ui/icons/registry';

/** A calculator's page: what it shows scrolls, its actions stay in sight. */
export function ToolPage({ actions, children }: { actions?: ReactNode; children: ReactNode }) {
  // The page sets the side padding and the content the gaps, so children need no outer margins of
  // their own.
  return (
    <View style={styles.page}>
      <StepFrame actions={actions}>
        <View style={styles.content}>{children}</View>
      </StepFrame>
    </View>
  );
}

/**
 * Looks like a link, as its border is taken away, but stays 44 high so that it is easy to hit. The
 * tint is a plain prop and not a style, so its colour is looked up with `themeValue`.
 */
export function CalculateAgain({ icon, onPress }: { icon: IconName; onPress: () => void }) {
  return (
    <QVButton
      secondary
      disablePressedEffect
      label={t('recalculation')}
      icon={icon}
      iconTintColor={themeValue('$primaryColor')}
      iconStyle={styles.icon}
      onPress={onPress}
      containerStyle={styles.link}
    />
  );
}

/** What the calculators have in common. */
export const look = createStyles({
  card: { ...cardFrame, gap: 12, padding: 16 },
  accented: { borderColor: '$primaryColor' },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  ...cardRow,
  centred: { textAlign: 'center' },
  choices: { gap: 8 },
  choice: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  numberField: {
    width: 64,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 10,
    color: '$gray1',
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    textAlign: 'center',
  },
});

const styles = createStyles({
  page: { flex: 1, paddingHorizontal: 20, backgroundColor: 'white' },
  content: { gap: 16, paddingTop: 20 },
  link: { minHeight: 44, borderWidth: 0 },
  icon: { width: 20, height: 20 },
});
