/*
 * Shows a full screen of reasons to tick, with a field for the words of "other", a button that
 * sends and, outside a health programme, one that leaves without an answer. useReasons supplies
 * the list, the ticks and the answer; the screen draws them and hands the result to cancelCdm or
 * sendReasons together with the navigation. When the screen is removed, a beforeRemove listener
 * decides by the kind of action whether to call onClosed.
 */
import { useEffect, useLayoutEffect, useRef } from 'react';
import { type ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';
import { ReasonList } from './ReasonList';
import { OtherReasonField, ReasonsFrame } from './ReasonsFrame';
import { cancelCdm, closeReasons, type ReasonsRoad, sendReasons } from './sendReasons';
import { useReasons } from './useReasons';

/** The button that sends stays in sight with the field. */
const ROOM_BELOW_FIELD = 100;
/** A button, the back key or a swipe; no logout, and no call that begins. */
const CLOSING = ['POP', 'GO_BACK'];

type Heading = {
  icon?: IconName;
  tintColor?: string;
  /** The colour of a disc around the icon. */
  iconContainer?: string;
  headerLabel?: string;
  /**
   * Without a headerLabel these words take the title's style; left out, they are t('tryOn').
   */
  details?: string;
};

export type RejectReasonsParams = ReasonsRoad &
  Heading & {
    /** About leaving a health programme. Then there is a bar, with this title. */
    isCdm?: boolean;
    title?: string;
    /** What the button that goes back without an answer says. */
    backCtaTitle?: string;
  };

/** Asks why a consultation is given up or did not take place, or why a health programme is left. */
export function QVRejectReasons({ navigation, route }: ScreenProps<RejectReasonsParams>) {
  // The screen can be opened without params, and then falls back to the defaults below.
  const params = route.params ?? {};
  const { isCdm, title = '', backCtaTitle = t('close') } = params;
  const insets = useSafeAreaInsets();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { reply, reasons, selectedReasons, isReady, otherField, answer, selectReason } = useReasons(params);
  const field = useRef<QVTextFieldHandle>(null);
  const page = useRef<ScrollView>(null);

  // A layout effect runs before the screen is painted, so the bar doesn't pop in afterwards.
  useLayoutEffect(() => {
    if (!isCdm) return;
    navigation.setOptions({
      title,
      headerShown: true,
      headerStyle: { backgroundColor: themeValue('$blue6') },
      // The bar's button leaves by closeReasons, as the text button of the other look does.
      headerLeft: () => navigationBack(() => closeReasons(navigation)),
    });
  }, [navigation, title, isCdm]);

  const { onClosed } = params;
  // addListener returns its own unsubscribe, which the effect hands back as its cleanup; a new
  // onClosed therefore replaces the old listener instead of adding a second.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', ({ data: { action } }) => {
        // A removal by another action, such as RESET, does not call onClosed.
        if (CLOSING.includes(action.type)) onClosed?.();
      }),
    [navigation, onClosed],
  );

  const [submit, isSending] = useAction(async () => {
    // The programme path comes first and so skips the checks of member and field; it passes on the
    // ticked ids, not the answer.
    if (isCdm) return cancelCdm(params, selectedReasons, navigation);
    if (!isMember) return QVAlert.show({ title: t('selectReasons') });
    // The ref is empty while no field is drawn, and then there is nothing to validate.
    if (field.current && !field.current.validate()) return;
    return sendReasons(params, answer, navigation);
  });

  // A programme has the navigator's bar above it, so the top inset is added just for the other
  // look. When the field appears the content grows, and the page scrolls to its end to show it.
  // The programme's button colour waits for isReady, so that it doesn't cover the disabled look.
  return (
    <View style={[styles.screen, isCdm ? styles.white : { paddingTop: insets.top }]}>
      {!isCdm && <DarkStatusBar />}
      <KeyboardScrollView
        ref={page}
        bounces={false}
        roomBelowField={ROOM_BELOW_FIELD}
        onContentSizeChange={() => otherField && page.current?.scrollToEnd()}
        contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 16 }]}
      >
        <Head {...params} />
        <ReasonsFrame reply={reply}>
          <ReasonList
            look={isCdm ? 'programme' : 'cards'}
            reasons={reasons}
            selected={selectedReasons}
            onToggle={selectReason}
          />
        </ReasonsFrame>
        {otherField && <OtherReasonField ref={field} {...otherField} />}
        <View style={styles.buttons}>
          <QVButton
            testID="submit"
            label={t('submit')}
            disabled={!isReady}
            loading={isSending}
            onPress={submit}
            containerStyle={isCdm && isReady && styles.programmeButton}
          />
          {/* An iPhone has no back key, and nobody has to answer. */}
          {!isCdm && (
            <TextButton label={backCtaTitle} disabled={isSending} onPress={() => closeReasons(navigation)} />
          )}
        </View>
      </KeyboardScrollView>
    </View>
  );
}

/**
 * With an iconContainer the icon is 40 in size, gets no tint and sits on a disc of 72; without one
 * it is 64 and takes tintColor.
 */
function Head({ icon, tintColor, iconContainer, headerLabel, details = t('tryOn') }: Heading) {
  return (
    <View style={styles.head}>
      {icon && (
        <View style={[styles.badge, { backgroundColor: iconContainer }]}>
          <QVImage
            source={icon}
            tintColor={iconContainer ? undefined : tintColor}
            style={{ size: iconContainer ? 40 : 64 }}
          />
        </View>
      )}
      {headerLabel ? (
        <Text accessibilityRole="header" style={styles.title}>
          {headerLabel}
        </Text>
      ) : null}
      <Text style={headerLabel ? styles.details : styles.title}>{details}</Text>
    </View>
  );
}

/**
 * Both content and buttons grow, which pushes the buttons to the bottom when the reasons are few;
 * a longer list scrolls.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  white: { backgroundColor: 'white' },
  content: { flexGrow: 1, paddingHorizontal: 20 },
  head: { alignItems: 'center', gap: 8, paddingVertical: 24 },
  badge: { width: 72, height: 72, alignItems: 'center', justifyContent: 'center', borderRadius: 36 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  details: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  buttons: { flexGrow: 1, justifyContent: 'flex-end', gap: 4, paddingTop: 20 },
  programmeButton: { backgroundColor: '$blue6' },
});
