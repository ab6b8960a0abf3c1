import { useIsFocused } from '@react-navigation/native';
import { View } from 'react-native';

import { QVCallDoctorCTA } from '#/content/shared/QVCallDoctorCTA';
import { createStyles } from '#/core/theme/styles';
import { PisGroupCommunity } from '#/pregnancy/cards/PisGroupCommunity';
import { QVSubscribeNow } from '#/pregnancy/cards/QVSubscribeNow';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { HomePage } from './HomePage';
import { useStoredChild } from './useStoredChild';
import { Weeks } from './Weeks';

/** The pregnancy edition's home. */
export function QVPregnancyDetails() {
  const tellsOfWeeks = useTellsOfWeeks();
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
          <QVCallDoctorCTA bigView />
          <PisGroupCommunity />
          <QVSubscribeNow />
        </HomePage>
      )}
      {popups}
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
