/*
 * Asks for a rating of the app in up to two steps on one sheet. The user first picks a face, and
 * the chosen place sets the score and the colour of the ground. Scores 4 and 5 close the sheet and
 * go on to rateAction, while lower ones turn the same sheet into a question for the reason. Those
 * words are kept as a draft until the service has taken them. Leaving either postpones the rating
 * or goes back to the faces, depending on the step.
 */
import { useEffect, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { QVThanksView } from '#/consultation/shared/QVThanksView';
import { trackEvent } from '#/core/analytics';
import { rateApp, rateAppReason } from '#/core/endpoints';
import { isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { getToken } from '#/core/session/secureStore';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { rateAction } from '#/settings/shared/rateAction';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { Input } from '#/ui/fields/Input';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { QVImage } from '#/ui/icons/QVImage';
import { SnapList } from '#/ui/lists/SnapList';
import { HANDLE_HEIGHT } from '#/ui/overlays/QVActionSheetThemes';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { markFinished, remindLater } from './rateAppState';

/**
 * Ordered from best to worst. Other code here works with the place in this list, not the score:
 * place 0 is score 5 and place 4 is score 1. The last two values are the ground colours of the two
 * editions.
 */
const FACES = [
  { score: 5, icon: 'ic_ratingEM5', text: 'amazingRate', main: '#FFAF47', pregnancy: '#984795' },
  { score: 4, icon: 'ic_ratingEM4', text: 'GoodRate', main: '#00D1BD', pregnancy: '#F094BB' },
  { score: 3, icon: 'ic_ratingEM3', text: 'medRate', main: '#2257F9', pregnancy: '#BC4C94' },
  { score: 2, icon: 'ic_ratingEM2', text: 'lowRating', main: '#A22C97', pregnancy: '#DB006F' },
  { score: 1, icon: 'ic_ratingEM1', text: 'annoyingRate', main: '#CF274D', pregnancy: '#CF274D' },
] as const;

/** Of the window's width. */
const FACE_SHARE = 0.6;

type Props = {
  loggedUserId?: number | string;
  /** The sheet has closed, and the user wants to choose another face. */
  onEdit: () => void;
};

/** Five faces for the app itself. A good one leads to the store, any other to the question why. */
export function QVRateAppPopUp({ loggedUserId, onEdit }: Props) {
  const close = useCloseSheet();
  const { bottom } = useSafeAreaInsets();
  // The best face is chosen from the start, so submitting without touching the list rates the app
  // 5.
  const [place, setPlace] = useState(0);
  // False while the faces are shown, true once a low score has led to the question why. Nothing
  // here turns it back; onEdit is left to bring the faces up again.
  const [asksWhy, setAsksWhy] = useState(false);
  // Dropped only after the service has taken the rating, so a failed attempt or a look back at the
  // faces doesn't discard the words here.
  const { draft, change, drop } = useDraft('appRating', undefined, { reason: '' });
  const { reason } = draft;
  const [isMissing, setIsMissing] = useState(false);
  // The fallback keeps the face defined for a place outside the list.
  const face = FACES[place] ?? FACES[0];

  // biome-ignore lint/correctness/useExhaustiveDependencies: reports count every change of the sheet as a showing
  useEffect(
    () => void trackEvent('App_rating_presented', { version: 'new' }),
    [place, asksWhy, reason, isMissing],
  );

  // One button serves both steps. With score 2 the first press only turns the sheet to the
  // question, and the second sends the words. With score 5 the first press is also the last.
  const [submit, isSending] = useAction(async () => {
    // Comes before the check for words, so pressing the button on the second step ends the
    // automatic asking even if the box is empty.
    if (asksWhy) markFinished();
    if (asksWhy && !reason) return setIsMissing(true);
    // Reached on both steps, so a low score is reported when the question appears and again with
    // each attempt to send the words.
    trackEvent('App_rating_submitted', { version: 'new', value: face.score });

    // Can only be true on the first step, because the faces are no longer shown once the question
    // is, and the place can't change.
    if (face.score > 3) {
      close();
      rateAction();
      // With a token the work ends here. Without one the rating is marked as finished and the
      // thanks are shown from here.
      if (await getToken()) return;
      markFinished();
      return thank();
    }
    if (!asksWhy) return setAsksWhy(true);

    const response = await sendLowRating(face.score, reason, loggedUserId);
    // The sheet stays open with the words in it, so the user can try again.
    if (!isTaken(response)) return showAllResponseMessage(response);
    drop();
    close();
    thank();
  });

  // On the first step this counts as "later", and a second "later" marks the rating as finished.
  // On the second step it only closes the sheet and tells the owner to show the faces again.
  const leave = () => {
    close();
    if (asksWhy) onEdit();
    else remindLater();
  };

  // The colour reaches under the sheet's handle and to the phone's edge.
  const ground = { backgroundColor: pregnancyValue(face.pregnancy, face.main), marginBottom: -bottom };
  // The padding gives back what the negative margin takes: with a bottom inset of 34 the ground
  // reaches 34 lower, and a padding of 46 keeps the buttons 12 above the inset. Handled taps let a
  // button work at the first touch while the keyboard is up.
  return (
    <ScrollView
      bounces={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.sheet, ground]}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 12 }]}
    >
      {asksWhy && <QVImage source={face.icon} tintColor="white" style={styles.smallFace} />}
      <Text accessibilityRole="header" style={styles.title}>
        {t(asksWhy ? 'evenWithWord' : 'PleaseRateUs')}
      </Text>
      <Text style={styles.text}>{t(asksWhy ? 'weWillBeHappyIfWeLnowWhyNew' : 'rateSubTXT')}</Text>
      {asksWhy ? (
        <View style={styles.box}>
          <Input
            multiline
            testID="rateAppReason"
            accessibilityLabel={t('tellUsAboutYpuExp')}
            placeholder={t('tellUsAboutYpuExp')}
            value={reason}
            onChangeText={(typed) => {
              change({ reason: typed });
              // Typing takes the complaint away at once, without waiting for the next submit.
              setIsMissing(false);
            }}
            style={styles.input}
          />
        </View>
      ) : (
        <Faces place={place} onChange={setPlace} />
      )}
      {isMissing && (
        <AnnouncedText accessibilityRole="alert" style={styles.text}>
          {t('requiredField')}
        </AnnouncedText>
      )}
      <View style={styles.buttons}>
        <QVButton
          testID="rateAppSubmit"
          removeShadow
          label={t(asksWhy ? 'tellUsAboutYpuExp' : 'addYourRate')}
          loading={isSending}
          onPress={submit}
          containerStyle={styles.outlined}
        />
        <TextButton label={t(asksWhy ? 'editRate' : 'remindMeLatter')} color="white" onPress={leave} />
      </View>
    </ScrollView>
  );
}

