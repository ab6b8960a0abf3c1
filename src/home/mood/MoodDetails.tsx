import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { look } from '#/home/look';
import { Pressable } from '#/ui/buttons/Pressable';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type Mood, type MoodReason, moodReasons } from './moods';

type Props = {
  mood: Mood;
  dateAdded: Date;
  reason: MoodReason | null;
  onReason: (reason: MoodReason | null) => void;
  onNote: (note: string) => void;
};

const dateLine = (date: Date) => formatDate(date, 'dddd  D / M / YYYY  hh:mm A');

/** The chosen mood, with a reason to pick and a note to write. */
export function MoodDetails({ mood, dateAdded, reason, onReason, onNote }: Props) {
  return (
    <KeyboardScrollView style={{ flex: 1 }}>
      <View style={styles.page}>
        <View style={styles.mood}>
          <QVImage source={mood.imgKey} style={{ size: 100 }} />
          <Text style={styles.moodName}>{t(mood.labelKey)}</Text>
          <Text testID="mood_date" style={look.note}>
            {dateLine(dateAdded)}
          </Text>
        </View>

        <Text accessibilityRole="header" style={look.name}>
          {t('moodReasonQuestion')}
        </Text>
        <View style={styles.reasons}>
          {moodReasons.map((one) => {
            const isChosen = one.reasonLbl === reason?.reasonLbl;
            return (
              <Pressable
                key={one.reasonLbl}
                accessibilityRole="checkbox"
                accessibilityLabel={t(one.reasonLbl)}
                aria-checked={isChosen}
                onPress={() => onReason(isChosen ? null : one)}
                style={styles.reason}
              >
                <View style={[styles.circle, isChosen && styles.chosenCircle]}>
                  <QVImage
                    source={one.reasonIcon}
                    tintColor={isChosen ? 'white' : themeValue('$gray3')}
                    style={{ size: 26 }}
                  />
                </View>
                <Text style={styles.reasonName}>{t(one.reasonLbl)}</Text>
              </Pressable>
            );
          })}
        </View>

        <Text style={look.name}>{t('addNotes')}</Text>
        <QVTextField
          testID="mood_note"
          multiline
          removePlaceHolder
          placeholder={t('whatHappened')}
          onChangeText={onNote}
          containerStyle={styles.note}
        />
      </View>
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  page: { gap: 10, paddingHorizontal: 20, paddingBottom: 8 },
  mood: { alignItems: 'center', gap: 2, marginBottom: 8 },
  moodName: { marginTop: 6, fontFamily: '$fontBoldNew', fontSize: 22, lineHeight: 32 },
  reasons: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
  reason: { width: '20%', alignItems: 'center', gap: 4 },
  circle: {
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: '$gray7',
  },
  chosenCircle: { backgroundColor: '$primaryColor' },
  reasonName: { color: '$gray2', fontSize: '$10n', lineHeight: 18, textAlign: 'center' },
  note: { minHeight: 80 },
});
