import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { goBack } from '#/core/navigation';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { Text } from '#/ui/text/Text';
import { AuthFrame } from './AuthFrame';

type Props = {
  titleText: string;
  subTitleText?: string;
  /** The form. The panel around it keeps it off the edges. */
  content: ReactNode;
  /** How far below a field the screen goes on that should stay free of the keyboard with it. */
  roomBelowField?: number;
};

/** The frame of the screens around a sign-in: the way back, a title on a picture, and a panel for the form. */
export function QVAuthHeaderContainer({ titleText, subTitleText, content, roomBelowField }: Props) {
  const { height } = useWindowDimensions();
  return (
    <>
      <DarkStatusBar />
      <AuthFrame
        picture={require('#/assets/login_header_bg.png')}
        pictureHeight={device.os === 'ios' ? 260 : 240}
        roomBelowField={roomBelowField}
        bar={navigationBack(goBack, themeValue('$gray1'))}
        heading={
          <>
            <Text accessibilityRole="header" style={styles.title}>
              {titleText}
            </Text>
            {subTitleText ? <Text style={styles.subTitle}>{subTitleText}</Text> : null}
          </>
        }
        panelStyle={{ minHeight: height * 1.5 }}
      >
        {content}
      </AuthFrame>
    </>
  );
}

const styles = createStyles({
  title: { marginTop: 4, fontFamily: '$fontBoldNew', fontSize: '$22n', lineHeight: 34 },
  subTitle: { marginTop: 4, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
});