/**
 * Swiping and pressing report through the same onChange, and the parent holds the place. In a
 * window 400 wide a slide takes 240, which leaves 160 for its neighbours, drawn at half opacity.
 */
function Faces({ place, onChange }: { place: number; onChange: (place: number) => void }) {
  const { width } = useWindowDimensions();
  return (
    <View accessibilityRole="radiogroup">
      <SnapList
        testID="faces"
        items={FACES}
        index={place}
        onChange={onChange}
        slideWidth={width * FACE_SHARE}
        renderItem={({ icon, text }, own) => (
          <Pressable
            accessibilityRole="radio"
            accessibilityLabel={t(text)}
            aria-checked={own === place}
            onPress={() => onChange(own)}
            style={[styles.face, own !== place && styles.otherFace]}
          >
            <QVImage source={icon} tintColor="white" style={styles.largeFace} />
            <Text style={[styles.title, styles.faceName]}>{t(text)}</Text>
          </Pressable>
        )}
      />
    </View>
  );
}

/** The service takes the user's words under the first of its reasons. */
async function sendLowRating(
  score: number,
  words: string,
  member_id?: number | string,
): Promise<ApiResponse> {
  const reasons = await rateAppReason({
    action: pregnancyValue('pregnancy_app_low_rating', 'user_app_low_rating'),
  });
  // A failed answer is passed on as it came, so the caller can show its message like that of a
  // failed rating.
  if (reasons.code !== 200) return reasons;
  const [first] = reasons.data ?? [];
  // An empty list leaves no id to send, so a failed response is made up here and takes the
  // caller's usual path for errors.
  if (!first) return { code: 404, message: t('errorOccurred') };
  return rateApp({ member_id, score, other_reason_text: words, reason_ids: [first.reason_id] });
}

function thank(): void {
  QVThanksView.show({ mode: 'splash', type: 'rateApp' });
}

/**
 * The sheet's negative margin and the content's top padding belong together: the ground moves up
 * by the handle's height, while the title stays 16 below the handle. Change both or neither.
 */
const styles = createStyles({
  sheet: { marginTop: -HANDLE_HEIGHT },
  content: { gap: 8, paddingTop: HANDLE_HEIGHT + 16 },
  title: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  text: { marginHorizontal: 20, color: 'white', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  face: { alignItems: 'center' },
  faceName: { textTransform: 'capitalize' },
  otherFace: { opacity: 0.5 },
  largeFace: { width: 175, height: 175 },
  smallFace: { alignSelf: 'center', width: 91, height: 91 },
  box: { height: 110, marginTop: 8, marginHorizontal: 20, borderRadius: 12, backgroundColor: 'white' },
  input: { paddingTop: 14, paddingBottom: 14, paddingHorizontal: 14, textAlignVertical: 'top' },
  buttons: { gap: 4, marginTop: 12, marginHorizontal: 20 },
  outlined: { borderWidth: 1.5, borderColor: 'white', backgroundColor: 'transparent' },
});
