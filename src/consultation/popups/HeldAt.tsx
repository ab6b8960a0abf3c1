import { View } from 'react-native';
import { consultationTime } from '#/consultation/shared/consultationTime';
import { heldAt } from '#/core/records/consultations';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/utils/moments';
import { Detail } from '#/ui/frame/Detail';
import { leftToRight } from '#/ui/text/leftToRight';

/** When a consultation took place, on the phone's own clock, as its records tell it. */
export function HeldAt({ consultation }: { consultation: Parameters<typeof heldAt>[0] }) {
  const moment = heldAt(consultation);
  const { time } = consultationTime(moment);
  if (!time) return null;
  const date = localMoment(moment).format('DD-MM-YYYY');
  return (
    <View style={styles.row}>
      <Detail icon="ic_calendar_reskin" testID="consultationDate" text={leftToRight(date)} />
      <Detail icon="ic_clock_reskin2" testID="consultationTime" text={time} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
});
