import { useNavigation, usePreventRemove, useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { goBack } from '#/core/navigation';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { navigationBack } from '../buttons/headerButtons';
import { useIsInFront } from '../hooks/useIsInFront';
import { QVImage } from '../icons/QVImage';
import { useBackButton } from '../overlays/backButton';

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
  const isInFront = useIsInFront();
  useBackButton(true, backAction);
  const takesSwipe = device.os === 'ios' && isInFront && props.backAction;

  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      {takesSwipe && <SwipeBack backAction={backAction} />}
      <View style={styles.header}>
        {customHeader ?? <QVImage source={logo} tintColor="white" style={styles.logo} />}
        <View style={styles.back}>{customBack ?? navigationBack(backAction)}</View>
      </View>
      <View style={[styles.body, props.scrollViewStyle]}>{props.children}</View>
    </View>
  );
}

/** An iPhone's swipe would close the screen past its back action. */
function SwipeBack({ backAction }: { backAction: () => void }) {
  const navigation = useNavigation();
  const { key } = useRoute();
  usePreventRemove(true, ({ data: { action } }) => {
    // Only the stack itself, reporting a gesture, names both the screen and its own state.
    const isSwipe = action.type === 'POP' && action.source === key && action.target !== undefined;
    if (isSwipe) backAction();
    else navigation.dispatch(action);
  });
  return null;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$primaryColor' },
  // It grows with a title in large letters.
  header: { minHeight: 60, alignItems: 'center', justifyContent: 'center' },
  back: { position: 'absolute', top: 0, bottom: 0, start: 0, justifyContent: 'center' },
  logo: { width: 150, height: 40 },
  body: {
    flex: 1,
    paddingHorizontal: 20,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: 'white',
  },
});
