import { useLayoutEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import type { PhrRelationType } from '#/core/store/types';
import { createStyles } from '#/core/styles';
import { t } from '#/core/translate';
import { navigationBack2 } from '#/ui/headerButtons';
import { KeyboardScrollView } from '#/ui/KeyboardScrollView';
import { QVActionSheet } from '#/ui/QVActionSheet';
import { QVAlert } from '#/ui/QVAlert';
import { type AutoCompleteRow, QVAutoCompleteActionSheet } from '#/ui/QVAutoCompleteActionSheet';
import { QVButton, type QVButtonHandle } from '#/ui/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/QVTextField';
import { showAllResponseMessage } from '#/ui/responses';
import { Text } from '#/ui/Text';
import { PhrRecordEngines } from './PhrRecordEngines';
import { personHeader } from './personHeader';
import { type PhrFormField, phrRecordBody, phrRecordForms } from './phrRecordForms';
import { phrRecordKinds } from './phrRecordKinds';
import type { PhrEditorParams } from './types';

/** Adds one record to a person's health record. */
export function QVPHRAddEdit({ navigation, route }: ScreenProps<PhrEditorParams>) {
  const { key, api_key, addEditTitle, addEditSubTitle, relationTypes = [], reloadData } = route.params;
  const own = useAppSelector((state) => state.loggedUser?.myPhr);
  const phr = route.params.phr?.phr_id || !route.params.isMe ? route.params.phr : own;
  const phrId = route.params.phrId ?? phr?.phr_id;
  const { search, fields } = phrRecordForms[api_key];

  const [chosen, setChosen] = useState<AutoCompleteRow>();
  const [relation, setRelation] = useState<PhrRelationType>();
  const nameField = useRef<QVTextFieldHandle>(null);
  const entries = useRef<Record<string, QVTextFieldHandle | null>>({});
  const button = useRef<QVButtonHandle>(null);
  const isSaving = useRef(false);

  const personName = phr?.name;
  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${key}`), personName),
      headerLeft: () => navigationBack2(() => navigation.goBack()),
    });
  }, [navigation, key, personName]);

  const searchName = () =>
    QVActionSheet.show({
      customView: (
        <QVAutoCompleteActionSheet
          type={search}
          term_type_id={PhrRecordEngines[api_key].termTypeId}
          multiple={false}
          popUpTitle={t(`phr_add_${api_key}_name`)}
          placeholder={t(`pre_question_${api_key}_placeholder`)}
          rightButton={t('save')}
          leftButton={t('cancel')}
          onAddData={([first]) => first && setChosen(first)}
        />
      ),
    });

  const chooseRelation = () =>
    QVActionSheet.show({
      showCancel: true,
      buttons: relationTypes.map((type) => ({
        label: type.name,
        action(close) {
          setRelation(type);
          close();
        },
      })),
    });

  const readEntry = ({ name, type, sent = String }: PhrFormField) =>
    type === 'relation' ? relation?.phr_relation_type_id : sent(entries.current[name]?.value() ?? '');

  const save = async () => {
    Keyboard.dismiss();
    if (isSaving.current) return;
    const areValid = fields.map(({ name }) => entries.current[name]?.validate() ?? true);
    if (!chosen) nameField.current?.showErrorMsg(t('phr_add_error'));
    if (!chosen || areValid.includes(false)) return;

    isSaving.current = true;
    button.current?.startLoading();
    const addRequest =
      route.params.addRequest ?? phrRecordKinds.find((kind) => kind.api_key === api_key)?.addRequest;
    const entered = Object.fromEntries(fields.map((field) => [field.name, readEntry(field)]));
    const response = await addRequest?.(phrRecordBody(route.params, phrId, chosen, entered));
    button.current?.stopLoading();
    isSaving.current = false;
    if (response?.code !== 200) return showAllResponseMessage(response);
    reloadData?.();
    QVAlert.show({ title: t('phrSuccessAlert') });
    navigation.goBack();
  };

  return (
    <KeyboardScrollView roomBelowField={100} style={styles.screen} contentContainerStyle={styles.content}>
      {addEditTitle && (
        <Text accessibilityRole="header" style={styles.title}>
          {t(addEditTitle)}
        </Text>
      )}
      {addEditSubTitle && <Text style={styles.subTitle}>{t(addEditSubTitle)}</Text>}
      <QVTextField
        ref={nameField}
        editable={false}
        fullBorder
        placeholder={t(`phr_add_${api_key}_name`)}
        value={chosen?.title}
        onFocus={searchName}
      />
      {fields.map((field) => (
        <QVTextField
          key={field.name}
          ref={(handle) => {
            entries.current[field.name] = handle;
          }}
          fullBorder
          placeholder={t(field.placeholder)}
          mandatory={field.mandatory}
          {...(field.type === 'note' && { multiline: true, expandable: true })}
          {...(field.type === 'date' && { type: 'date', maxDate: new Date() })}
          {...(field.type === 'relation' && {
            editable: false,
            value: relation?.name,
            onPress: chooseRelation,
          })}
        />
      ))}
      <QVButton ref={button} label={t('save')} onPress={save} containerStyle={styles.save} />
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 16, paddingBottom: 32 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  subTitle: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  save: { marginTop: 16 },
});
