import { useState } from 'react';
import type { LabSlot } from '#/core/records/orders';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { hoursText } from '#/core/time/dates';
import { orderStyles } from '#/store/orders/orderStyles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const SHOWN_AT_FIRST = 8;

type Props = { slots: LabSlot[]; chosen?: LabSlot; onChoose: (slot: LabSlot) => void };

/** Two hours a row, from left to right in both languages. */
export function SlotGrid({ slots, chosen, onChoose }: Props) {
  const [showsAll, setShowsAll] = useState(false);

  if (slots.length === 0) {
    return <Text style={[orderStyles.error, orderStyles.centred]}>{t('NoAppointmentsAvailable')}</Text>;
  }
  return (
    <>
      <RowFromLeft style={styles.grid}>
        {(showsAll ? slots : slots.slice(0, SHOWN_AT_FIRST)).map((slot) => {
          const isChosen = slot.from === chosen?.from;
          return (
            <Pressable
              key={slot.from}
              testID={`slot_${slot.from}`}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => onChoose(slot)}
              style={[styles.cell, isChosen && styles.chosen]}
            >
              <Text style={[styles.time, isChosen && styles.chosenTime]}>
                {hoursText([slot.from, slot.to])}
              </Text>
            </Pressable>
          );
        })}
      </RowFromLeft>
      {!showsAll && (
        <Pressable onPress={() => setShowsAll(true)} style={styles.more}>
          <QVImage source="ic_add_plus" tintColor={themeValue('$primaryColor')} style={styles.plus} />
          <Text style={orderStyles.strong}>{t('viewMoreAppointments')}</Text>
        </Pressable>
      )}
    </>
  );
}

const styles = createStyles({
  grid: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  cell: {
    width: '48.8%',
    minHeight: 44,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray7',
    borderRadius: 10,
    backgroundColor: '$gray7',
  },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  time: { color: '$gray1', fontSize: '$11n', lineHeight: 21, textAlign: 'center' },
  chosenTime: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
  more: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  plus: { width: 18, height: 18 },
});
