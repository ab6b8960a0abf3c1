import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

type Props = {
  /** A notice with an icon warns. */
  icon?: IconName;
  title: string;
  /** Between the title and the text. */
  detail?: ReactNode;
  text: string;
  /** The content of the sheet, where it is larger. Otherwise a card. */
  isInSheet?: boolean;
  hasClose?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The ways on. */
  children?: ReactNode;
};

/** Says where a subscription stands, and what can be done about it. */
export function Notice({ icon, title, detail, text, isInSheet, hasClose, style, children }: Props) {
  const size = isInSheet ? 72 : 52;
  return (
    <View style={[isInSheet ? styles.sheet : styles.card, style]}>
      <View style={styles.message}>
        {icon === 'ic_warning_circles' && <QVImage source={icon} style={{ width: size, height: size }} />}
        {icon && icon !== 'ic_warning_circles' && (
          <View style={[styles.disc, { width: size, height: size }]}>
            <QVImage
              source={icon}
              tintColor={themeValue('$red4')}
              style={{ width: size / 2, height: size / 2 }}
            />
          </View>
        )}
        <Text
          accessibilityRole="header"
          style={[styles.title, isInSheet && styles.largeTitle, icon && styles.warning]}
        >
          {title}
        </Text>
        {detail ? <Text style={styles.text}>{detail}</Text> : null}
        <Text style={[styles.text, isInSheet && styles.largeText]}>{text}</Text>
      </View>
      {children}
      {hasClose && (
        <IconButton icon="ic_close" label={t('close')} onPress={closePopupCta} style={styles.close} />
      )}
    </View>
  );
}

export const closePopupCta = () => QVActionSheet.hide();

const styles = createStyles({
  card: { ...cardFrame, gap: 12, padding: 20 },
  sheet: { gap: 12, padding: 20, paddingTop: 12, backgroundColor: 'white' },
  message: { alignItems: 'center', gap: 6, marginBottom: 4 },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 36, backgroundColor: '$red3' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  largeTitle: { fontSize: '$16n', lineHeight: 30 },
  warning: { marginTop: 6, color: '$red4' },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  largeText: { fontSize: '$14n', lineHeight: 26 },
  close: { position: 'absolute', top: 8, end: 8 },
});
