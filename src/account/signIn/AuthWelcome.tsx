import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { AppMark } from './AppMark';

/** The app's mark and greeting, on a dark picture. */
export function AuthWelcome({ text }: { text?: string }) {
  return (
    <View style={styles.welcome}>
      <AppMark size={88} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('welcomeToQelvora')}
      </Text>
      {text && <Text style={styles.text}>{text}</Text>}
    </View>
  );
}

const styles = createStyles({
  welcome: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  title: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$22n',
    lineHeight: 36,
    textAlign: 'center',
  },
  text: { maxWidth: 280, color: 'white', fontSize: '$14n', lineHeight: 25, textAlign: 'center' },
});
