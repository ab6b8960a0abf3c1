import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVNotificationCenterBtn } from '#/home/shared/QVNotificationCenterBtn';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { LoggedUserComponent, LoginComponent } from './headerControls';

/** The home's title, behind which a mother turns to one of her children. */
export function JourneyHeader() {
  const member = useAppSelector((state) => state.loggedUser);
  const tellsOfWeeks = useTellsOfWeeks();
  return (
    <View style={styles.row}>
      <Pressable
        testID="choose_child"
        onPress={() => (member ? navigate('QVChooseChild') : openAuthFlow())}
        style={({ pressed }) => [styles.chooser, pressed && styles.pressed]}
      >
        <View style={styles.circle}>
          <QVImage
            source={tellsOfWeeks ? 'ic_fetus' : 'ic_home'}
            tintColor={themeValue('$primaryColor')}
            style={styles.fetus}
          />
        </View>
        <Text style={styles.title}>{t(tellsOfWeeks ? 'pregnancyJournyHeader' : 'tabBarHome')}</Text>
        <QVImage source="ic_arrow_down" tintColor="white" style={styles.arrow} />
      </Pressable>
      {member ? (
        <>
          <QVNotificationCenterBtn />
          <LoggedUserComponent loggedUser={member} />
        </>
      ) : (
        <LoginComponent />
      )}
    </View>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingTop: 10,
    paddingHorizontal: 16,
  },
  chooser: { minWidth: 180, minHeight: 44, flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  pressed: { opacity: 0.6 },
  circle: { padding: 6, borderRadius: 18, backgroundColor: 'white' },
  fetus: { width: 24, height: 24 },
  title: { flexShrink: 1, color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  arrow: { width: 18, height: 18 },
});
