import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import type { BookingSlot } from '#/core/records/clinics';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Fact } from '#/directory/Fact';
import { openMap, positionOf } from '#/directory/profile/maps';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { RoundMark } from '#/ui/choices/RoundMark';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { DoctorSummary } from './DoctorSummary';
import { type BookingDetails, type BookingStart, sendBooking } from './openBooking';
import { SlotDay } from './SlotDay';
import { useSlotDay } from './useSlotDay';

/** The first step of a booking: at the clinic or by video, and when. */
export function QVBookingSlotsNew({ route }: ScreenProps<BookingStart>) {
  const { locationId, bookingDetails, source } = route.params;
  const { bottom } = useSafeAreaInsets();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const country = useAppSelector((state) => state.general.daleelCountry?.country);

  const offered = JSON.stringify(route.params.availableAppointmentTypes ?? []);
  const hasVideo = offered.includes('Video');
  const hasClinic = offered.includes('Walk-in');
  const slots = useSlotDay(locationId, hasVideo && !hasClinic ? 'Video' : 'Walk-in');
  const isVideo = slots.type === 'Video';

  const choose = (item: BookingSlot) => {
    const date = slots.day?.current_date;
    trackEvent('Appointment Slot Selected', {
      Platform: device.os,
      Country: country ?? '',
      'Appointment Date': `${date} ${item.slot_from}`,
      'Appointment Type': isVideo ? 'Video' : 'Walkin',
      Source: source,
      'Is Signedup': isMember ? 'Yes' : 'No',
    });
    sendBooking({ item, type: slots.type, locationId, unFormatCurentDate: date, bookingDetails });
  };

  const showsVideo = hasVideo && !(isVideo && slots.wasRefused);
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      {bookingDetails && <Doctor details={bookingDetails} />}
      {(hasClinic || showsVideo) && (
        <View accessibilityRole="radiogroup" accessibilityLabel={t('visitType')} style={styles.types}>
          {hasClinic && (
            <TypeButton
              label={t('booking_at_clinic')}
              isOn={!isVideo}
              onPress={() => slots.load('Walk-in')}
            />
          )}
          {showsVideo && (
            <TypeButton label={t('booking_video_call')} isOn={isVideo} onPress={() => slots.load('Video')} />
          )}
        </View>
      )}
      {isVideo && <Text style={styles.note}>{t('no_insurance')}</Text>}
      <Text accessibilityRole="header" style={styles.heading}>
        {t('choose_booking_time')}
      </Text>
      <SlotDay slots={slots} onChoose={choose} />
    </ScrollView>
  );
}

function Doctor({ details }: { details: BookingDetails }) {
  const position = positionOf(details.position ?? {});
  return (
    <>
      <DoctorSummary details={details} />
      <Fact icon="ic_reskinMoney" label={t('clinic_visit_fees')} value={details.visitFees} />
      <Fact icon="ic_reskinMoney" label={t('video_call_fees')} value={details.inClinicServiceFees} />
      {position && (
        <Pressable accessibilityRole="link" onPress={() => openMap(position)} style={styles.map}>
          <View style={styles.wide}>
            <Fact icon="ic_map" label={t('location_map')} />
          </View>
          <RowArrow />
        </Pressable>
      )}
    </>
  );
}

function TypeButton({ label, isOn, onPress }: { label: string; isOn: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      aria-checked={isOn}
      onPress={onPress}
      style={[styles.type, isOn && styles.chosenType]}
    >
      <RoundMark selected={isOn} icon="check" size={20} color={themeValue('$gray4')} />
      <Text style={styles.typeLabel}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  content: { gap: 10, padding: 16 },
  map: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -10,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  wide: { flex: 1 },
  types: { flexDirection: 'row', gap: 8, marginTop: 6 },
  type: {
    flex: 1,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray5',
  },
  chosenType: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  typeLabel: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 22 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  heading: { marginTop: 6, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
