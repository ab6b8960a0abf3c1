import { View } from 'react-native';
import { specialtyOf } from '#/consultation/shared/consultationRecord';
import type { Doctor } from '#/core/records/consultations';
import { createStyles } from '#/core/theme/styles';
import { Detail } from '#/ui/Detail';
import { dayText } from '#/ui/dayText';
import { DoctorLine } from '#/ui/people/DoctorLine';

type Props = {
  locationData?: Doctor | null;
  /** "YYYY-MM-DD HH:mm:ss". Its day is shown as it stands, in every time zone. */
  consultationDate?: string | null;
  /** Without the doctor's specialty. */
  newDesign?: boolean;
};

/** The strip at the top of a banner: who the doctor was, and when. */
export function QVDoctorInfoHeader({ locationData, consultationDate, newDesign }: Props) {
  return (
    <View style={styles.strip}>
      <DoctorLine
        image={locationData?.imageLink || locationData?.image}
        name={locationData?.name}
        about={newDesign ? undefined : specialtyOf(locationData)}
      />
      <Detail icon="ic_clock_reskin2" text={dayText(consultationDate?.slice(0, 10))} />
    </View>
  );
}

const styles = createStyles({
  strip: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
