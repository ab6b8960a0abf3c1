import type { ReactNode } from 'react';
import { View } from 'react-native';

import { QVBridge } from '#/bridge/QVBridge';
import { useSecondsWaited, waitTitle } from '#/consultation/shared/waitClock';
import { trackEvent } from '#/core/analytics';
import type { Doctor } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVProgressBar } from '#/ui/status/QVProgressBar';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/** The events of a wait, by their second. */
const phases: Record<number, string> = {
  60: 'app_waiting_room_ph_1',
  120: 'app_waiting_room_ph_2',
  240: 'app_waiting_room_ph_3',
};

type Props = {
  id: number | undefined;
  doctor?: Doctor;
  medium?: string;
  /** Draws the line under the bars. */
  headerIcon?: () => ReactNode;
  hideEntertainment?: boolean;
  /** Nobody knows how the consultation stands. */
  isOutOfReach?: boolean;
};

/** Says how far the wait has come, and what happens next once a doctor has taken the consultation. */
export function ProgressCard(props: Props) {
  const { id, doctor, medium, headerIcon, hideEntertainment, isOutOfReach } = props;
  const seconds = useSecondsWaited(id, {
    hasDoctor: Boolean(doctor),
    onTick(counted) {
      if (phases[counted]) trackEvent(phases[counted]);
      QVBridge.updateWidgetTime?.();
    },
  });
  const rightToLeft = isRTL() ? styles.row : styles.reversedRow;

  return (
    <View>
      <AnnouncedText accessibilityRole="header" style={styles.title}>
        {t(waitTitle({ doctor, medium }, seconds, isOutOfReach))}
      </AnnouncedText>
      <Text style={styles.note}>{t('pleaseWait')}</Text>
      {!doctor && (
        <>
          {/* The title says as much. */}
          <View aria-hidden style={[styles.bars, rightToLeft]}>
            {[0, 1, 2].map((bar) => (
              <QVProgressBar
                key={bar}
                progress={1 - filledShare(bar, seconds)}
                customStyle={[styles.bar, rightToLeft]}
                progressStyle={styles.filled}
              />
            ))}
          </View>
          {headerIcon?.()}
          {!hideEntertainment && <View style={styles.separator} />}
        </>
      )}
    </View>
  );
}

/** A bar for each of the first two minutes. The third fills anew in every further one. */
function filledShare(bar: number, seconds: number): number {
  const sinceItsStart = Math.max(seconds - bar * 60, 0);
  return (bar === 2 ? sinceItsStart % 60 : Math.min(sinceItsStart, 60)) / 60;
}

const styles = createStyles({
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30, textAlign: 'center' },
  note: { marginBottom: 12, color: '$gray3', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  row: { flexDirection: 'row' },
  reversedRow: { flexDirection: 'row-reverse' },
  bars: { gap: 8 },
  bar: { flex: 1, height: 5, borderRadius: 3, overflow: 'hidden', backgroundColor: '$gray6' },
  filled: { borderRadius: 3, backgroundColor: '$primaryColor' },
  separator: { height: 1, backgroundColor: '$gray6' },
});
