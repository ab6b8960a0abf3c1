/*
 * Asks in a sheet whether a person has records of a kind, and stores the answer through
 * changePerson. The two answers run in opposite orders: "yes" moves on at once and saves in the
 * background, while "no" waits for the reply before the sheet may close. The wording comes from
 * phrQuestionKeys, which picks text keys by kind and person.
 */
import { View } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { getGenderKey } from '#/core/utils/people';
import { changePerson } from '#/phr/shared/changePerson';
import { OUTDATED } from '#/phr/shared/recordLists';
import { isOwnPerson } from '#/phr/shared/relations';
import type { PhrApiKey, PhrRecordKind } from '#/phr/types';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';

type Props = {
  kind: Pick<PhrRecordKind, 'api_key' | 'api_key2'>;
  person: PhrPerson;
  openEditor: () => void;
};

/** Asks whether a person has any records of a kind. "Yes" leads on to the first one. */
export function QVPhrQuestionPopUp({ kind, person, openEditor }: Props) {
  const texts = phrQuestionKeys(kind.api_key, person);
  const closeSheet = useCloseSheet();

  // Every failure is reported here, for both answers. The code is returned because "no" needs it
  // to decide whether the sheet closes.
  const save = async (answer: 'some' | 'none') => {
    const response = await changePerson(person.phr_id, { lists: { [kind.api_key2]: answer } });
    if (response.code !== 200) showAllResponseMessage(response);
    return response.code;
  };

  // The sheet goes before the editor opens, so it does not lie over it. The save is not awaited: a
  // failure shows its message but does not hold back the editor.
  const sayYes = () => {
    closeSheet();
    openEditor();
    save('some');
  };

  // After a plain failure the sheet stays, so "no" can be pressed again. An outdated answer shows
  // its message too, but closes the sheet.
  const [sayNo, isSaving] = useAction(async () => {
    const code = await save('none');
    // A list that is not empty after all has answered the question.
    if (code === 200 || code === OUTDATED) closeSheet();
  });

  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.question}>
        {t(texts.question, person.name)}
      </Text>
      <Text style={styles.description}>{t(texts.description, person.name)}</Text>
      <View style={styles.answers}>
        <QVButton label={t('yes')} disabled={isSaving} onPress={sayYes} containerStyle={styles.answer} />
        <QVButton
          loading={isSaving}
          secondary
          label={t('no')}
          onPress={sayNo}
          containerStyle={styles.answer}
        />
      </View>
    </View>
  );
}

/** Another person than the member is asked about by name, and by gender where that is known. */
const genderEnding = (person: PhrPerson) =>
  !isOwnPerson(person) && person.gender ? `_${getGenderKey(person.gender)}` : '';

/**
 * Both keys share one ending, so a translation is needed for the question and the description
 * alike. For allergies the member gets "pre_question_allergies_question"; another person with a
 * known gender gets the same key followed by an underscore and the gender key.
 */
export function phrQuestionKeys(api_key: PhrApiKey, person: PhrPerson) {
  const ending = genderEnding(person);
  return {
    question: `pre_question_${api_key}_question${ending}`,
    description: `pre_question_${api_key}_description${ending}`,
  };
}

const styles = createStyles({
  panel: { paddingHorizontal: 20, paddingBottom: 20 },
  question: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  description: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  answers: { flexDirection: 'row', gap: 12, marginTop: 24 },
  answer: { flex: 1 },
});
