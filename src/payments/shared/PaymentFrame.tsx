import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { Text } from '#/ui/text/Text';

type Props = {
  title: string;
  /** For a screen that is left by its own buttons. */
  hidesBack?: boolean;
  children: ReactNode;
};

/** The frame of the screens on the way to a subscription: the consultation's, with a title for the logo. */
export function PaymentFrame({ title, hidesBack, children }: Props) {
  return (
    <QVConsultationTemplate
      customBack={hidesBack ? <View /> : undefined}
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
    lineHeight: 28,
    textAlign: 'center',
  },
  // The margins are the content's, so that a loader covers the whole body.
  body: { paddingHorizontal: 0, overflow: 'hidden' },
});
