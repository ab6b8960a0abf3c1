import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import { getLactationQuestion } from '#/core/endpoints';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { OpeningArrow } from '../child/OpeningArrow';

/** What mothers ask most about breastfeeding. One answer is open at a time. */
export function QVFAQLactationGuide() {
  const { bottom } = useSafeAreaInsets();
  const reply = useReply(() => getLactationQuestion(), '', { onFailure: showAllResponseMessage });
  const [openId, setOpenId] = useState<number>();
  useEffect(() => void trackEvent('Screen Presented', { page: 'Lactation FAQ' }), []);

  const toggle = (id: number) => {
    trackEvent('Lactation FAQ question expanded');
    setOpenId(id === openId ? undefined : id);
  };

  return (
    <ReplyView reply={reply}>
      {(rows) => (
        <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + 16 }]}>
          <SectionTitle>{t('QuestionsAndAnswersHealthy')}</SectionTitle>
          {rows.map(({ qvo_lactation_faq_id: id, question_body, answer_body }) => (
            <View key={id} style={styles.box}>
              <Pressable aria-expanded={id === openId} onPress={() => toggle(id)} style={styles.head}>
                <Text style={styles.question}>{question_body?.replace(/[\r\n]/g, '')}</Text>
                <OpeningArrow isOpen={id === openId} />
              </Pressable>
              {id === openId && <Text style={styles.answer}>{answer_body}</Text>}
            </View>
          ))}
        </ScrollView>
      )}
    </ReplyView>
  );
}

const styles = createStyles({
  column: { gap: 12, padding: 16 },
  box: { borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  question: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  answer: { paddingHorizontal: 14, paddingBottom: 14, color: '$gray2', fontSize: '$14n', lineHeight: 28 },
});
