import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, use, useEffect, useState } from 'react';
import { Image, StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ifIphoneX } from '#/core/ifIphoneX';
import { goBack } from '#/core/navigation';
import { createStyles, themeValue } from '#/core/styles';
import { navigationBack } from '#/ui/headerButtons';
import { KeyboardScrollView } from '#/ui/KeyboardScrollView';
import { Text } from '#/ui/Text';

type Props = {
  titleText: string;
  subTitleText?: string;
  /** The form. The panel around it keeps it off the edges. */
  content: ReactNode;
};

/** The frame of the screens around a sign-in: a picture with the way back and a title, and a panel for the form. */
export function QVAuthHeaderContainer({ titleText, subTitleText, content }: Props) {
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  return (
    <KeyboardScrollView showsVerticalScrollIndicator={false} style={styles.screen}>
      <DarkStatusBar />
      <View style={[styles.header, { minHeight: ifIphoneX(260, 240), paddingTop: top + 4 }]}>
        <Image source={require('#/assets/login_header_bg.png')} resizeMode="stretch" style={styles.picture} />
        {navigationBack(goBack, themeValue('$gray1'))}
        <Text accessibilityRole="header" style={styles.title}>
          {titleText}
        </Text>
        {subTitleText ? <Text style={styles.subTitle}>{subTitleText}</Text> : null}
      </View>
      <View style={[styles.panel, { minHeight: height * 1.5 }]}>{content}</View>
    </KeyboardScrollView>
  );
}

/** Only while its screen is on top: those above it have a coloured bar. */
function DarkStatusBar() {
  const navigation = use(NavigationContext);
  const [isOnTop, setIsOnTop] = useState(true);

  useEffect(() => {
    const ends = [
      navigation?.addListener('focus', () => setIsOnTop(true)),
      navigation?.addListener('blur', () => setIsOnTop(false)),
    ];
    return () => {
      for (const end of ends) end?.();
    };
  }, [navigation]);

  return isOnTop && <StatusBar animated barStyle="dark-content" />;
}

/** How far the panel reaches up over the picture. */
const OVERLAP = 54;

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  header: { paddingBottom: OVERLAP + 16 },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  title: {
    marginTop: 4,
    paddingHorizontal: 20,
    fontFamily: '$fontBoldNew',
    fontSize: '$22n',
    lineHeight: 34,
  },
  subTitle: { paddingHorizontal: 20, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
  panel: {
    marginTop: -OVERLAP,
    paddingTop: 24,
    paddingHorizontal: 20,
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
});
