/*
 * Shows diseases, medicines, allergies and weight as four sections to read, and answers true when
 * the user wants to add something, false to go on. sectionsOf turns the person into titles, rows
 * and a text for an empty section, and the component only draws these. Nothing is changed or saved
 * here.
 */
import { View } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isUnnamed, type RecordList } from '#/phr/shared/recordLists';
import { isRTL } from '#/platform/language';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVButton } from '#/ui/buttons/QVButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { QVImage } from '#/ui/icons/QVImage';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';

/**
 * The rows are labels already in the language of the app, while title and empty are keys still to
 * be translated. The text of empty is worked out for each section, but shows only when there are
 * no rows.
 */
type Section = { title: TextKey; empty: TextKey; rows: (string | null | undefined)[] };

/** Shows what the patient's record holds, and asks whether there is more. */
export function QVPreviewPreAnswers({
  phrInfo = {},
  loading,
  onAddAnswer,
}: StepProps<'preview_pre_answers'>) {
  return (
    <>
      <StepFrame
        title={t('pre_question_preview_pre_answers_title')}
        actions={
          <View style={styles.buttons}>
            <QVButton label={t('next')} containerStyle={styles.grow} onPress={() => onAddAnswer(false)} />
            <QVButton
              secondary
              label={t('pre_question_preview_pre_answers_add')}
              containerStyle={styles.grow}
              onPress={() => onAddAnswer(true)}
            />
          </View>
        }
      >
        {sectionsOf(phrInfo).map(({ title, empty, rows }) => (
          <View key={title} style={styles.section}>
            <Text accessibilityRole="header" style={styles.title}>
              {t(title)}
            </Text>
            {rows.map((label, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a record can hold a name twice
              <View key={place} style={styles.row}>
                <QVImage source="ic_check_box_preg" style={{ size: 20 }} />
                <Text style={[styles.label, styles.grow]}>{label}</Text>
              </View>
            ))}
            {rows.length === 0 && <Text style={styles.label}>{t(empty)}</Text>}
          </View>
        ))}
      </StepFrame>
      <QVLoader visible={loading} />
    </>
  );
}

/**
 * The order of the array is the order on the screen. Each title is also the React key of its
 * section, so no two may be the same. A person without any data, the default of the component,
 * still gives all four sections.
 */
function sectionsOf(person: PhrPerson): Section[] {
  // Names come in the language of the app, with the recorded name as the fallback. A medicine with
  // a drug entry is named from that alone: if the name is missing there, drug_name follows, not
  // drugCommercial. The fallback covers null and undefined, but not an empty name.
  const { phrDiseases, phrDrugs, phrAllergies, weight } = person;
  // Tells apart why a list is empty. A recorded 'no' comes first and gives the section's own text,
  // such as pre_question_preview_pre_answers_empty_allergies. Otherwise isUnnamed decides between
  // 'listUnnamed' and 'notAnswered'.
  const none = (list: RecordList, text: TextKey) => {
    if (person[`having_${list}`] === 'no') return text;
    return isUnnamed(person, list) ? 'listUnnamed' : 'notAnswered';
  };
  // Weight is one value put into the form of a list: 70 gives ['70'], while a missing weight gives
  // [''], which the filter empties so that 'weight_undefined' shows. A 0 would stay, as the text
  // '0' is truthy.
  return [
    {
      title: 'pre_question_preview_pre_answers_title_diseases',
      empty: none('disease', 'pre_question_preview_pre_answers_empty_diseases'),
      rows: (phrDiseases ?? []).map(
        ({ term, disease_name }) => (isRTL() ? term?.arabic_term : term?.english_term) ?? disease_name,
      ),
    },
    {
      title: 'pre_question_preview_pre_answers_title_medications',
      empty: none('drug', 'pre_question_preview_pre_answers_empty_medications'),
      rows: (phrDrugs ?? []).map(
        ({ drug, drugCommercial, drug_name }) =>
          (drug ?? drugCommercial)?.[isRTL() ? 'name_ar' : 'name_en'] ?? drug_name,
      ),
    },
    {
      title: 'pre_question_preview_pre_answers_title_allergies',
      empty: none('allergy', 'pre_question_preview_pre_answers_empty_allergies'),
      rows: (phrAllergies ?? []).map(({ allergy_name }) => allergy_name),
    },
    {
      title: 'pre_question_preview_pre_answers_title_weight',
      empty: 'weight_undefined',
      rows: [String(weight ?? '')].filter(Boolean),
    },
  ];
}

const styles = createStyles({
  section: {
    gap: 4,
    marginBottom: 10,
    padding: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  buttons: { flexDirection: 'row', gap: 12 },
  grow: { flex: 1 },
});
