import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '#/core/navigation';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { navigationBack } from './buttons/headerButtons';
import { useBackButton } from './overlays/backButton';
import { QVImage } from './QVImage';

type Props = {
  /** What "back" does. Without it, it goes back one screen. */
  backAction?: () => void;
  /** In place of the back button. An empty view leaves it out. */
  customBack?: ReactNode;
  /** In place of the logo. */
  customHeader?: ReactNode;
  scrollViewStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The frame of the consultation's screens: the way back and the logo above a white body. */
export function QVConsultationTemplate(props: Props) {
  const { backAction = goBack, customBack, customHeader } = props;
  const { top } = useSafeAreaInsets();
  const logo = pregnancyValue('ic_ar_preg_logo', isRTL() ? 'ic_userAppNewLogo' : 'engic_userAppNewLogo');
  useBackButton(true, backAction);

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.header}>
        <View style={styles.middle}>
          {customHeader ?? <QVImage source={logo} tintColor="white" style={styles.logo} />}
        </View>
        {customBack ?? navigationBack(backAction)}
      </View>
      <View style={[styles.body, props.scrollViewStyle]}>{props.children}</View>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$primaryColor' },
  header: { minHeight: 60, flexDirection: 'row', alignItems: 'center' },
  middle: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  logo: { width: 150, height: 40 },
  body: {
    flex: 1,
    paddingHorizontal: 20,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: 'white',
  },
});
