import { countryOfNumber } from '#/core/countries/countries';
import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { clockIn, isOnClockOf } from '#/directory/shared/placeClock';
import { countryName } from '#/ui/countries/CountryRow';
import { Text } from '#/ui/text/Text';
import { calledNumber } from './calledNumber';
import { bookedHour } from './consultationTime';

/** Who books for somebody abroad tells them the hour: it is another one by the clock there. */
export function HourThere({ consultation }: { consultation: Partial<Consultation> }) {
  const member = useAppSelector((state) => state.loggedUser);
  const country = countryOfNumber(calledNumber(consultation, member).phone ?? '');
  const here = localMoment(consultation.scheduled_to);
  const there = clockIn(here, country?.country_id);
  if (!country || there?.utcOffset() === here.utcOffset()) return null;
  // Some countries decide from year to year when their clocks change.
  if (!there) {
    return isOnClockOf(country.country_id) ? null : <Text style={styles.text}>{t('hourOfThisPhone')}</Text>;
  }
  const place = t('clockOf', countryName(country));
  return <Text style={styles.text}>{`${place}: ${listed([namedDay(there), bookedHour(there)])}`}</Text>;
}

const styles = createStyles({
  text: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
