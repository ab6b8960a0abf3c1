import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { Text } from '#/ui/text/Text';

type Props = { title: string; button?: ReactNode; children: ReactNode };

/** The screen of a bill: what to do scrolls, the button and the way to help stay in sight. */
export function BillFrame({ title, button, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <PaymentFrame title={title}>
      <KeyboardScrollView roomBelowField={60} contentContainerStyle={styles.page}>
        {children}
      </KeyboardScrollView>
      <View style={[styles.foot, { paddingBottom: bottom + 8 }]}>
        {button}
        <ContactWhatsApp />
      </View>
    </PaymentFrame>
  );
}

/** What to do in the bank's app. Each step is a short piece of HTML. */
export function BillSteps({ title, steps }: { title: string; steps: string[] }) {
  return (
    <View style={styles.steps}>
      <Text style={styles.title}>{title}</Text>
      {steps.map((step) => (
        <QVHtmlView key={step} html={step} disableForceRTL fontStyle={styles.step} />
      ))}
    </View>
  );
}

const styles = createStyles({
  page: { padding: 20, paddingBottom: 12 },
  foot: { paddingTop: 8, paddingHorizontal: 20 },
  steps: { gap: 4, marginTop: 8, marginBottom: 16 },
  title: { marginBottom: 4, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  step: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
