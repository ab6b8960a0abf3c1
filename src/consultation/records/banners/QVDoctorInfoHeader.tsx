import { View } from 'react-native';
import { specialtyOf } from '#/consultation/shared/consultationRecord';
import type { Doctor } from '#/core/records/consultations';
import { createStyles, themeValue } from '#/core/theme/styles';
import { leftToRight } from '#/ui/leftToRight';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

type Props = {
  locationData?: Doctor | null;
  /** "YYYY-MM-DD HH:mm:ss". Its day is shown as it stands, in every time zone. */
  consultationDate?: string | null;
  /** Without the doctor's specialty. */
  newDesign?: boolean;
};

/** The strip at the top of a banner: who the doctor was, and when. */
export function QVDoctorInfoHeader({ locationData, consultationDate, newDesign }: Props) {
  const day = consultationDate?.slice(0, 10).split('-').reverse().join('-');
  return (
    <View style={styles.strip}>
      <DoctorLine
        image={locationData?.imageLink || locationData?.image}
        name={locationData?.name}
        about={newDesign ? undefined : specialtyOf(locationData)}
      />
      {day ? (
        <View style={styles.date}>
          <QVImage source="ic_clock_reskin2" tintColor={themeValue('$gray3')} style={styles.icon} />
          <Text style={styles.small}>{leftToRight(day)}</Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = createStyles({
  strip: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  small: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  date: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
});
