/*
 * Asks in two steps whether the pregnancy has ended and how, and passes the answer to the callback
 * it was given. A yes reveals the second question in the same sheet; a no closes it. Each outcome
 * carries its own way on: the callback at once, or another screen that receives the callback to
 * finish the report. Whether a birth is offered depends on the family's children and on the weeks
 * passed.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayOf } from '#/core/time/days';
import { useChildren } from '#/pregnancy/child/useChildren';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { EARLIEST_BIRTH_WEEKS, weeksPassed } from '#/pregnancy/shared/weeks';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import type { OutcomeCallback } from './endPregnancy';

/**
 * `reported` is the fixed name for analytics, and also serves as the React key and to mark the
 * chosen button. It must stay unique and independent of the language, unlike `label`.
 */
type Outcome = { label: string; reported: string; follow: () => void };

/** The view of the sheet that asks whether the pregnancy has ended, and how. */
export function PregnancyEndPopup({ howDidThePregnancyEnd }: { howDidThePregnancyEnd: OutcomeCallback }) {
  const pregnancy = usePregnancy();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  // A birth does not add a child again that the family has already.
  const lastPeriod = dayOf(pregnancy?.date_of_last_period_first_day);
  // Searches from the end for a child born at least the minimum number of weeks after the last
  // period began. Older siblings, born before that day, give a negative difference and are passed
  // over.
  const newborn = useChildren().findLast(
    (child) => dayOf(child.date_of_birth).diff(lastPeriod, 'week') >= EARLIEST_BIRTH_WEEKS,
  );
  // A matching child is enough by itself, even if the weeks counted for the pregnancy fall short.
  const canBeBirth = newborn || weeksPassed(pregnancy) >= EARLIEST_BIRTH_WEEKS;
  const closeSheet = useCloseSheet();
  // Starts as false, so "no" looks chosen before anything has been pressed.
  const [hasEnded, setHasEnded] = useState(false);
  const [chosen, setChosen] = useState<string>();

  const answer = (isYes: boolean) => {
    setHasEnded(isYes);
    if (!isYes) closeSheet();
    trackEvent('Birth Question Clicked', { BirthAnswer: isYes ? 'Yes' : 'No' });
  };

  const birth: Outcome = {
    label: t('Birth'),
    reported: 'Birth',
    // A known newborn is reported straight away with its delivery method and birth date. A user
    // who is not logged in also skips the form, and then the method is empty and the date
    // undefined. A member without a matching child goes to the form for a new person, which gets
    // the callback; an empty gender is turned into undefined for it.
    follow: () =>
      newborn || !isMember
        ? howDidThePregnancyEnd('Birth', newborn?.delivery_method ?? '', newborn?.date_of_birth)
        : navigate('QVAddEditPHRPerson', {
            gender: pregnancy?.baby_gender || undefined,
            pregnancyCallBack: howDidThePregnancyEnd,
          }),
  };
  const others: Outcome[] = [
    {
      label: t('miscarriage'),
      reported: 'Abortion',
      // The callback is not called here but travels to the date screen, which calls it once a day
      // has been confirmed.
      follow: () => navigate('QVPickDate', { onPress: howDidThePregnancyEnd }),
    },
    {
      label: t('ThereW\u064basNoPregnancy'),
      reported: 'False Pregnancy',
      // The empty string is this outcome's value for the callback; no method or date goes with it.
      follow: () => howDidThePregnancyEnd(''),
    },
  ];

  // The sheet closes before the outcome is followed, since that may open another screen.
  const choose = ({ reported, follow }: Outcome) => {
    setChosen(reported);
    closeSheet();
    follow();
    trackEvent('Pregnancy outcome selected', { PregnancyOutcome: reported });
  };

  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('pregnancyJournyHeader')}
      </Text>
      <Text style={styles.question}>{t('Has\u0640the\u0640pregnancy\u0640ended')}</Text>
      <View style={styles.row}>
        <Choice testID="has_ended" label={t('yes')} isChosen={hasEnded} onPress={() => answer(true)} />
        <Choice label={t('no')} isChosen={!hasEnded} onPress={() => answer(false)} />
      </View>
      {hasEnded && (
        <>
          <Text style={styles.question}>{t('HowDidThePregnancyPeriodEnd')}</Text>
          <View style={styles.row}>
            {(canBeBirth ? [birth, ...others] : others).map((outcome) => (
              <Choice
                key={outcome.reported}
                label={outcome.label}
                isChosen={chosen === outcome.reported}
                onPress={() => choose(outcome)}
              />
            ))}
          </View>
        </>
      )}
    </View>
  );
}

/**
 * The spread comes first, so the settings after it win over anything of the same name in the
 * passed props. The chosen button is the one without the secondary look.
 */
function Choice({ isChosen, ...button }: QVButtonProps & { isChosen: boolean }) {
  return (
    <QVButton
      {...button}
      secondary={!isChosen}
      removeShadow
      containerStyle={styles.choice}
      labelStyle={styles.choiceLabel}
    />
  );
}

const styles = createStyles({
  sheet: { gap: 16, padding: 16, paddingBottom: 24 },
  heading: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$18n', textAlign: 'center' },
  question: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  row: { flexDirection: 'row', gap: 8 },
  choice: { flex: 1, paddingHorizontal: 4 },
  choiceLabel: { fontSize: '$12n' },
});
