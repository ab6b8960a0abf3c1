import { useState } from 'react';
import { View } from 'react-native';
import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { dateOfDay } from '#/core/time/days';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { Spinner } from '#/ui/status/Spinner';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { OpeningArrow } from '../child/OpeningArrow';
import { AboutVaccine } from './AboutVaccine';
import { dueAgeText, type VaccineKind } from './schedule';

type Props = {
  vaccine: Vaccine;
  kind: VaccineKind;
  child: PhrPerson;
  /** Absent while the child has not received it. */
  dose?: PhrVaccination;
  isOpen: boolean;
  /** No date is taken while one is on its way, or the same dose could be recorded twice. */
  isBusy: boolean;
  onToggle: () => void;
  onDate: (date: string) => void;
};

/** A vaccine whose age has come. Opened, it takes the day on which the child received it. */
export function PreviousVaccine(props: Props) {
  const { vaccine, kind, dose, isOpen, onToggle } = props;
  const id = vaccine.qvo_vaccine_calculator_configuration_id;
  return (
    <View testID={`vaccine_${id}`} style={[styles.box, dose && styles.received]}>
      <Pressable
        testID={`vaccine_${id}_header`}
        aria-expanded={isOpen}
        onPress={onToggle}
        style={styles.head}
      >
        {dose && <QVImage source="ic_checkActive1" tintColor={themeValue('$green')} style={styles.tick} />}
        <View style={styles.words}>
          <Text style={styles.name}>{vaccine.drug?.name_ar}</Text>
          {!dose && <Text style={styles.missing}>{t('didNoReceiveVaccine')}</Text>}
          <Text style={styles.line}>{`${t('vaccineForAge')} ${dueAgeText(vaccine)} (${t(kind)})`}</Text>
        </View>
        <OpeningArrow isOpen={isOpen} />
      </Pressable>
      {isOpen && <Recording {...props} />}
      <View style={styles.foot}>
        <AboutVaccine vaccine={vaccine} />
        {dose && <Text style={styles.date}>{dayText(dose.taken_at)}</Text>}
      </View>
    </View>
  );
}

function Recording({ child, dose, isBusy, onToggle, onDate }: Props) {
  const [saidYes, setSaidYes] = useState(false);
  return (
    <View style={styles.recording}>
      {/* The date takes the place of what was pressed: below it, it would not be seen to appear. */}
      {!dose && !saidYes && (
        <>
          <Text style={styles.question}>{`${t('DidReceved')} ${child.name} ${t('receivedTheVaccine')}`}</Text>
          <View style={styles.answers}>
            <QVButton
              oldStyle
              removeShadow
              label={t('yes')}
              onPress={() => setSaidYes(true)}
              containerStyle={styles.words}
            />
            <QVButton oldStyle secondary label={t('no')} onPress={onToggle} containerStyle={styles.words} />
          </View>
        </>
      )}
      {(dose || saidYes) && (
        <>
          <Text style={styles.question}>
            {t(dose ? 'ChangingDateOfReceivingV' : 'TheDateTheVaccineWasReceived')}
          </Text>
          {isBusy ? (
            <View style={styles.busy}>
              <Spinner />
            </View>
          ) : (
            <QVTextField
              testID="vaccine_date"
              type="date"
              mandatory
              removePlaceHolder
              placeholder={t('theDate')}
              minDate={dateOfDay(child.date_of_birth)}
              maxDate={new Date()}
              defaultDate={dateOfDay(dose?.taken_at)}
              onChangeText={onDate}
              style={styles.field}
            />
          )}
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  box: {
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
    backgroundColor: '$gray8',
  },
  received: { backgroundColor: 'white' },
  head: { minHeight: 44, flexDirection: 'row', gap: 10, paddingTop: 12 },
  tick: { width: 24, height: 24 },
  words: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  line: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  missing: { color: '$red4', fontSize: '$11n', lineHeight: 22 },
  foot: {
    minHeight: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  date: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  recording: { gap: 10, marginTop: 12, paddingTop: 12, borderTopWidth: 1, borderColor: '$gray6' },
  question: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  answers: { flexDirection: 'row', gap: 12 },
  busy: { height: 60, justifyContent: 'center' },
  field: { marginBottom: 0 },
});
