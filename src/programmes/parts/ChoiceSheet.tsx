import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { ProgrammeButton } from './ProgrammeButton';

type Props = {
  title: string;
  text?: string;
  /** The button that does what the sheet asks about. */
  deed: ComponentProps<typeof ProgrammeButton>;
  /** The way back stands before the deed, and there is no cross. */
  isBackFirst?: boolean;
  children?: ReactNode;
};

/** What a sheet shows that asks before something is done. */
export function ChoiceSheet({ title, text, deed, isBackFirst, children }: Props) {
  const close = useCloseSheet();
  const back = (
    <ProgrammeButton
      look={isBackFirst ? 'light' : 'grey'}
      label={t('back')}
      disabled={deed.loading}
      onPress={close}
      containerStyle={styles.button}
    />
  );
  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {!isBackFirst && (
          <IconButton
            icon="ic_close"
            label={t('close')}
            tintColor={themeValue('$gray4')}
            onPress={close}
            style={styles.cross}
          />
        )}
      </View>
      {text ? <Text style={styles.text}>{text}</Text> : null}
      {children}
      <View style={styles.buttons}>
        {isBackFirst && back}
        <ProgrammeButton {...deed} containerStyle={styles.button} />
        {!isBackFirst && back}
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 12, padding: 20, paddingTop: 12 },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  cross: { marginEnd: -12, marginVertical: -8 },
  text: { marginTop: -4, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 8 },
  button: { flex: 1 },
});
