/*
 * Reminds a member of a question that is kept in the store but hasn't arrived among the given
 * persons' questions, and leads back to the form.
 */
import { View } from 'react-native';
import { useStore } from 'react-redux';

import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { unsentQuestion } from '#/core/store/actions';
import { type RootState, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { hasArrived } from '../shared/asking';
import { PromptCard } from '../shared/PromptCard';

/** Who was led away before the last step waits for an answer that nobody was asked for. */
export function UnsentQuestion({ persons }: { persons: PhrPerson[] }) {
  const store = useStore<RootState>();
  // Selecting the bare text means that the card is drawn again when the text changes, not for
  // every new object in the store.
  const text = useAppSelector((state) => {
    const unsent = unsentQuestion(state);
    return unsent && !hasArrived(unsent, persons) ? unsent.text : undefined;
  });
  if (!text) return null;
  // The store is read at the press, so the person is the one the question has then. If it is gone
  // by that time, the form opens without a person.
  const goOn = () => navigate('QVAskFreeQuestion', { phr_id: unsentQuestion(store.getState())?.phr_id });
  return (
    <View style={styles.card}>
      <PromptCard
        picture="ic_no_data"
        title={t('questionNotSentYet')}
        text={text}
        action={{ label: t('continue'), onPress: goOn, testID: 'finishQuestion' }}
      />
    </View>
  );
}

const styles = createStyles({ card: { padding: 16, paddingBottom: 0, backgroundColor: '$backGroundColor' } });
