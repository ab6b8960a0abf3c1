import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { recordStyles } from '#/consultation/records/recordStyles';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/** A banner's question, over its round buttons. */
export function BannerQuestion({ text, children }: { text: string; children: ReactNode }) {
  return (
    <>
      <Text style={styles.question}>{text}</Text>
      <View style={styles.answers}>{children}</View>
    </>
  );
}

type ButtonProps = { icon: IconName; label: string; isBusy?: boolean; onPress: () => void };

export function RoundButton({ icon, label, isBusy = false, onPress }: ButtonProps) {
  const color = themeValue('$primaryColor');
  return (
    <Pressable
      accessibilityLabel={label}
      aria-busy={isBusy}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.button, pressed && recordStyles.pressed]}
    >
      <View style={styles.circle}>
        {isBusy ? (
          <ActivityIndicator aria-label={t('pleaseWait')} color={color} />
        ) : (
          <QVImage source={icon} tintColor={color} style={{ size: 24 }} />
        )}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  question: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  answers: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
  button: { minWidth: 80, alignItems: 'center', gap: 4 },
  circle: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  label: { fontSize: '$12n', lineHeight: 22 },
});
