/*
 * Lays out a title and an optional text beside a picture, with one button below them.
 */
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  picture: IconName;
  title: string;
  /**
   * When it is absent or empty, its element is left out and the title is no longer cut off after
   * two lines.
   */
  text?: string;
  /**
   * Spread onto QVButton as it is, so the keys must be that button's own prop names.
   */
  action: { label: string; onPress: () => void; testID: string };
};

/** An invitation to turn to a doctor, among the cards of questions. */
export function PromptCard({ picture, title, text, action }: Props) {
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text accessibilityRole="header" numberOfLines={text ? 2 : undefined} style={styles.title}>
            {title}
          </Text>
          {text ? (
            <Text numberOfLines={3} style={styles.text}>
              {text}
            </Text>
          ) : null}
        </View>
        <QVImage source={picture} style={styles.picture} />
      </View>
      <QVButton {...action} removeShadow oldStyle />
    </View>
  );
}

/**
 * The texts take the width that the 80 wide picture leaves over, so a long title wraps instead of
 * pushing the picture out.
 */
const styles = createStyles({
  card: {
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  texts: { flex: 1, gap: 4 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  picture: { width: 80, height: 80 },
});
