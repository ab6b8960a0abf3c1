import { useState } from 'react';
import { ScrollView } from 'react-native';
import { noteTyping } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { QVButton } from '#/ui/buttons/QVButton';
import { DateWheel } from '#/ui/fields/DateWheel';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { Text } from '#/ui/text/Text';
import { isLossDayMeant, type OutcomeCallback } from './endPregnancy';

/** The wheels are heavy to draw, so they wait until the screen has come in. */
const WHEELS_DELAY = 300;

/** Asks on which day a pregnancy was lost. */
export function QVPickDate({ navigation, route }: ScreenProps<{ onPress?: OutcomeCallback }>) {
  const lastPeriod = useAppSelector((state) => state.pregnancy?.date_of_last_period_first_day);
  // She tells it once, though her session end at that moment.
  const { draft, change, drop } = useFormDraft('loss', lastPeriod, { day: '' });
  const { day } = draft;
  const [isIn, setIsIn] = useState(false);
  useAfter(WHEELS_DELAY, () => setIsIn(true));
  const [confirm, isSaving] = useAction(async () => {
    if (!(await isLossDayMeant(day, lastPeriod))) return;
    if (!(await route.params.onPress?.('Miscarriage', undefined, day))) return;
    drop();
    closeScreen({ navigation, route });
  });
  if (!isIn) return null;

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text style={styles.text}>{t('miscarriageCalenderSubTitle')}</Text>
      <DateWheel
        mode="date"
        value={dateOfDay(day)}
        minimumDate={dateOfDay(lastPeriod)}
        maximumDate={new Date()}
        onChange={(date) => {
          noteTyping();
          change({ day: isoDay(date) });
        }}
      />
      <Text style={styles.note}>{t('lossEndsFollowing')}</Text>
      <QVButton label={t('recordLoss')} disabled={!day} loading={isSaving} onPress={confirm} />
    </ScrollView>
  );
}

const styles = createStyles({
  content: { flexGrow: 1, justifyContent: 'center', gap: 32, padding: 20 },
  note: { color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  text: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
});
