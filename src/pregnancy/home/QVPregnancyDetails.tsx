import { useIsFocused } from '@react-navigation/native';
import { View } from 'react-native';

import { QVCallDoctorCTA } from '#/content/shared/QVCallDoctorCTA';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { PisGroupCommunity } from '#/pregnancy/cards/PisGroupCommunity';
import { QVSubscribeNow } from '#/pregnancy/cards/QVSubscribeNow';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { readPast } from '#/pregnancy/shared/takePregnancy';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { useReply } from '#/ui/hooks/useReply';
import { HomePage } from './HomePage';
import { RenderPregnancyCalculatorWidget } from './recordCards';
import { useStoredChild } from './useStoredChild';
import { Weeks } from './Weeks';

/** The pregnancy edition's home. */
export function QVPregnancyDetails() {
  const tellsOfWeeks = useTellsOfWeeks();
  const isPastUnknown = useAppSelector((state) => state.lastLoss === null);
  const isInView = useIsFocused();
  useStoredChild(isInView);
  // They outlast the weeks, whose end they are about.
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();

  return (
    <View style={styles.screen}>
      {tellsOfWeeks ? (
        <Weeks isInView={isInView} onEnd={pregnancyStatusPopup} />
      ) : (
        <HomePage>
          {isPastUnknown && <UntilPastIsKnown />}
          <QVCallDoctorCTA bigView />
          <PisGroupCommunity />
          <QVSubscribeNow />
        </HomePage>
      )}
      {popups}
    </View>
  );
}

/** Nobody who may have lost a child reads of weeks. But on a bad line she can still count those of another one. */
function UntilPastIsKnown() {
  const { failure } = useReply(readPast);
  return failure ? <RenderPregnancyCalculatorWidget /> : null;
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
