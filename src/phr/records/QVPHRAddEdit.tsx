/*
 * Finds out whose record is being added to, then shows a form whose fields depend on the kind of
 * record. The name of the record is chosen in a search list, while the other fields come from
 * phrRecordForms. The choice, the relation and the typed texts are kept in state, but saving
 * validates and reads the fields through their refs. A successful save shows an alert and closes
 * the screen; a failed one leaves the form as it was.
 */
import { useLayoutEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { RelationField } from '#/phr/family/RelationField';
import { addRecord } from '#/phr/shared/changePerson';
import type { NewRecord } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { personHeader } from '#/phr/shared/views/personHeader';
import type { PhrEditorParams } from '#/phr/types';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFields } from '#/ui/hooks/useFields';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { type PhrFormField, phrRecordForms } from './phrRecordForms';

/** Adds one record to a person's health record. */
export function QVPHRAddEdit(props: ScreenProps<PhrEditorParams>) {
  const { api_key, isMe, phr } = props.route.params;
  const own = useOwnPerson();
  // A message can open the editor before it knows the member's own person.
  const person = isMe && !phr?.phr_id ? own : phr;
  // The id alone is enough to save; the person only adds the name to the header and may be
  // missing.
  const phrId = props.route.params.phrId ?? person?.phr_id;
  if (!api_key) return <NoPerson {...props} />;
  // Without an id there is nobody to save for yet. When the own person becomes known, the hook
  // above renders again and the form appears.
  if (!phrId) return <PersonsAwaited />;
  return <RecordForm {...props} phrId={phrId} person={person} />;
}

type Entered = { chosen?: NewRecord; relation?: number; texts: Record<string, string> };

type Props = ScreenProps<PhrEditorParams> & { phrId: PhrId; person?: PhrPerson };

function RecordForm({ navigation, route, phrId, person = {} }: Props) {
  const { key, api_key, api_key2, addEditTitle, addEditSubTitle } = route.params;
  // The effect below depends on the name and not on person, whose default is a new object on each
  // render.
  const personName = person.name;
  const { bottom } = useSafeAreaInsets();
  const fields = phrRecordForms[api_key];

  const [{ chosen, relation, texts }, change] = useFields<Entered>({ texts: {} });
  const nameField = useRef<QVTextFieldHandle>(null);
  // Handles of the fields by field name, filled by the ref callbacks below and read when saving.
  const entries = useRef<Record<string, QVTextFieldHandle | null>>({});

  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${key}`), personName),
      headerLeft: () => navigationBack2(() => navigation.goBack()),
    });
  }, [navigation, key, personName]);

  // The name field cannot be typed in. Focusing it opens this search, and the chosen record comes
  // back into state, where its title becomes the field's value.
  const searchName = () =>
    searchList(
      api_key2,
      { title: t(`phr_add_${api_key}_name`), placeholder: t(`pre_question_${api_key}_placeholder`) },
      (record) => change({ chosen: record }),
    );

  // A relation is read from state, because RelationField reports an id. Other entries are read as
  // text from their field and passed through sent, which defaults to String; a field that is not
  // mounted counts as empty text.
  const readEntry = ({ name, type, sent = String }: PhrFormField) =>
    type === 'relation' ? relation : sent(entries.current[name]?.value() ?? '');

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    // map visits every field, so all errors show at once. Stopping at the first invalid one would
    // hide the rest until the next attempt.
    const areValid = fields.map(({ name }) => entries.current[name]?.validate() ?? true);
    // The name field is checked apart from the others, since what counts is the chosen record and
    // not its text.
    if (!chosen) nameField.current?.showErrorMsg(t('phr_add_error'));
    if (!chosen || areValid.includes(false)) return;

    // Builds one object keyed by field name, so a note field holding "Swollen lips" gives { note:
    // 'Swollen lips' }.
    const entered = Object.fromEntries(fields.map((field) => [field.name, readEntry(field)]));
    const response = await addRecord(phrId, api_key2, chosen, entered);
    // Any code but 200 ends here with the response's message. The screen stays open and keeps the
    // entries for another try.
    if (response.code !== 200) return showAllResponseMessage(response);
    QVAlert.show({ title: t('phrSuccessAlert') });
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
          {t(addEditTitle)}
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
        // React calls this with null when the field unmounts, which is why the readers above use
        // optional chaining.
        const ref = (field: QVTextFieldHandle | null) => {
          entries.current[name] = field;
        };
        if (type === 'relation') {
          return (
            <RelationField
              key={name}
              ref={ref}
              relation={relation}
              onChoose={(id) => change({ relation: id })}
            />
          );
        }
        // The pattern needs one character that is not white space, so a mandatory field holding
        // just blanks is refused. Dates after today are ruled out by maxDate. Typed text is merged
        // into the last state, so a change to one field keeps the texts of the others.
        return (
          <QVTextField
            key={name}
            ref={ref}
            type={type === 'date' ? 'date' : 'text'}
            maxDate={new Date()}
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

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  subTitle: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  save: { marginTop: 16 },
});
