/*
 * Draws one question as a card: asker and time, category, title, text, pictures and tags. It keeps
 * no state and loads nothing itself; what it shows comes from the record it is given. Category,
 * title and picture strip are left out when they have nothing to show, while the text and the tags
 * are handed on in any case. A tap on a picture opens it on a screen of its own.
 */
import { ScrollView, View } from 'react-native';

import { navigate } from '#/core/navigation';
import type { FreeQuestion } from '#/core/records/questions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { Text } from '#/ui/text/Text';
import { QuestionTags } from '../shared/QVTag';
import { TimeAgo } from '../shared/TimeAgo';
import { WrittenText } from '../shared/WrittenText';
import { askerText } from '../shared/wording';
import { pageStyles } from './pageStyles';

/** The question itself: who asked what, with its pictures and tags. */
export function AskedCard({ question }: { question: FreeQuestion }) {
  const category = question.subCategory?.name;
  // A missing flag counts as 0, which lets the pictures show. With 1 or '1' the list is empty and
  // the whole strip goes, and so it does for a flag that is not a number, since NaN is not 0.
  const pictures = Number(question.private_image ?? 0) === 0 ? (question.media ?? []) : [];
  return (
    <View style={pageStyles.card}>
      <View style={styles.heading}>
        <View>
          <Text style={styles.asker}>{`${t('question_from')} ${askerText(question)}`}</Text>
          <TimeAgo moment={question.date_added} />
        </View>
        {category ? <Text style={styles.category}>{`${t('in')} ${category}`}</Text> : null}
      </View>
      {question.title ? (
        <WrittenText accessibilityRole="header" style={pageStyles.title}>
          {question.title}
        </WrittenText>
      ) : null}
      <WrittenText style={pageStyles.body}>{question.body_normalized}</WrittenText>
      {pictures.length > 0 && (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.pictures}>
          {pictures.map(({ qvo_media_id, name, url }) => (
            <QVAttachmentCell
              key={qvo_media_id}
              item={{ fileId: qvo_media_id, orginal_file_name: name, fileUrl: url }}
              width={125}
              onOpen={() => navigate('QVAttachmentView', { item: { fileUrl: url } })}
            />
          ))}
        </ScrollView>
      )}
      <QuestionTags tags={question.tags} questionId={question.question_id} />
    </View>
  );
}

/**
 * The heading wraps, so a long category moves below the asker on a narrow screen.
 */
const styles = createStyles({
  heading: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  asker: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  category: {
    flexShrink: 1,
    color: '$pressedButton',
    fontFamily: '$fontBoldNew',
    fontSize: '$11n',
    lineHeight: 22,
  },
  pictures: { gap: 8 },
});
