/*
 * Builds a list of contacts from two text fields and turns it into answers to one question. Added
 * contacts live in state, while the text being typed stays in the fields and is read through refs
 * by typed(). The add row validates, appends and clears the fields; the next button skips
 * validation, joins the list with whatever is typed and sends one answer per complete contact. The
 * list exists only in this component until then.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { AddRow } from '#/ui/buttons/AddRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { StepButton } from '../StepButton';

/**
 * The id serves as the React key of the row and is not part of the answer.
 */
type Contact = { id: number; name: string; number: string };

/** The people whom the patient has met. One who is typed in and not added yet counts too. */
export function QVInContactPersons({ item, isCdm, onAddAnswer }: StepProps<'in_contact_persons'>) {
  const [contacts, setContacts] = useState<Contact[]>([]);
  const name = useRef<QVTextFieldHandle>(null);
  const number = useRef<QVTextFieldHandle>(null);

  // Reads the fields at the moment of the call. The new id is one above that of the last contact,
  // which keeps ids rising and unique within the list: after 1, 2, 3 with 2 deleted, the next is
  // 4; with 3 deleted, 3 is given again, but its former holder is gone.
  const typed = (): Contact => ({
    id: (contacts.at(-1)?.id ?? 0) + 1,
    name: name.current?.value() ?? '',
    number: number.current?.value() ?? '',
  });

  const add = () => {
    // The number is checked only once the name has passed.
    if (!name.current?.validate() || !number.current?.validate()) return;
    // typed() has to run before the fields are cleared, or it would read empty texts.
    setContacts([...contacts, typed()]);
    name.current.clear();
    number.current.clear();
  };

  const answer = () => {
    // The typed contact joins without validation and is dropped if its name or number is empty.
    // Blank fields therefore do no harm, and neither does a name without a number.
    const all = [...contacts, typed()].filter((contact) => contact.name && contact.number);
    // With no contacts a single space is sent, so the question still gets one answer and not an
    // empty list. Otherwise each contact becomes one text, such as "Sara 0100".
    const texts = all.length > 0 ? all.map((contact) => `${contact.name} ${contact.number}`) : [' '];
    const recommendation_question_id = item.predefined_question_id;
    // The question's id is repeated in each entry, as every contact is an answer of its own.
    onAddAnswer(texts.map((answer_text) => ({ recommendation_question_id, answer_text })));
  };

  // Both fields may be left blank when going on, so leaving one does not validate it; that waits
  // for the add row.
  const field = { mandatory: true, onBlurValidate: false };
  return (
    <StepFrame
      title={t(item.question ?? '')}
      actions={<StepButton label={t('next')} isCdm={isCdm} onPress={answer} />}
    >
      {contacts.map((contact) => (
        <View key={contact.id} style={styles.row}>
          <QVImage source="ic_user" tintColor={themeValue('$gray3')} style={{ size: 24 }} />
          <View style={styles.lines}>
            <Text style={styles.name}>{contact.name}</Text>
            <Text style={styles.number}>{leftToRight(contact.number)}</Text>
          </View>
          <QVButton
            secondary
            oldStyle
            label={t('delete')}
            icon="ic_trash_new"
            iconStyle={{ size: 18 }}
            iconTintColor={themeValue('$red4')}
            containerStyle={styles.delete}
            labelStyle={styles.deleteLabel}
            onPress={() => setContacts(contacts.filter((one) => one !== contact))}
          />
        </View>
      ))}
      <QVTextField {...field} ref={name} placeholder={t('corona_personal_contact_name')} />
      <QVTextField {...field} ref={number} keyboardType="numeric" placeholder={t('mobileFillTitle')} />
      <AddRow label={t('corona_personal_contact_add')} isCdm={isCdm} onPress={add} />
    </StepFrame>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 16 },
  lines: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  number: { alignSelf: 'flex-start', color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  delete: { paddingHorizontal: 8, borderColor: 'transparent' },
  deleteLabel: { color: '$red4', fontSize: '$12n' },
});
