/*
 * Shows moving dots in a small bubble while the other side is writing. A screen reader gets the
 * bubble as one labelled image, not as separate dots.
 */
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVDotsLoader } from './QVDotsLoader';

export function QVChatTyping({ isTyping, isAlive }: { isTyping: boolean; isAlive: boolean }) {
  // Both must hold: a typing state left over from a chat that is no longer alive shows nothing.
  if (!isTyping || !isAlive) return null;
  return (
    <View style={styles.row}>
      <View testID="chat_typing" accessible role="img" aria-label={t('chatTyping')} style={styles.bubble}>
        <QVDotsLoader minOpacity={0.4} animationDelay={200} style={styles.dot} />
      </View>
    </View>
  );
}

const styles = createStyles({
  row: { height: 40, alignItems: 'flex-end', paddingHorizontal: 20 },
  bubble: {
    width: 60,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderTopEndRadius: 0,
    backgroundColor: '#F5F5F5',
  },
  dot: { width: 8, height: 8, backgroundColor: '$gray4' },
});
