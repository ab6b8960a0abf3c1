import { type Ref, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { type ExpandRowRecord, QVExpandRow } from './QVExpandRow';

export type QVExpandListHandle = {
  /** The ticked reasons in the order of their ticking, and what was typed. */
  value(): { selectedReasons: number[]; otherTxt: string };
};

type Props = {
  ref?: Ref<QVExpandListHandle>;
  data?: ExpandRowRecord[] | Record<number, ExpandRowRecord>;
  /** The `reason_id` of the row that takes a text. */
  otherId?: number | string;
};

/** Rows that open on a text or on reasons to tick. */
export function QVExpandList({ ref, data = {}, otherId = '' }: Props) {
  const [selectedReasons, setSelectedReasons] = useState<number[]>([]);
  const [otherText, setOtherText] = useState('');
  useImperativeHandle(ref, () => ({ value: () => ({ selectedReasons, otherTxt: otherText }) }));

  const tick = (id: number, isTicked: boolean) =>
    setSelectedReasons((ids) => [...ids.filter((one) => one !== id), ...(isTicked ? [id] : [])]);

  return (
    <View style={styles.list}>
      {Object.entries(data).map(([key, row], position) => (
        <QVExpandRow
          key={key}
          testID={`item_${position}`}
          row={row}
          isFreeText={row.reason_id !== undefined && String(row.reason_id) === String(otherId)}
          selectedReasons={selectedReasons}
          onTick={tick}
          onText={setOtherText}
        />
      ))}
    </View>
  );
}

const styles = createStyles({ list: { gap: 8 } });
