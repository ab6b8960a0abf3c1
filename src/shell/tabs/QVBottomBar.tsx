import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ParamListBase } from '@react-navigation/native';

import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { isRTL } from '#/platform/language';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { ScreenGuard } from '#/shell/navigation/ScreenGuard';
import { Behind } from '#/ui/overlays/layers';
import { QVPregnancyBar } from './QVPregnancyBar';
import { QVUserBar } from './QVUserBar';
import { mainTabs, pregnancyTabs } from './tabs';

const Tabs = createBottomTabNavigator<ParamListBase>();

/** The first screen of the app: the tabs of its edition and language. */
export function QVBottomBar() {
  const childPage = useAppSelector((state) => state.general.childPage);
  const isPregnancy = isPregnancyApp();
  const tellsOfWeeks = useTellsOfWeeks();
  const tabs = isPregnancy
    ? pregnancyTabs(childPage !== false && childPage.payload, tellsOfWeeks)
    : mainTabs(isRTL());

  return (
    <Tabs.Navigator
      initialRouteName={isPregnancy ? 'QVPregnancyPISTAB' : 'QVCallDoctorTab'}
      // That tab asks before the back button leaves the app.
      backBehavior="initialRoute"
      screenOptions={{ headerShown: false }}
      screenLayout={({ navigation, children }) => (
        <Behind layer="choices">
          <ScreenGuard navigation={navigation}>{children}</ScreenGuard>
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
