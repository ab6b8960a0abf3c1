import { useEffect, useRef, useState } from 'react';
import { Keyboard, LayoutAnimation, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { updatePopupView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { earliestChildBirth } from '#/phr/shared/age';
import { readPerson } from '#/phr/shared/changePerson';
import { CHILD, isGenderAsked, isOwnPerson } from '#/phr/shared/relations';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { GenderTiles } from '#/phr/shared/views/GenderTiles';
import type { NationalityFieldsHandle } from '#/phr/shared/views/NationalityFields';
import type { PickedFile } from '#/ui/attachments/attachments';
import { QVButton } from '#/ui/buttons/QVButton';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFields } from '#/ui/hooks/useFields';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { PersonPhotoButton } from './PersonPhotoButton';
import { formOf, knownGender, type PersonForm, personFields, saudiFormOf } from './personFields';
import { RelationField } from './RelationField';
import { SaudiFields } from './SaudiFields';
import { savePerson } from './savePerson';

type Params = {
  /** The person to change. Without one, somebody new is added. */
  phr?: PhrPerson;
  phrId?: PhrId;
  /** Chosen already when the form opens. */
  gender?: string;
  source?: string;
  refreshData?: () => void;
  /** A birth adds the child. It shows what comes next itself. */
  pregnancyCallBack?: (outcome: 'Birth', deliveryMethod: string, birthDate: string) => void;
};

type FieldName = 'name' | 'birthDate' | 'relation' | 'gender' | 'saudi' | 'delivery';

/** The form of a person of the family: adds somebody, or changes who they are. */
export function QVAddEditPHRPerson(props: ScreenProps<Params>) {
  const { phr } = props.route.params;
  return phr?.phr_id ? <KnownPerson {...props} phr={phr} /> : <PersonEditor {...props} phr={phr ?? {}} />;
}

function KnownPerson({ phr, ...props }: EditorProps) {
  // They may have been changed on another phone since the list was read.
  const reply = useReply(() => readPerson(phr.phr_id), phr.phr_id, { fillsForm: true });
  return (
    <ReplyView reply={reply}>{(person) => <PersonEditor {...props} phr={{ ...phr, ...person }} />}</ReplyView>
  );
}

type Entered = PersonForm & { photo?: PickedFile };
type EditorProps = ScreenProps<Params> & { phr: PhrPerson };

function PersonEditor({ navigation, route, phr }: EditorProps) {
  const { source, pregnancyCallBack } = route.params;
  const isNew = !phr.phr_id;
  const isPregnancy = isPregnancyApp();
  const isMe = isOwnPerson(phr);
  const isSurelyChild = (isPregnancy && !isMe) || pregnancyCallBack !== undefined;
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { scrollView, placeOf, show } = useFieldPlaces<FieldName>();

  const isSaudi = !isPregnancy && Constants.COUNTRY_CODE === 'SA';
  const [form, change] = useFields<Entered>(() => ({
    ...formOf(phr),
    ...(isSurelyChild && { relation: CHILD }),
    ...(route.params.gender && { gender: knownGender(route.params.gender) }),
    ...(isSaudi && saudiFormOf(phr)),
  }));
  const { relation, gender, deliveryMethod, photo } = form;
  const [phone, setPhone] = useState(phr.phone);
  const [showsErrors, setShowsErrors] = useState(false);

  const nameField = useRef<QVTextFieldHandle>(null);
  const birthField = useRef<QVTextFieldHandle>(null);
  const relationField = useRef<QVTextFieldHandle>(null);
  const saudiFields = useRef<NationalityFieldsHandle>(null);

  usePersonTitle(navigation, t(titleKey(isNew, source)), phr.phr_id);
  useEffect(() => {
    if (isPregnancyApp()) trackEvent('Child page viewed');
  }, []);

  const asksGender = isGenderAsked(relation);
  const missing = showsErrors ? t('requiredField') : undefined;

  /** Every field says what is wrong with it; the first that does comes into sight. */
  const validate = () => {
    const checks: [FieldName, boolean | undefined][] = [
      ['name', nameField.current?.validate()],
      ['birthDate', birthField.current?.validate()],
      ['relation', relationField.current?.validate()],
      ['gender', !asksGender || gender !== ''],
      ['saudi', saudiFields.current?.validate()],
      ['delivery', !isPregnancy || deliveryMethod !== ''],
    ];
    const wrong = checks.find(([, isValid]) => isValid === false);
    if (!wrong) return true;
    setShowsErrors(true);
    show(wrong[0]);
    return false;
  };

  const confirm = (saved: ApiResponse<PhrPerson>, photoRefusal?: ApiResponse) => {
    const isExpected = Object.keys(route.params).length > 0 && !pregnancyCallBack;
    if (photoRefusal) showAllResponseMessage(photoRefusal);
    else if (!isExpected) return;
    else if (isPregnancy && isNew)
      dispatch(updatePopupView({ key: 'childAdded', props: { phr: saved.data } }));
    else showSuccessMessage(saved);
  };

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (!validate()) return;
    const fields = personFields(form, phr);
    const { response, photoRefusal } = await savePerson({
      phr,
      fields,
      photo,
      source,
      onSaved: () => pregnancyCallBack?.('Birth', deliveryMethod, fields.date_of_birth),
    });
    if (response.code !== 200) return showAllResponseMessage(response);
    route.params.refreshData?.();
    closeScreen({ navigation, route });
    confirm(response, photoRefusal);
  });

  const changePhone = () =>
    navigation.navigate('QVChangeMobile', {
      phrInfo: { ...phr, phone },
      onComplete(changed: string) {
        setPhone(changed);
        save();
      },
    });

  return (
    <KeyboardScrollView
      ref={scrollView}
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
    >
      {!isPregnancy && (
        <PersonPhotoButton
          phrId={phr.phr_id}
          imageLink={phr.imageLink}
          photo={photo}
          onPick={(picked) => change({ photo: picked })}
        />
      )}
      <View {...placeOf('name')}>
        <QVTextField
          ref={nameField}
          mandatory
          placeholder={t('name')}
          defaultValue={form.name}
          onChangeText={(name) => change({ name })}
          regex={[{ regex: /\S/, msg: t('requiredField') }]}
        />
      </View>
      <View {...placeOf('birthDate')}>
        <QVTextField
          ref={birthField}
          type="date"
          mandatory
          placeholder={t('birthdayPlaceholder')}
          defaultValue={form.birthDate}
          onChangeText={(birthDate) => change({ birthDate })}
          maxDate={new Date()}
          minDate={isPregnancy ? earliestChildBirth().toDate() : undefined}
        />
      </View>
      {!isSurelyChild && !isMe && (
        <View {...placeOf('relation')}>
          <RelationField
            ref={relationField}
            relation={relation}
            onChoose={(chosen) => change({ relation: chosen })}
          />
        </View>
      )}
      {asksGender && (
        <View {...placeOf('gender')}>
          <GenderTiles
            chosen={gender}
            onChoose={(chosen: Gender) => {
              LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
              change({ gender: chosen });
            }}
            error={gender ? undefined : missing}
          />
        </View>
      )}
      {phone ? (
        <QVTextField
          testID="person_phone"
          editable={false}
          rightIcon="ic_edit_reskin"
          placeholder={t('mobileNumber')}
          value={phone}
          onPress={changePhone}
        />
      ) : null}
      {isSaudi && (
        <View {...placeOf('saudi')}>
          <SaudiFields ref={saudiFields} form={form} onChange={change} />
        </View>
      )}
      {isPregnancy && (
        <View {...placeOf('delivery')}>
          <Text style={QVTextField.style.placeholder}>{t('phr_method_of_birth')}</Text>
          <QVRadioList
            data={[
              { value: 'normal', label: t('delivery_method_normal') },
              { value: 'caesarean', label: t('delivery_method_caesarean') },
            ]}
            defaultValue={deliveryMethod}
            onValueChange={(chosen) => change({ deliveryMethod: chosen })}
          />
          {missing && !deliveryMethod ? (
            <AnnouncedText accessibilityRole="alert" style={styles.error}>
              {missing}
            </AnnouncedText>
          ) : null}
        </View>
      )}
      <QVButton
        loading={isSaving}
        label={t('profile_save_btn')}
        onPress={save}
        containerStyle={styles.save}
      />
    </KeyboardScrollView>
  );
}

function titleKey(isNew: boolean, source?: string): TextKey {
  if (!isNew) return 'editProfile';
  if (isPregnancyApp()) return 'phr_add_new_child_navi';
  return source === 'notification' ? 'addFamilyMemberTitle' : 'addNewPhrTitle';
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  error: { marginBottom: 8, color: '$red4', fontSize: '$12n' },
  save: { marginTop: 16 },
});
