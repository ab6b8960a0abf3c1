import { View } from 'react-native';
import { specialtyOf } from '#/consultation/shared/consultationRecord';
import type { Doctor } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { Detail } from '#/ui/frame/Detail';
import { useGrown } from '#/ui/hooks/useGrown';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { dayText } from '#/ui/text/dayText';

type Props = {
  locationData?: Doctor | null;
  consultationDate?: Moment | null;
  /** Without the doctor's specialty. */
  newDesign?: boolean;
};

/** The strip at the top of a banner: who the doctor was, and when. */
export function QVDoctorInfoHeader({ locationData, consultationDate, newDesign }: Props) {
  const flexBasis = useGrown(90);
  return (
    <View style={styles.strip}>
      <View style={[styles.doctor, { flexBasis }]}>
        <DoctorLine
          image={locationData?.imageLink || locationData?.image}
          name={locationData?.name}
          about={newDesign ? undefined : specialtyOf(locationData)}
        />
      </View>
      <Detail
        icon="ic_clock_reskin2"
        text={dayText(formatDate(localMoment(consultationDate), 'YYYY-MM-DD'))}
      />
    </View>
  );
}

const styles = createStyles({
  strip: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  doctor: { flex: 1, maxWidth: '100%' },
});
