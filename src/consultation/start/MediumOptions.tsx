import { Fragment } from 'react';
import { ActivityIndicator, View } from 'react-native';
import type { MediumButton } from '#/consultation/shared/offeredMediums';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { startingMedium } from './startConsultation';

type Props = {
  mediums: MediumButton[];
  isLarge?: boolean;
  onChoose: (medium: string) => void;
};

/** The ways to talk to a doctor, side by side. */
export function MediumOptions({ mediums, isLarge = false, onChoose }: Props) {
  const starting = useTinyStore(startingMedium);
  return (
    <View style={styles.row}>
      {mediums.map(({ type, icon, title, description }, position) => (
        <Fragment key={type}>
          {position === 1 && <View style={styles.divider} />}
          <Pressable
            testID={`medium_${type}`}
            accessibilityLabel={`${t(`${title}BottomBar`)}, ${t(`${description}BottomBar`)}`}
            aria-busy={starting === type}
            onPress={() => onChoose(type)}
            style={({ pressed }) => [styles.option, pressed && styles.pressed]}
          >
            <View style={[styles.badge, isLarge && styles.largeBadge]}>
              {starting === type ? (
                <ActivityIndicator aria-label={t('pleaseWait')} color="white" />
              ) : (
                <QVImage
                  source={isLarge && icon === 'ic_chat_reskin' ? 'ic_new_chat' : icon}
                  tintColor="white"
                  style={isLarge ? styles.largeIcon : styles.icon}
                />
              )}
            </View>
            <Text style={[styles.title, isLarge && styles.largeTitle]}>{t(`${title}BottomBar`)}</Text>
            <Text style={styles.description}>{t(`${description}BottomBar`)}</Text>
          </Pressable>
        </Fragment>
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 8 },
  divider: { width: 1, backgroundColor: '$gray6' },
  option: { flex: 1, alignItems: 'center', gap: 2, padding: 4 },
  pressed: { opacity: 0.6 },
  badge: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 32,
    backgroundColor: '$primaryColor',
  },
  largeBadge: { width: 64, height: 64 },
  icon: { width: 24, height: 24 },
  largeIcon: { width: 32, height: 32 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24, textAlign: 'center' },
  largeTitle: { fontSize: '$16n', lineHeight: 28 },
  description: { color: '$gray3', fontSize: '$12n', lineHeight: 20, textAlign: 'center' },
});
