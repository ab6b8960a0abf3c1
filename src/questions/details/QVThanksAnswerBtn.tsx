/*
 * Shows whether the reader has thanked an answer and sends the opposite on a tap. The state comes
 * from `item` and is not copied here, so the button turns over only when the parent answers
 * `onChange` with a changed item. While a request is under way the button is faint and marked
 * busy.
 */
import { trackEvent } from '#/core/analytics';
import { thankAnswer, unThankAnswer } from '#/core/endpoints/questions';
import type { QuestionAnswer } from '#/core/records/questions';
import { isTaken } from '#/core/service/responses';
import { currentMember } from '#/core/session/currentMember';
import { asMember } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  questionBody?: string;
  item: QuestionAnswer;
  /** Called once the server has taken the change. */
  onChange: (isThanked: boolean) => void;
};

/** Thanks the doctor for an answer, or takes the thanks back. */
export function QVThanksAnswerBtn({ questionBody, item, onChange }: Props) {
  const { answer_id, isThanked: checked } = item;

  const [send, isSending] = useAction(
    async (isThanked: boolean) => {
      // Both calls take the same body, so just the function differs.
      const reply = await (isThanked ? thankAnswer : unThankAnswer)({ answer_id });
      // A refusal ends here: nothing is tracked, and button and count stay as they were.
      if (!isTaken(reply)) return;
      if (isThanked) {
        trackEvent('Doctor Thanked', {
          Platform: device.os,
          'Member ID': currentMember()?.userId,
          'Doctor Name': item.location?.name_ar,
          'Question Text': questionBody,
        });
      }
      onChange(isThanked);
    },
    { isAside: true },
  );

  const color = checked ? 'white' : themeValue('$pressedButton');
  // A tap that led through the sign-in can only thank. `checked` was then read as a guest, and the
  // member may have thanked this answer before, so turning it over could take those thanks back.
  return (
    <Pressable
      testID={`thanks_${answer_id}`}
      aria-busy={isSending}
      onPress={() => asMember((hasJustSignedIn) => void send(hasJustSignedIn || !checked))}
      style={({ pressed }) => [
        styles.button,
        { minWidth: device.os === 'ios' ? 140 : 150 },
        checked && styles.thanked,
        (pressed || isSending) && styles.faint,
      ]}
    >
      <QVImage source="ic_like_reskin" tintColor={color} style={styles.icon} />
      <Text style={[styles.label, { color }]}>{t(checked ? 'unThanksAnswer' : 'thanksAnswer')}</Text>
    </Pressable>
  );
}

/**
 * `faint` covers both the press and the wait for the server.
 */
const styles = createStyles({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$primaryColor2',
  },
  thanked: { backgroundColor: '$primaryColor2' },
  faint: { opacity: 0.6 },
  icon: { width: 20, height: 20 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$12n' },
});
