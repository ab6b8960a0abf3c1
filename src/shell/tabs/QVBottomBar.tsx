import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ParamListBase } from '@react-navigation/native';

import { useState } from 'react';
import { useLeftConsultation } from '#/consultation/shared/running';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { isRTL } from '#/platform/language';
import { hasLostLast } from '#/pregnancy/shared/isPregnant';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { ScreenGuard } from '#/shell/navigation/ScreenGuard';
import { Behind } from '#/ui/overlays/layers';
import { QVPregnancyBar } from './QVPregnancyBar';
import { QVUserBar } from './QVUserBar';
import { mainTabs, pregnancyTabs } from './tabs';

const Tabs = createBottomTabNavigator<ParamListBase>();

/** These have the card of a consultation that goes on among their own. */
const WITH_DOCTORS_CARD = ['QVCallDoctorTab', 'QVContentTab', 'QVQuestionsTab', 'QVPregnancyPISTAB'];

/** The first screen of the app: the tabs of its edition and language. */
export function QVBottomBar() {
  const childPage = useAppSelector((state) => state.general.childPage);
  const isPregnancy = isPregnancyApp();
  const hasLeftDoctor = useLeftConsultation() !== null;
  const tellsOfWeeks = useTellsOfWeeks();
  const tabs = isPregnancy
    ? pregnancyTabs(childPage !== false && childPage.payload, tellsOfWeeks)
    : mainTabs(isRTL());

  // Nobody who has just lost a child begins among the babies of others.
  const [first] = useState(() =>
    !isPregnancy ? 'QVCallDoctorTab' : hasLostLast() ? 'QVPregnancyLifeTab' : 'QVPregnancyPISTAB',
  );

  return (
    <Tabs.Navigator
      // That tab gives way to the children's, and a navigator breaks on a first tab that it lacks.
      initialRouteName={tabs.some(({ name }) => name === first) ? first : 'QVPregnancyPISTAB'}
      // That tab asks before the back button leaves the app.
      backBehavior="initialRoute"
      screenOptions={{ headerShown: false }}
      screenLayout={({ navigation, route, children }) => (
        <Behind layer="choices">
          <ScreenGuard navigation={navigation}>{children}</ScreenGuard>
          {hasLeftDoctor && !WITH_DOCTORS_CARD.includes(route.name) && <QVWaitingDoctorBanner innerPages />}
        </Behind>
      )}
      tabBar={(props) =>
        isPregnancy ? <QVPregnancyBar {...props} tabs={tabs} /> : <QVUserBar {...props} tabs={tabs} />
      }
    >
      {tabs.map(({ name, screen }) => (
        <Tabs.Screen
          key={name}
          name={name}
          component={screen}
          initialParams={{}}
          // The home has duties at the start, also where another tab shows first.
          options={{ lazy: name !== 'QVCallDoctorTab' }}
        />
      ))}
    </Tabs.Navigator>
  );
}
