/*
 * Draws a pressable bar with the case manager's photo, name and, if there is one, specialty. What
 * a press does is up to the caller: under the dashboard it opens the sheet, and within the sheet
 * it closes it.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { CaseManager } from '#/core/records/programmes';
import { deployment } from '#/core/settings/deployment';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';

type Props = {
  doctorInfo: CaseManager;
  action: () => void;
  style?: StyleProp<ViewStyle>;
};

/** The case manager on a blue bar: under the dashboard, and at the head of the sheet. */
export function QVCdmChatHeader({ doctorInfo, action, style }: Props) {
  // Without a specialty the whole second line is left out, which the dashboard relies on to keep
  // the bar low in large letters.
  const specialty = localName(doctorInfo.specialty);
  return (
    <Pressable testID="case_manager" onPress={() => action()} style={[styles.bar, style]}>
      <DoctorPhoto image={pictureOf(doctorInfo)} size={44} />
      <View style={styles.lines}>
        <Text numberOfLines={1} style={styles.name}>
          {localName(doctorInfo)}
        </Text>
        {specialty ? (
          <Text numberOfLines={1} style={styles.specialty}>
            {specialty}
          </Text>
        ) : null}
      </View>
      <QVImage source="ic_chat_cdm" tintColor="white" style={{ size: 28 }} />
    </Pressable>
  );
}

/**
 * An empty avatar counts as a missing one. The gender is compared with the English word and with
 * the word in the app's current language; any other value, or none, leads to the female drawing.
 */
export function pictureOf({ avatar, gender }: CaseManager): string {
  const isMan = gender === 'male' || gender === t('male');
  return avatar || `${deployment.pictureServer}/img/doctor-${isMan ? 'male' : 'female'}.webp`;
}

const styles = createStyles({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: '$blue6',
  },
  lines: { flex: 1 },
  name: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  specialty: { color: 'white', fontSize: '$12n', lineHeight: 22 },
});
