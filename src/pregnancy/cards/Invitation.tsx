import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';

type Props = {
  title: string;
  text?: string;
  action: string;
  onPress: () => void;
  /** Stand above the title. */
  children?: ReactNode;
};

/** A card in the edition's colour with one white button. */
export function Invitation({ title, text, action, onPress, children }: Props) {
  return (
    <View style={styles.card}>
      {children}
      <View style={styles.content}>
        <Text style={styles.title}>{title}</Text>
        {text ? <Text style={styles.text}>{text}</Text> : null}
        <QVButton
          oldStyle
          removeShadow
          label={action}
          onPress={onPress}
          containerStyle={styles.button}
          labelStyle={styles.label}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  card: { overflow: 'hidden', borderRadius: 16, backgroundColor: '$primaryColor' },
  content: { alignItems: 'flex-start', padding: 16 },
  title: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  text: { color: 'white', fontSize: '$12n', lineHeight: 24 },
  button: { marginTop: 12, backgroundColor: 'white' },
  label: { color: '$primaryColor', fontSize: '$14n' },
});
