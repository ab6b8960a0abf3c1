import { View } from 'react-native';
import { Rows, Section, Separator, SmallButton, Tile } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { specialtyOf } from '#/consultation/shared/consultationRecord';
import { trackEvent } from '#/core/analytics';
import { goOnFromHere, navigate } from '#/core/navigation';
import type { Doctor } from '#/core/records/consultations';
import { serialize } from '#/core/service/queryText';
import { freshAccessToken } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isStockPicture } from '#/core/utils/people';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import type { ClinicsOffer } from './chooseOffer';

const PICTURE = 40;

/** Clinics whose doctors can be booked on the web site. */
export function QVConsultationMentalHealth({ GCCMentalHealth }: { GCCMentalHealth: ClinicsOffer }) {
  const { GCCLocationsList, GCCVisitiFees, currencyCode = '' } = GCCMentalHealth;
  const specialty = specialtyOf(GCCLocationsList[0]);
  return (
    <Section title={t('special_doctors_appointment_label')}>
      {GCCVisitiFees && (
        <View style={recordStyles.row}>
          <Tile icon="ic_patient_bed" />
          <View style={recordStyles.grow}>
            {specialty ? <Text style={recordStyles.title}>{specialty}</Text> : null}
            <Text
              style={recordStyles.text}
            >{`${t('price_per_appointment')} ${GCCVisitiFees} ${t(currencyCode)}`}</Text>
          </View>
        </View>
      )}
      <Rows items={GCCLocationsList}>{(clinic) => <Clinic clinic={clinic} />}</Rows>
    </Section>
  );
}

function Clinic({ clinic }: { clinic: Doctor }) {
  const [book, isBooking] = useAction(() => openBooking(clinic));
  const avatar = clinic.avatar ?? '';
  return (
    <>
      <Separator />
      <View style={recordStyles.row}>
        {isStockPicture(avatar) ? (
          <QVImage
            source={avatar.includes('female') ? 'ic_female' : 'ic_male_reskin'}
            style={{ size: PICTURE }}
          />
        ) : (
          <DoctorPhoto image={avatar} size={PICTURE} />
        )}
        <View style={recordStyles.grow}>
          <Text numberOfLines={1} style={recordStyles.title}>
            {clinic.nameWithPrefix}
          </Text>
          <Text numberOfLines={1} style={recordStyles.small}>
            {specialtyOf(clinic)}
          </Text>
        </View>
        <SmallButton label={t('BookAppointment')} loading={isBooking} onPress={book} />
      </View>
    </>
  );
}

async function openBooking({ location_id }: Doctor): Promise<void> {
  const fromHere = goOnFromHere();
  const token = await freshAccessToken();
  if (!token) return QVAlert.show({ title: t('errorOccurred') });
  trackEvent('Booking Doctor Confirmed', { 'location ID': location_id });
  const url = `${Constants.WEBVIEW_LINK}/member/appointment-force-login?${serialize({ id: location_id, token })}`;
  fromHere(() => navigate('QVWebView', { url, title: t('daleelSpecialty_title'), isBooking: true }));
}
