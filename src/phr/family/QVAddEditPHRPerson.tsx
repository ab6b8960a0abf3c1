import { useEffect, useRef, useState } from 'react';
import { Keyboard, LayoutAnimation, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { changeOwnPhone } from '#/account/shared/changeOwnPhone';
import { latestBirth } from '#/account/shared/leastAge';
import { trackEvent } from '#/core/analytics';
import { CHILD, type PhrId, type PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { updatePopupView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { earliestChildBirth } from '#/phr/shared/age';
import { readPerson } from '#/phr/shared/changePerson';
import { GenderTiles } from '#/phr/shared/GenderTiles';
import { isStillThem } from '#/phr/shared/isAnotherPerson';
import type { NationalityFieldsHandle } from '#/phr/shared/NationalityFields';
import { isChild, isGenderAsked, isOwnPerson, isWife } from '#/phr/shared/relations';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { askAboutBirth, waysOfBirth } from '#/pregnancy/shared/newborn';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { earliestBirth } from '#/pregnancy/shared/weeks';
import type { PickedFile } from '#/ui/attachments/attachments';
import { QVButton } from '#/ui/buttons/QVButton';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { PersonPhotoButton } from './PersonPhotoButton';
import { formOf, type PersonForm, personFields, saudiFormOf } from './personFields';
import { RelationField } from './RelationField';
import { SaudiFields } from './SaudiFields';
import { savePerson } from './savePerson';

type Params = {
  /** The person to change. Without one, somebody new is added. */
  phr?: PhrPerson;
  phrId?: PhrId;
  source?: string;
  refreshData?: (saved?: PhrPerson) => void;
  /** Leads to the choice of a person, for whoever means another one than this. Else they add somebody. */
  chooseOther?: () => void;
  /** A birth adds the child. It shows what comes next itself. */
  pregnancyCallBack?: (outcome: 'Birth', deliveryMethod: string, birthDate: string) => Promise<boolean>;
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
  // The pregnancy edition adds children, and a wife where that is said. A mother is known there, too.
  const isSurelyChild = isPregnancy
    ? isChild(phr) || (isNew && !isWife(phr))
    : pregnancyCallBack !== undefined;
  const asksDelivery = isSurelyChild || Boolean(phr.delivery_method);
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { scrollView, placeOf, show } = useFieldPlaces<FieldName>();

  const pregnancy = usePregnancy();
  const expectedSince = pregnancyCallBack && earliestBirth(pregnancy?.date_of_last_period_first_day);

  const isSaudi = !isPregnancy && Constants.COUNTRY_CODE === 'SA';
  const { draft, change, drop } = useFormDraft<Entered>(
    'person',
    phr.phr_id ?? (isSurelyChild ? 'child' : 'relative'),
    {
      ...formOf(phr),
      ...(isSurelyChild && { relation: CHILD }),
      ...(isSaudi && saudiFormOf(phr)),
    },
  );
  const { relation, gender, deliveryMethod, photo } = draft;
  const [phone, setPhone] = useState(phr.phone);
  const [showsErrors, setShowsErrors] = useState(false);

  const nameField = useRef<QVTextFieldHandle>(null);
  const birthField = useRef<QVTextFieldHandle>(null);
  const relationField = useRef<QVTextFieldHandle>(null);
  const saudiFields = useRef<NationalityFieldsHandle>(null);

  usePersonTitle(navigation, t(titleKey(phr, source)), phr.phr_id);
  useEffect(() => {
    if (isPregnancyApp()) trackEvent('Child page viewed');
  }, []);

  const asksGender = isMe || isGenderAsked(relation);
  const missing = showsErrors ? t('requiredField') : undefined;

  /** Every field says what is wrong with it; the first that does comes into sight. */
  const validate = () => {
    const checks: [FieldName, boolean | undefined][] = [
      ['name', nameField.current?.validate()],
      ['birthDate', birthField.current?.validate()],
      ['relation', relationField.current?.validate()],
      ['gender', !asksGender || gender !== ''],
      ['saudi', saudiFields.current?.validate()],
      ['delivery', !pregnancyCallBack || deliveryMethod !== ''],
    ];
    const wrong = checks.find(([, isValid]) => isValid === false);
    if (!wrong) return true;
    setShowsErrors(true);
    show(wrong[0]);
    return false;
  };

  const confirm = (saved: ApiResponse<PhrPerson>, photoRefusal?: ApiResponse) => {
    const isExpected = Object.keys(route.params).length > 0 && !pregnancyCallBack;
    const about = { about: draft.name };
    if (photoRefusal) showAllResponseMessage(photoRefusal, about);
    else if (!isExpected) return;
    else if (isPregnancy && isNew && isSurelyChild)
      dispatch(updatePopupView({ key: 'childAdded', props: { phr: saved.data } }));
    else showSuccessMessage(saved, about);
  };

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    if (!validate()) return;
    const fields = personFields(draft, phr);
    const leave = () => {
      drop();
      closeScreen({ navigation, route });
    };
    if (!isNew && !(await isStillThem(phr, fields, leave, route.params.chooseOther))) return;
    const { response, photoRefusal } = await savePerson({ phr, fields, photo, source });
    if (response.code !== 200) return showAllResponseMessage(response, { about: draft.name });
    await pregnancyCallBack?.('Birth', deliveryMethod, fields.date_of_birth);
    route.params.refreshData?.(response.data);
    leave();
    if (isNew && !pregnancyCallBack) await askAboutBirth(response.data ?? fields);
    confirm(response, photoRefusal);
  });

  const changePhone = () => {
    const onComplete = (changed: string) => {
      setPhone(changed);
      save();
    };
    // The member has one number, for doctors and for signing in.
    if (isMe) changeOwnPhone(currentMember() ?? {}, onComplete);
    else navigation.navigate('QVChangeMobile', { phrInfo: { ...phr, phone }, onComplete });
  };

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
          defaultValue={draft.name}
          onChangeText={(name) => change({ name })}
          regex={[{ regex: /\S/, msg: t('requiredField') }]}
        />
        {pregnancyCallBack && <Text style={styles.note}>{t('nameComesLater')}</Text>}
      </View>
      <View {...placeOf('birthDate')}>
        <QVTextField
          ref={birthField}
          type="date"
          mandatory
          placeholder={t('birthdayPlaceholder')}
          defaultValue={draft.birthDate}
          onChangeText={(birthDate) => change({ birthDate })}
          maxDate={isMe ? latestBirth() : undefined}
          minDate={
            expectedSince ?? (isPregnancy && isSurelyChild ? earliestChildBirth().toDate() : undefined)
          }
        />
      </View>
      {!isSurelyChild && !isMe && !(isPregnancy && isNew) && (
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
          <SaudiFields ref={saudiFields} form={draft} onChange={change} />
        </View>
      )}
      {asksDelivery && (
        <View {...placeOf('delivery')}>
          {/* Nobody may know it of an adopted child. */}
          <Text style={QVTextField.style.placeholder}>
            {t('phr_method_of_birth')}
            {!pregnancyCallBack && ` ${t('optional')}`}
          </Text>
          <QVRadioList
            data={waysOfBirth().map(([label, value]) => ({ label, value }))}
            defaultValue={deliveryMethod}
            onValueChange={(chosen) => change({ deliveryMethod: chosen })}
          />
          {missing && pregnancyCallBack && !deliveryMethod ? (
            <AnnouncedText
              accessibilityRole="alert"
              accessibilityLabel={`${t('phr_method_of_birth')}: ${missing}`}
              style={styles.error}
            >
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

function titleKey(phr: PhrPerson, source?: string): TextKey {
  if (phr.phr_id) return 'editProfile';
  if (isPregnancyApp()) return isWife(phr) ? 'addWife' : 'phr_add_new_child_navi';
  return source === 'notification' ? 'addFamilyMemberTitle' : 'addNewPhrTitle';
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  note: { marginBottom: 12, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  error: { marginBottom: 8, color: '$red4', fontSize: '$12n' },
  save: { marginTop: 16 },
});
