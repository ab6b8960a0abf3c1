import { useLayoutEffect } from 'react';
import { Pressable } from 'react-native';

import type { Navigation } from '#/core/routes';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

export function useBlueHeader(navigation: Navigation, title: TextKey): void {
  useLayoutEffect(() => {
    navigation.setOptions({ title: t(title), headerStyle: { backgroundColor: themeValue('$blue6') } });
  }, [navigation, title]);
}

export function BlueButton(props: QVButtonProps) {
  return (
    <QVButton
      {...props}
      containerStyle={[props.disabled ? styles.off : styles.on, props.containerStyle]}
      labelStyle={styles.label}
    />
  );
}

export function NewReadingButton({ onPress }: { onPress: () => void }) {
  return (
    <BlueButton
      oldStyle
      label={t('newTracker')}
      icon="ic_plus"
      iconTintColor="white"
      iconStyle={styles.icon}
      onPress={onPress}
    />
  );
}

/** `subject` tells a screen reader which of the two on a screen this one is. */
export function FilterButton({ subject, onPress }: { subject: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('cdmFilter')}: ${subject}`}
      onPress={onPress}
      style={({ pressed }) => [styles.filter, pressed && styles.pressed]}
    >
      <QVImage source="ic_filter" tintColor={themeValue('$blue6')} style={styles.icon} />
      <Text accessible={false} style={styles.filterLabel}>
        {t('cdmFilter')}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  on: { backgroundColor: '$blue6' },
  off: { backgroundColor: '$blueDisable' },
  label: { color: 'white' },
  icon: { width: 18, height: 18 },
  filter: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingStart: 12 },
  filterLabel: { color: '$blue6', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  pressed: { opacity: 0.6 },
});
