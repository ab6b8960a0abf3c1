import { Dimensions, ScrollView, View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { Navigation, ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Params = {
  /** `actionsLbl` stands above the buttons. */
  info: { title: string; subTitle: string; actionsLbl?: string };
  actions: {
    label: string;
    onPress: (navigation: Navigation) => void;
    secondary?: boolean;
  }[];
};

const screen = Dimensions.get('window');
const { top = 0, bottom = 0 } = initialWindowMetrics?.insets ?? {};
const artworkSize = { width: (screen.width * 5) / 12, height: (screen.height * 15) / 64 };

/** Tells that something has been sent, and offers what to do next. */
export function QVThanksPage({ navigation, route }: ScreenProps<Params>) {
  const { info, actions } = route.params;
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.column}>
      <View style={styles.message}>
        <QVImage source={pregnancyValue('ic_donePregnancy', 'illu_celebration')} style={artworkSize} />
        <Text accessibilityRole="header" style={styles.title}>
          {info.title}
        </Text>
        <Text style={styles.subTitle}>{info.subTitle}</Text>
      </View>
      {info.actionsLbl ? <Text style={styles.note}>{info.actionsLbl}</Text> : null}
      {actions.map(({ label, onPress, secondary }) => (
        <QVButton
          key={label}
          label={label}
          secondary={secondary}
          removeShadow
          disablePressedEffect
          onPress={() => onPress(navigation)}
          containerStyle={styles.action}
        />
      ))}
    </ScrollView>
  );
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  column: { flexGrow: 1, paddingTop: top + 16, paddingBottom: bottom + 16, paddingHorizontal: 20 },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 24 },
  title: {
    marginTop: 24,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 34,
    textAlign: 'center',
  },
  subTitle: { marginTop: 4, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  note: {
    marginBottom: 8,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 21,
    textAlign: 'center',
  },
  action: { marginTop: 8 },
});
