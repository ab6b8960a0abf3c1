import { useIsFocused } from '@react-navigation/native';
import { View } from 'react-native';

import { QVCallDoctorCTA } from '#/content/shared/QVCallDoctorCTA';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { PisGroupCommunity } from '#/pregnancy/cards/PisGroupCommunity';
import { QVSubscribeNow } from '#/pregnancy/cards/QVSubscribeNow';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { BeginAnew } from '#/pregnancy/shared/BeginAnew';
import { hasNewborn, hasNoBaby } from '#/pregnancy/shared/isPregnant';
import { readPast } from '#/pregnancy/shared/takePregnancy';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { useReply } from '#/ui/hooks/useReply';
import { HomePage } from './HomePage';
import { AddNewborn, Babies, RenderPregnancyCalculatorWidget } from './recordCards';
import { useStoredChild } from './useStoredChild';
import { Weeks } from './Weeks';

/** The pregnancy edition's home. */
export function QVPregnancyDetails() {
  const tellsOfWeeks = useTellsOfWeeks();
  const isPastUnknown = useAppSelector((state) => state.lastPregnancy === null);
  const isChildAwaited = useAppSelector((state) => state.awaitsChild === true && !hasNoBaby());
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
          <Babies />
          {/* Whoever has lost a child is not reminded of it. */}
          {hasNewborn() ? <PisGroupCommunity /> : isChildAwaited && <AddNewborn />}
          <QVSubscribeNow title={hasNewborn() ? undefined : 'homeSubscribeDesc'} />
          <BeginAnew />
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
