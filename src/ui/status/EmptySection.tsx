import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  icon: IconName;
  title: string;
  text?: string;
  /** What to do about it. */
  action?: { label: string; onPress: () => void };
};

/** Stands in the middle of a screen that holds nothing yet. */
export function EmptySection({ icon, title, text, action }: Props) {
  return (
    <View style={styles.column}>
      <View style={styles.circle}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <AnnouncedText accessibilityRole="header" style={styles.title}>
        {title}
      </AnnouncedText>
      {text ? <Text style={styles.text}>{text}</Text> : null}
      {action && <QVButton {...action} containerStyle={styles.action} />}
    </View>
  );
}

const styles = createStyles({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  circle: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 48, height: 48 },
  title: {
    marginTop: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  text: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  action: { alignSelf: 'stretch', marginTop: 24 },
});
