import { View } from 'react-native';

import { updateLactationReminder } from '#/core/endpoints';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { QVToggleSwitch } from '#/ui/choices/QVToggleSwitch';
import { useFollowedState } from '#/ui/hooks/followedState';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { AlarmRow } from '../AlarmRow';

type Props = {
  id: number;
  time: string;
  /** As it is shown. */
  kindOfMilk: string;
  status: number;
  isLatest: boolean;
  editMode: boolean;
  onDelete: () => void;
};

/** A feeding alarm. Its switch moves at once, and back when the server doesn't follow. */
export function QVAlarmItem({ id, time, kindOfMilk, status, ...row }: Props) {
  const [isOn, setIsOn] = useFollowedState(Boolean(Number(status)));
  const shownTime = convertTo12(time, true);
  const name = `${kindOfMilk} ${shownTime}`;

  const [turn] = useAction(
    async (on: boolean) => {
      setIsOn(on);
      const response = await updateLactationReminder({ id, status: on ? 1 : 0 });
      if (response.code !== 200) {
        setIsOn(!on);
        showAllResponseMessage(response);
      }
    },
    { isAside: true },
  );

  return (
    <AlarmRow {...row} name={name}>
      <View style={styles.lines}>
        <Text style={styles.kind}>{kindOfMilk}</Text>
        <Text style={styles.time}>{shownTime}</Text>
      </View>
      {!row.editMode && <QVToggleSwitch checked={isOn} label={name} onValueChange={turn} />}
    </AlarmRow>
  );
}

const styles = createStyles({
  lines: { flex: 1 },
  kind: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  time: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
