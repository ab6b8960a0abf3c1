import { View } from 'react-native';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = { chosen: Gender | ''; onChoose: (gender: Gender) => void; error?: string; isCdm?: boolean };

/** Asks whether a person is a boy or a girl, a man or a woman. */
export function GenderTiles({ chosen, onChoose, error, isCdm }: Props) {
  return (
    <View style={styles.question}>
      <Text style={QVTextField.style.placeholder}>{t('gender')}</Text>
      <View accessibilityRole="radiogroup" style={styles.tiles}>
        {(['male', 'female'] as const).map((gender) => (
          <Tile
            key={gender}
            gender={gender}
            isCdm={isCdm}
            isChosen={gender === chosen}
            onPress={() => gender !== chosen && onChoose(gender)}
          />
        ))}
      </View>
      {error ? (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {error}
        </AnnouncedText>
      ) : null}
    </View>
  );
}

type TileProps = { gender: Gender; isChosen: boolean; isCdm?: boolean; onPress: () => void };

function Tile({ gender, isChosen, isCdm, onPress }: TileProps) {
  const look = {
    male: { icon: pregnancyValue('ic_boy_flat', 'ic_male'), color: themeValue('$boyBlue') },
    female: { icon: pregnancyValue('ic_girl_flat', 'ic_female'), color: themeValue('$girlPink') },
  }[gender];
  const color = pregnancyValue(look.color, themeValue(isCdm ? '$blue6' : '$primaryColor'));
  return (
    <Pressable
      testID={`gender_${gender}`}
      accessibilityRole="radio"
      accessibilityLabel={t(gender)}
      aria-checked={isChosen}
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        isChosen && { borderColor: color, backgroundColor: color },
        pressed && styles.pressed,
      ]}
    >
      <QVImage source={look.icon} tintColor={isChosen ? 'white' : color} style={styles.icon} />
      <Text style={[styles.label, isChosen && styles.chosenLabel]}>{t(gender)}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  question: { marginBottom: 16 },
  tiles: { flexDirection: 'row', gap: 12 },
  tile: {
    flex: 1,
    minHeight: 96,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.7 },
  icon: { width: 36, height: 36 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  chosenLabel: { color: 'white' },
  error: { marginTop: 6, color: '$red4', fontSize: '$12n' },
});
