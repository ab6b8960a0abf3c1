/*
 * Lists the comments on a question and, where the parent allows it, a box for a reply. What is
 * typed goes into a draft kept under the question's id, and the counter and the request both read
 * that draft. Sending runs in a fixed order: validate the field, post, show the outcome, empty
 * field and draft, then tell the parent. The new comment is not added to the list here, which
 * shows just what `comments` holds.
 */
import { useRef } from 'react';
import { View } from 'react-native';

import { addNewComment } from '#/core/endpoints/questions';
import type { QuestionComment } from '#/core/records/questions';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { Avatar } from '#/ui/people/Avatar';
import { Text } from '#/ui/text/Text';
import { MOST_KEPT, notBlank, notLonger } from '../notBlank';
import { TimeAgo } from '../shared/TimeAgo';
import { WrittenText } from '../shared/WrittenText';
import { pageStyles } from './pageStyles';

/**
 * The counter runs down from this: 30 letters typed leave 70. Typing is stopped by `MOST_KEPT`
 * instead, and `notLonger` holds a text to this length when it is validated.
 */
const LONGEST_COMMENT = 100;
/**
 * The `member_type_id` that marks a comment as the asker's, which indents it as a reply.
 */
export const ASKER = 1;

type Props = {
  comments: QuestionComment[];
  contentId: number;
  canComment: boolean;
  /**
   * Called after the server has taken the comment, not for a refused one.
   */
  onNewComment: () => void;
};

/** What the doctors have asked back in public, and the asker's replies. */
export function QVComments({ comments, contentId, canComment, onNewComment }: Props) {
  // The draft gives the field its first text through `defaultValue`. After that the field holds
  // its own text and reports each change back to the draft.
  const { draft, change, drop } = useDraft('questionReply', contentId, { text: '' });
  const field = useRef<QVTextFieldHandle>(null);

  const [send, isSending] = useAction(async () => {
    // The field shows its own error, so there is nothing to add here. Blur does not validate,
    // which leaves this as the check before the request.
    if (!field.current?.validate()) return;
    const response = await addNewComment({ question_id: contentId, comment_body: draft.text });
    // Leaves both field and draft untouched, so the asker can send the same text again.
    if (response.code !== 200) return showAllResponseMessage(response);
    showSuccessMessage(response);
    // The field does not follow the draft, so both have to be emptied: the field for what is on
    // screen, the draft for the next visit.
    field.current?.clear();
    drop();
    onNewComment();
  });

  return (
    <View style={pageStyles.card}>
      <Text accessibilityRole="header" style={pageStyles.title}>
        {t('comments')}
      </Text>
      {comments.map((comment, index) => (
        <View
          key={comment.comment_id}
          style={[
            styles.comment,
            index > 0 && styles.ruled,
            comment.member_type_id === ASKER && styles.reply,
          ]}
        >
          <Avatar url={comment.image} size={36} />
          <View style={styles.texts}>
            <View style={styles.author}>
              <Text style={styles.name}>{comment.name}</Text>
              <TimeAgo moment={comment.created_at} />
            </View>
            <WrittenText style={styles.text}>{comment.comment_body}</WrittenText>
          </View>
        </View>
      ))}
      {canComment && (
        <View style={[styles.box, styles.ruled]}>
          <QVTextField
            ref={field}
            testID="commentField"
            upperPlaceHolder={t('replyToComment')}
            placeholder="أدخل نص التعليق هنا ..."
            multiline
            mandatory
            onBlurValidate={false}
            regex={[notBlank(), notLonger(LONGEST_COMMENT)]}
            maxLength={MOST_KEPT}
            defaultValue={draft.text}
            onChangeText={(text) => change({ text })}
          />
          <Text style={styles.counter}>{counted('lettersCounted', LONGEST_COMMENT - draft.text.length)}</Text>
          <QVButton
            testID="sendComment"
            label={t('send')}
            oldStyle
            removeShadow
            loading={isSending}
            onPress={send}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The counter's negative top margin pulls it up towards the field.
 */
const styles = createStyles({
  comment: { flexDirection: 'row', gap: 10 },
  ruled: { paddingTop: 12, borderTopWidth: 1, borderColor: '$gray7' },
  reply: { paddingStart: 24 },
  texts: { flex: 1 },
  author: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  name: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  box: { gap: 6 },
  counter: {
    marginTop: -14,
    marginBottom: 6,
    color: '$gray3',
    fontSize: '$10n',
    textAlign: '$reverseTextAlign',
  },
});
