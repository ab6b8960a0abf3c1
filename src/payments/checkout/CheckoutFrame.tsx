import type { ReactNode } from 'react';

import { createStyles } from '#/core/theme/styles';
import { QVConsultationTemplate } from '#/ui/QVConsultationTemplate';
import { Text } from '#/ui/Text';

/** The frame of a checkout screen. Its body has no margins, so that a loader covers all of it. */
export function CheckoutFrame({ title, children }: { title: string; children: ReactNode }) {
  return (
    <QVConsultationTemplate
      customHeader={
        <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      }
      scrollViewStyle={styles.body}
    >
      {children}
    </QVConsultationTemplate>
  );
}

const styles = createStyles({
  title: {
    paddingHorizontal: 52,
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    textAlign: 'center',
  },
  body: { paddingHorizontal: 0, overflow: 'hidden' },
});
