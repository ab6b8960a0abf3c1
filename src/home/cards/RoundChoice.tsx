import type { ReactNode } from 'react';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { Text } from '#/ui/text/Text';

type Props = { label: string; testID: string; onPress: () => void; children: ReactNode };

/** Something round to press, with its name below. */
export function RoundChoice({ label, testID, onPress, children }: Props) {
  const width = useGrown(74);
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.choice, { width }, pressed && look.pressed]}
    >
      {children}
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  choice: { alignItems: 'center', gap: 4 },
  label: {
    maxWidth: '100%',
    fontFamily: '$fontBoldNew',
    fontSize: '$10n',
    lineHeight: 20,
    textAlign: 'center',
  },
});
