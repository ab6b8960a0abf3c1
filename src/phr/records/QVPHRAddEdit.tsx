import { useLayoutEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dateOfDay } from '#/core/utils/days';
import { RelationField } from '#/phr/family/RelationField';
import { addRecord, replaceRecord } from '#/phr/shared/changePerson';
import { NoPerson } from '#/phr/shared/NoPerson';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { personHeader } from '#/phr/shared/personHeader';
import { isListed, type NewRecord, rowsOf } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { personName, shortName } from '#/phr/shared/shortName';
import { useCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import type { PhrEditorParams } from '#/phr/types';
import { mayReachChild } from '#/pregnancy/shared/isPregnant';
import type { Measured } from '#/programmes/shared/readingAdvice';
import { readingMeaning } from '#/programmes/shared/readingMeaning';
import { onceBackFromDoctor, settleResult, tellDanger } from '#/programmes/shared/tellDanger';
import { askCondition } from '#/programmes/shared/typedReading';
import { recordWeight } from '#/programmes/shared/weight';
import { offerToChangeAlarm } from '#/reminders/shared/followAlarms';
import {
  askWhichGoes,
  isMeantDespiteAllergy,
  offerToDeleteAllergic,
  saysAll,
} from '#/reminders/shared/stopMedicine';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { Text } from '#/ui/text/Text';
import { type PhrFormField, phrRecordForms } from './phrRecordForms';
import { genderEnding } from './QVPhrQuestionPopUp';

/** Adds one record to a person's health record. */
export function QVPHRAddEdit(props: ScreenProps<PhrEditorParams>) {
  const { api_key, isMe, phr } = props.route.params;
  const own = useOwnPerson();
  const person = isMe && !phr?.phr_id ? own : phr;
  const phrId = props.route.params.phrId ?? person?.phr_id;
  if (!api_key) return <NoPerson {...props} />;
  if (!phrId) return <PersonsAwaited />;
  return <RecordForm {...props} phrId={phrId} person={person} />;
}

type Entered = { chosen?: NewRecord; relation?: number; texts: Record<string, string> };

type Props = ScreenProps<PhrEditorParams> & { phrId: PhrId; person?: PhrPerson };

function RecordForm({ navigation, route, phrId, person = {} }: Props) {
  const { key, api_key, api_key2, addEditTitle, addEditSubTitle } = route.params;
  const whose = personName(person);
  const { bottom } = useSafeAreaInsets();
  const { fields, ifListed } = phrRecordForms[api_key];
  const { data: known = person } = useCurrentPhr(phrId);

  const { draft, change, drop } = useFormDraft<Entered>('record', `${phrId}/${api_key}`, { texts: {} });
  const { chosen, relation, texts } = draft;
  const nameField = useRef<QVTextFieldHandle>(null);
  const entries = useRef<Record<string, QVTextFieldHandle | null>>({});

  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${key}`), whose),
      headerLeft: () => navigationBack2(() => navigation.goBack()),
    });
  }, [navigation, key, whose]);

  const searchName = () =>
    searchList(
      api_key2,
      {
        title: t(`phr_add_${api_key}_name`),
        placeholder: t(`pre_question_${api_key}_placeholder`),
        person,
      },
      (record) => change({ chosen: record }),
    );

  const readEntry = ({ name, type, sent = String }: PhrFormField) =>
    type === 'relation' ? relation : sent(entries.current[name]?.value() ?? '');

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    const areValid = fields.map(({ name }) => entries.current[name]?.validate() ?? true);
    if (!chosen) nameField.current?.showErrorMsg(t('phr_add_error'));
    if (!chosen || areValid.includes(false)) return;

    const rows = rowsOf(known, api_key2);
    const entered = Object.fromEntries(fields.map((field) => [field.name, readEntry(field)]));
    const note = String(entered.note);
    const told = { ...chosen, note };
    const former = ifListed === 'asked' && (await askWhichGoes(rows, told));
    if (former === undefined) return;
    const noted = ifListed === 'noted' && rows?.find((row) => isListed([row], api_key2, chosen));
    const isTold = noted
      ? (noted.note ?? '').includes(note)
      : ifListed === 'asked' && !former && rows?.some((row) => saysAll(row, told));
    if (isTold) return nameField.current?.showErrorMsg(t('isOnTheList'));

    const isNewDrug = api_key2 === 'drug' && !former;
    if (isNewDrug && !(await isMeantDespiteAllergy(known, told, t('save')))) return;

    const onceBack = onceBackFromDoctor();
    const lab = api_key2 === 'lab' ? await takeResult(phrId, chosen, entered, known) : {};
    if (!lab) return;
    const replaced = noted || former;
    const response = await (replaced
      ? replaceRecord(phrId, api_key2, replaced, noted ? { ...told, note: listed([noted.note, note]) } : told)
      : addRecord(phrId, api_key2, chosen, { ...entered, ...lab.sent }));
    if (response.code !== 200) return onceBack(() => showAllResponseMessage(response, { about: whose }));
    drop();
    if (lab.reading) recordWeight(phrId, lab.reading);
    const forMother = isNewDrug && mayReachChild(known) && t('mayNotSuitMothers');
    const body = [whose, lab.meaning, forMother].filter(Boolean).join('\n');
    const said = { title: t('phrSuccessAlert'), body };
    const isAsked =
      (former && (await offerToChangeAlarm(phrId, former, told, said))) ||
      (api_key2 === 'allergy' && (await offerToDeleteAllergic(phrId, [chosen], said)));
    // An alert would cover the way to a doctor.
    if (lab.isDanger) showToast(said.title, { body: whose });
    else if (!isAsked) QVAlert.show(said);
    closeScreen({ navigation, route });
  });

  return (
    <KeyboardScrollView
      roomBelowField={100}
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
    >
      {addEditTitle && (
        <Text accessibilityRole="header" style={styles.title}>
          {t(`${addEditTitle}${genderEnding(person)}`, whose)}
        </Text>
      )}
      {addEditSubTitle && <Text style={styles.subTitle}>{t(addEditSubTitle)}</Text>}
      <QVTextField
        ref={nameField}
        editable={false}
        rightIcon="ic_search_reskin"
        placeholder={t(`phr_add_${api_key}_name`)}
        value={chosen?.title}
        onFocus={searchName}
      />
      {fields.map(({ name, type, placeholder, mandatory }) => {
        const ref = (field: QVTextFieldHandle | null) => {
          entries.current[name] = field;
        };
        if (type === 'relation') {
          return (
            <RelationField
              key={name}
              ref={ref}
              label={t(placeholder, shortName(person) ?? '')}
              relation={relation}
              onChoose={(id) => change({ relation: id })}
            />
          );
        }
        return (
          <QVTextField
            key={name}
            ref={ref}
            type={type === 'date' ? 'date' : 'text'}
            // What is older belongs into another record.
            minDate={dateOfDay(known.date_of_birth)}
            multiline={type === 'note'}
            mandatory={mandatory}
            regex={mandatory && [{ regex: /\S/, msg: t('requiredField') }]}
            placeholder={t(placeholder)}
            defaultValue={texts[name]}
            onChangeText={(text) => change((last) => ({ texts: { ...last.texts, [name]: text } }))}
          />
        );
      })}
      <QVButton loading={isSaving} label={t('save')} onPress={save} containerStyle={styles.save} />
    </KeyboardScrollView>
  );
}

type Taken = { sent?: object; reading?: Measured; isDanger?: boolean; meaning?: string };

/** Settles what a lab result means before it is sent. Nothing when the member would rather write it again. */
async function takeResult(
  phrId: PhrId,
  test: NewRecord,
  entered: Record<string, unknown>,
  person: PhrPerson,
): Promise<Taken | undefined> {
  const settled = await settleResult(test, String(entered.result), person, String(entered.unit));
  if (!settled) return undefined;
  const { conditionTags, ...result } = settled;
  const measured = { ...result, phr_id: Number(phrId), lab_date: String(entered.lab_date) };
  const isDanger = await tellDanger(phrId, measured, person);
  const condition = isDanger === undefined ? undefined : await askCondition(conditionTags, isDanger);
  if (!condition) return undefined;
  const reading = { ...measured, conditionTag: condition };
  return {
    sent: { ...result, condition_tag_id: condition.tag_id },
    reading,
    isDanger,
    // Of another test nobody knows it: 1/160 need not be a blood pressure.
    meaning: result.unit ? readingMeaning(reading).text : undefined,
  };
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  subTitle: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  save: { marginTop: 16 },
});
