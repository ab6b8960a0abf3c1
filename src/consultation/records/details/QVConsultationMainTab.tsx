import { View } from 'react-native';
import { QVRecommendationFollowUpCTA } from '#/consultation/follow_up/QVRecommendationFollowUpCTA';
import { type ReferralAction, referralsOf } from '#/consultation/records/offers/chooseOffer';
import { QVConsultationMentalHealth } from '#/consultation/records/offers/QVConsultationMentalHealth';
import { QVDidiRedirectCTA } from '#/consultation/records/offers/QVDidiRedirectCTA';
import { QVVifor } from '#/consultation/records/offers/QVVifor';
import { LinkRow, Rows, Section, Separator } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { navigate } from '#/core/navigation';
import type { Coded, Consultation } from '#/core/records/consultations';
import { asWritten } from '#/core/text/asWritten';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPemolandAppBanner } from '#/home/shared/QVPemolandAppBanner';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { adOf, suitsPregnancyEdition } from './audience';
import type { ConsultationDetails } from './loadDetails';
import { Usefulness } from './Usefulness';

type Props = { consultationDetails: ConsultationDetails; doctorReferralAction?: ReferralAction };

/** What the doctor has said, found and advised. */
export function QVConsultationMainTab({ onRate, ...props }: Props & { onRate: (score: number) => void }) {
  const record = props.consultationDetails;
  const { doctor_notes, symptoms, allergies, diagnosis } = record.recommendationInfo ?? {};
  const ad = adOf(record);
  return (
    <View style={recordStyles.column}>
      <Section>
        <DoctorRow record={record} />
        <Text selectable style={styles.note}>
          {asWritten(doctor_notes?.answer?.body) || t('defaultRecommendationNote')}
        </Text>
      </Section>
      <Referrals {...props} />
      {ad && <QVQelvoraMPU {...ad} />}
      <Findings title={t('symptoms')} entries={symptoms?.tags} />
      {allergies?.tags?.length ? (
        <Section title={t('phr_empty_allergies_title')}>
          <Rows items={allergies.tags}>
            {(allergy) => (
              <LinkRow
                title={localName(allergy)}
                onPress={() => navigate('QVTermDetailsVC', { termId: allergy.id })}
              />
            )}
          </Rows>
        </Section>
      ) : null}
      <Findings title={t('diagnosis')} entries={diagnosis?.tags} />
      {suitsPregnancyEdition(record) && <QVPemolandAppBanner source="Recommendation" />}
      <Usefulness score={record.recommendationUsefulLocalScore} onRate={onRate} />
    </View>
  );
}

function DoctorRow({ record: { location, info } }: { record: Consultation }) {
  if (!location) return null;
  return (
    <>
      <Pressable
        onPress={() => navigate('QVDaleelDetails', { locationId: location.location_id })}
        style={({ pressed }) => [recordStyles.row, pressed && recordStyles.pressed]}
      >
        <View>
          <DoctorPhoto image={info?.location?.image} size={48} />
          <QVImage source="ic_online" style={styles.online} />
        </View>
        <Text style={[recordStyles.title, recordStyles.grow]}>{location.nameWithPrefix}</Text>
        <RowArrow />
      </Pressable>
      <Separator />
    </>
  );
}

function Referrals({ consultationDetails: record, doctorReferralAction }: Props) {
  if (doctorReferralAction === 'didi') return <QVDidiRedirectCTA consultationDetails={record} />;
  if (doctorReferralAction === 'mentalHealth' && record.GCCMentalHealth) {
    return <QVConsultationMentalHealth GCCMentalHealth={record.GCCMentalHealth} />;
  }
  const referrals = referralsOf(record);
  if (referrals.length === 0) return <QVRecommendationFollowUpCTA consultationDetails={record} />;
  return (
    <>
      <Section title={t('recommendationReferral')}>
        <Rows items={referrals}>
          {(referral) => (
            <LinkRow
              icon="ic_Blog_Copy"
              title={localName(referral)}
              note={t('find_more_same_specialty')}
              onPress={() => findDoctors(referral.specialty_id, localName(referral))}
            />
          )}
        </Rows>
      </Section>
      <QVRecommendationFollowUpCTA onlyAdvised consultationDetails={record} />
      <QVVifor consultationDetails={record} />
    </>
  );
}

function findDoctors(specialtyId: number, specialtyName: string): void {
  navigate('QVDaleelSearchNew', { specialtyId, specialtyName });
}

/** By their international codes and names, which are English in both languages. */
function Findings({ title, entries }: { title: string; entries?: Coded[] }) {
  if (!entries?.length) return null;
  return (
    <Section title={title}>
      <Rows items={entries}>
        {({ icd_10_code, name_en }) => (
          <View style={recordStyles.row}>
            {icd_10_code ? <Text style={styles.code}>{icd_10_code}</Text> : null}
            <Text style={[recordStyles.text, styles.finding]}>{name_en}</Text>
          </View>
        )}
      </Rows>
    </Section>
  );
}

const styles = createStyles({
  note: { fontSize: '$14n', lineHeight: 28 },
  online: { position: 'absolute', bottom: 0, end: 0, width: 14, height: 14 },
  code: { minWidth: 48, color: '$gray3', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 25 },
  finding: { flexShrink: 1 },
});
