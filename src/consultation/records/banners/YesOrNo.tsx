import { useState } from 'react';
import { Pressable, View } from 'react-native';

import { QVDotsLoader } from '#/consultation/chat/widgets/QVDotsLoader';
import { recordStyles } from '#/consultation/records/recordStyles';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { useAfter } from '#/ui/useAfter';

const PAUSE = 3000;

type Props = { question: string; noLabel: string; onAnswer: (isYes: boolean) => void };

/** A banner's question. The answer is handed on after a pause, in which dots stand in its place. */
export function YesOrNo({ question, noLabel, onAnswer }: Props) {
  const [isYes, setIsYes] = useState<boolean>();
  useAfter(PAUSE, () => onAnswer(isYes === true), isYes !== undefined);

  if (isYes !== undefined) return <Dots />;
  return (
    <View style={[recordStyles.row, styles.height]}>
      <Text style={[recordStyles.text, recordStyles.grow]}>{question}</Text>
      <RoundButton icon="ic_tick" label={t('yesCtaLabel')} onPress={() => setIsYes(true)} />
      <RoundButton icon="ic_close_24" label={noLabel} onPress={() => setIsYes(false)} />
    </View>
  );
}

export function RoundButton({
  icon,
  label,
  onPress,
}: {
  icon: IconName;
  label: string;
  onPress: () => void;
}) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && recordStyles.pressed]}
    >
      <View style={styles.circle}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <Text style={recordStyles.small}>{label}</Text>
    </Pressable>
  );
}

export function Dots() {
  return (
    <View
      testID="loader_dots"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={[styles.dots, styles.height]}
    >
      <QVDotsLoader minOpacity={0.25} style={styles.dot} />
    </View>
  );
}

const styles = createStyles({
  height: { minHeight: 70 },
  button: { minWidth: 52, alignItems: 'center', gap: 4 },
  circle: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  icon: { width: 24, height: 24 },
  dots: { alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '$primaryColor' },
});
