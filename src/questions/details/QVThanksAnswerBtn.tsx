import { trackEvent } from '#/core/analytics';
import { thankAnswer, unThankAnswer } from '#/core/endpoints/questions';
import type { QuestionAnswer } from '#/core/records/questions';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  questionId: number;
  questionBody?: string;
  item: QuestionAnswer;
  checked: boolean;
  /** Called once the server has taken the change. */
  onChange: (isThanked: boolean) => void;
};

/** Thanks the doctor for an answer, or takes the thanks back. */
export function QVThanksAnswerBtn({ questionId, questionBody, item, checked, onChange }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const { answer_id } = item;

  const [toggle, isSending] = useAction(
    async () => {
      if (!member) return thankAfterSignIn(answer_id, questionId);
      if (checked) {
        const { code } = await unThankAnswer({ answer_id });
        if (code === 204) onChange(false);
        return;
      }
      const { code } = await thankAnswer({ answer_id });
      if (code !== 200) return;
      trackEvent('Doctor Thanked', {
        Platform: device.os,
        'Member ID': member.userId,
        'Doctor Name': item.location?.name_ar,
        'Question Text': questionBody,
      });
      onChange(true);
    },
    { isAside: true },
  );

  const color = checked ? 'white' : themeValue('$pressedButton');
  return (
    <Pressable
      testID={`thanks_${answer_id}`}
      accessibilityRole="button"
      aria-busy={isSending}
      onPress={() => toggle()}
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

function thankAfterSignIn(answerId: number, questionId: number): void {
  // A step that was given up at an earlier sign-in would open its screen over the question.
  Constants.postLoginAction = null;
  Constants.pendingThanksQuestion = { answerId, questionId };
  openAuthFlow();
}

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
