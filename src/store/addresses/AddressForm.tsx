/*
 * Shows the form for a delivery address, new or saved, then checks and saves it. City, area and
 * coordinates live in the draft's place, which the map, the pickers, typed text and looked-up
 * addresses all change; the other fields hold their own text, which is read through refs on
 * saving. What the member has entered takes precedence over a looked-up address. A save tests the
 * fields, builds one entry and passes it to saveAddress with the known id.
 */
import { useRef, useState } from 'react';
import { Keyboard, type ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { isMapMovable } from '#/platform/place/mapView';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { FoundAddress, Place } from '#/store/shared/geocoding';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { AddressMap, MAP_HEIGHT } from './AddressMap';
import { cityText, withFound } from './addressDraft';
import { saveAddress } from './saveAddress';
import { useAddressDraft } from './useAddressDraft';
import { useFoundAddress } from './useFoundAddress';

/** What the floor's field shows for an address that was saved without one. */
const FIRST_FLOOR = '1';

type Props = {
  screen: ScreenProps<AddressFormParams>;
  saved?: DrugDeliveryAddress;
  cities?: DeliveryCity[];
};

export function AddressForm({ screen, saved, cities }: Props) {
  const { navigation } = screen;
  const params = screen.route.params ?? {};
  const member = useAppSelector((state) => state.loggedUser);
  const { bottom } = useSafeAreaInsets();
  // Also decides who looks up the address: with a map, AddressMap does it; without one, the
  // useFoundAddress call below may.
  const hasMap = isMapMovable && !Constants.noGoogleServices;

  const draft = useAddressDraft(params, saved, cities);
  const { place, setPlace, choosePlace, hasEntered, written, fill } = draft;
  // Empty for a new address and '1' for a saved one without a floor. It is kept because saving
  // compares the field with it, to tell a shown default from an answer.
  const firstFloor = saved ? String(saved.floor || FIRST_FLOOR) : '';
  // Starts with an id only in edit mode. After a save it holds what saveAddress returned, so
  // another press on the button passes that id along.
  const [savedId, setSavedId] = useState(params.editMode ? params.addressId : undefined);

  const scrollView = useRef<ScrollView>(null);
  const name = useRef<QVTextFieldHandle>(null);
  const firstName = useRef<QVTextFieldHandle>(null);
  const lastName = useRef<QVTextFieldHandle>(null);
  const city = useRef<QVTextFieldHandle>(null);
  const area = useRef<QVTextFieldHandle>(null);
  const street = useRef<QVTextFieldHandle>(null);
  const building = useRef<QVTextFieldHandle>(null);
  const floorField = useRef<QVTextFieldHandle>(null);
  const phone = useRef<QVPhoneNumberFieldHandle>(null);

  const cityChoices = (cities ?? []).map(({ id, name_ar, name_en }) => ({ id, name: name_ar, name_en }));
  // A city that was typed has no id and matches nothing here, so its areas stay empty and the area
  // is typed as well.
  const listed = cities?.find(({ id }) => id === place.city.id);
  const areas = listed?.areas ?? [];
  const areaChoices = areas.map(({ qvo_area_id, name_ar }) => ({ id: qvo_area_id, name: name_ar }));

  // The picker is a screen of its own that answers through onComplete, so the keyboard is put away
  // before it opens.
  const pick = (title: string, list: Place[], onComplete: (item: Place) => void) => {
    Keyboard.dismiss();
    navigation.navigate('QVDrugDeliveryCountries', { title, list, onComplete });
  };
  const setArea = (text: string) => choosePlace({ area: text });
  const chooseCity = () =>
    pick(t('consultation_details_complete_phr_info_address'), cityChoices, (picked) => {
      // An area belongs to its city, so a different city empties it. Picking the same city again
      // changes nothing and keeps the area.
      if (picked.id !== place.city.id) choosePlace({ city: picked, area: '' });
    });
  const chooseArea = () =>
    pick(t('AreaName'), areaChoices, ({ name }) => name !== place.area && setArea(name));

  // Takes looked-up addresses from the map and from the lookup without a map alike. It can run
  // long after the member began to type, hence the checks.
  const takeFound = (found: FoundAddress) => {
    // Once the place has been entered, the whole result is dropped, its street included.
    if (hasEntered('place')) return;
    // Merges into the latest place and not the one of this drawing, since the coordinates may have
    // changed in the meantime.
    setPlace((last) => withFound(last, found));
    // The street is filled only if the result has one, the member has not entered one, and a city
    // is known from the result or the form.
    if (found.street && !hasEntered('street') && (found.city || place.city.name))
      fill('street', street.current, found.street);
  };

  // The store's sheet knows no cities, and without a map nothing else would name the phone's position.
  const isElsewhere = Boolean(params.selectedCity);
  // Undefined leaves nothing to look up. This keeps the map's own lookup the only one where there
  // is a map, and leaves a place that came with selectedCity as it is.
  useFoundAddress(hasMap || isElsewhere ? undefined : params.coords, cities, takeFound);

  const [saveData, isSaving] = useAction(async () => {
    // Every field is tested, so that all messages show at once.
    const passed = [name, firstName, lastName, city, area, street].map(({ current }) => current?.validate());
    // Tested before the first return, so that its message appears together with those of the other
    // fields.
    const isPhoneRight = phone.current?.validate();
    // Only an explicit false counts as a failure; a field that is not mounted yields undefined.
    // The scroll goes to 350 with a map and to 0 without, which brings the first fields into view.
    if (passed.includes(false)) return scrollView.current?.scrollTo({ y: hasMap ? MAP_HEIGHT : 0 });
    if (!isPhoneRight) return;

    Keyboard.dismiss();
    // A saved address without a floor shows '1': left alone, it is sent as undefined, while '2' is
    // sent as '2'. On a new address firstFloor is empty, so a typed '1' is sent and a blank field
    // becomes undefined.
    const floor = textOf(floorField.current);
    // Coordinates travel as text, and a place without any is sent as '0' and '0'.
    const entry = {
      addressName: textOf(name.current),
      firstname: textOf(firstName.current),
      lastname: textOf(lastName.current),
      city: cityText(place),
      area: place.area.trim(),
      addressStreet: textOf(street.current),
      building_number: textOf(building.current),
      // That of an address without one was said by nobody.
      floor: floor === firstFloor && !saved?.floor ? undefined : floor,
      telephone: phone.current?.value() ?? '',
      latitude: String(place.coords?.latitude ?? 0),
      longitude: String(place.coords?.longitude ?? 0),
    };
    setSavedId(await saveAddress(entry, savedId, screen));
  });

  // The saved number comes before the member's own. The one result serves the phone field both as
  // its value and as the source of its country code.
  const telephone = written('telephone', saved?.telephone ?? member?.phone);
  return (
    <KeyboardScrollView ref={scrollView} contentContainerStyle={{ paddingBottom: bottom }}>
      <Text style={styles.lead}>{t('drugDeliveryCompleteProfile')}</Text>
      {hasMap && (
        <AddressMap
          position={place.coords}
          isPlaced={() => saved !== undefined || hasEntered('place') || hasEntered('street')}
          cities={cities}
          onPosition={(coords, isByHand) => {
            // The map reports the phone's position as not by hand when it merely starts there, so
            // that only stores coordinates. A drag, a search result or the location button counts
            // as the member's choice.
            if (isByHand) draft.followPin();
            setPlace((last) => ({ ...last, coords }));
          }}
          onFound={takeFound}
        />
      )}
      <View style={styles.fields}>
        <Field
          ref={name}
          placeholder={t('AddressName')}
          {...written('addressName', saved?.addressName)}
          onSubmitEditing={() => firstName.current?.focus()}
        />
        <View style={styles.pair}>
          <Field
            ref={firstName}
            placeholder={t('firstName')}
            {...written('firstname', saved?.firstname ?? member?.first_name)}
            autoComplete="given-name"
            onSubmitEditing={() => lastName.current?.focus()}
            style={styles.half}
          />
          <Field
            ref={lastName}
            placeholder={t('lastName')}
            {...written('lastname', saved?.lastname ?? member?.last_name)}
            autoComplete="family-name"
            onSubmitEditing={() => (cityChoices.length > 0 ? chooseCity() : city.current?.focus())}
            style={styles.half}
          />
        </View>
        <PlaceField
          ref={city}
          placeholder={t('select_city')}
          defaultValue={localName(listed) || place.city.name}
          onChoose={cityChoices.length > 0 ? chooseCity : undefined}
          onChangeText={(text) => choosePlace({ city: { name: text } })}
          onSubmitEditing={() => area.current?.focus()}
        />
        <PlaceField
          key={place.city.id}
          ref={area}
          placeholder={t('AreaName')}
          defaultValue={place.area}
          onChoose={areaChoices.length > 0 ? chooseArea : undefined}
          onChangeText={setArea}
          onSubmitEditing={() => street.current?.focus()}
        />
        <Field
          ref={street}
          placeholder={t('streetName')}
          {...written('street', saved?.addressStreet ?? (params.selectedCity && params.streetName))}
          onSubmitEditing={() => building.current?.focus()}
        />
        <View style={styles.pair}>
          <Field
            ref={building}
            mandatory={false}
            placeholder={t('buildingNumber')}
            {...written('building', String(saved?.building_number ?? ''))}
            onSubmitEditing={() => floorField.current?.focus()}
            style={styles.half}
          />
          <Field
            ref={floorField}
            mandatory={false}
            placeholder={t('FloorNo')}
            {...written('floor', firstFloor)}
            onSubmitEditing={() => phone.current?.focus()}
            style={styles.half}
          />
        </View>
        <Text accessible={false} style={QVTextField.style.placeholder}>
          {t('mobileFillTitle')}
        </Text>
        <QVPhoneNumberField
          ref={phone}
          twoBoxes
          value={telephone.defaultValue}
          forceCountryCode={telephone.defaultValue}
          onChange={telephone.onChangeText}
        />
        <QVButton label={t('continue')} loading={isSaving} onPress={saveData} containerStyle={styles.save} />
      </View>
    </KeyboardScrollView>
  );
}

/**
 * The floor is compared after this step, so surrounding spaces do not turn an untouched default
 * into an answer.
 */
const textOf = (field: QVTextFieldHandle | null) => arabicNum(field?.value().trim());

/**
 * The pattern wants one character that is not a space, so a field of spaces alone fails. Props are
 * spread last and can replace these defaults. With "submit", the field keeps its focus until
 * onSubmitEditing moves it on, so the keyboard does not close in between.
 */
function Field({ mandatory = true, ...props }: QVTextFieldProps) {
  const notBlank = mandatory ? [{ regex: /\S/, msg: t('requiredField') }] : [];
  return <QVTextField returnKeyType="next" submitBehavior="submit" regex={notBlank} {...props} />;
}

/** Opens a picker where there is something to choose from, and takes typed text where there is not. */
function PlaceField({ onChoose, ...props }: QVTextFieldProps & { onChoose?: () => void }) {
  // No key in this branch: typing changes the place and with it defaultValue, so a key made from
  // it would remount the field at each letter and lose the focus.
  if (!onChoose) return <Field {...props} />;
  // Here the text changes only from outside, and a default value counts only at mounting. The key
  // therefore remounts the field to show a newly picked or looked-up name.
  return (
    <Field
      key={props.defaultValue}
      {...props}
      editable={false}
      rightIcon="ic_arrow_down"
      onPress={onChoose}
    />
  );
}

/**
 * Both fields of a pair grow equally: on a screen 360 wide, (360 − 32 − 12) / 2 gives 158 each.
 */
const styles = createStyles({
  lead: { padding: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  fields: { paddingHorizontal: 16, paddingBottom: 24 },
  pair: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
  save: { marginTop: 24 },
});
