import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { ConsultationPatient, Doctor } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { QVImage } from '#/ui/icons/QVImage';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { type CardType, markAnswered, pushQuestions } from './cardList';
import { QVAdvices } from './QVAdvices';
import { QVGenderQuestion } from './QVGenderQuestion';
import { QVInteresetPopup } from './QVInteresetPopup';
import { QVTagList } from './QVTagList';
import { QVWaitingRoomInsurance } from './QVWaitingRoomInsurance';
import { QVWaitingRoomVideo } from './QVWaitingRoomVideo';

type Props = {
  /** Draws the place of the ad, or nothing. Postponed, the ad is there and unseen. */
  renderAd: (isPostponed?: boolean) => ReactNode;
  /** A banner shows in place of the hint and the cards. */
  hideEntertainment?: boolean;
  /** Without `phr` until the consultation has been read. */
  phrInfo: ConsultationPatient;
  doctor?: Doctor;
  onNextCard?: () => void;
};

/** What keeps the member company while they wait, and the doctor's card once there is one. */
export function QVWaitingRoomEntertainmentContainer(props: Props) {
  const { renderAd, hideEntertainment, phrInfo, doctor } = props;
  const memberId = useAppSelector((state) => state.loggedUser?.member_id);
  const id = useAppSelector((state) => state.consultation?.id);
  const consultationCategoryId = useAppSelector((state) => state.consultation?.consultationCategoryId);
  const [cards, setCards] = useState<CardType[]>([]);
  const [passed, setPassed] = useState<CardType[]>([]);
  const [touched, setTouched] = useState<CardType>();
  const lacksGender = Boolean(phrInfo.phr && !phrInfo.phr.gender);

  useEffect(() => {
    if (id === undefined) return;
    let isWanted = true;
    pushQuestions({ consultationId: id, memberId, lacksGender }).then((due) => isWanted && setCards(due));
    return () => {
      isWanted = false;
    };
  }, [id, memberId, lacksGender]);

  const renderQuestion = (type: CardType, id: number) => {
    const onComplete = () => {
      setPassed((last) => [...last, type]);
      props.onNextCard?.();
    };
    const onAnswered = () => {
      markAnswered(type, { consultationId: id, memberId });
      onComplete();
    };
    const card = { id, onComplete, onAnswered };
    const views: Record<CardType, ReactNode> = {
      gender: <QVGenderQuestion {...card} phrInfo={phrInfo} />,
      tag: <QVTagList {...card} />,
      interest: <QVInteresetPopup {...card} />,
      insurance: <QVWaitingRoomInsurance {...card} />,
      video: <QVWaitingRoomVideo {...card} consultationCategoryId={consultationCategoryId} />,
      advice: <QVAdvices {...card} consultationCategoryId={consultationCategoryId} />,
      similarArticle: (
        <QVSimilarArticlesComponent
          waitingRoomDesign
          params={{}}
          title={t('articlesMayInterestYou')}
          arrowTintColor={themeValue('$secondaryColor')}
        />
      ),
    };
    return <Fragment key={type}>{views[type]}</Fragment>;
  };

  if (cards.length === 0 && !doctor) return null;
  // The list is made anew once the record has the gender, and must not move under the member's finger.
  const type = cards.find((one) => !passed.includes(one));
  // A banner that comes while the member answers would take their answers with it.
  const isAnswering = type !== undefined && touched === type;
  const showsCard = !hideEntertainment || isAnswering;
  return (
    <View style={styles.column}>
      {doctor ? (
        <DoctorCard doctor={doctor} />
      ) : (
        <>
          {showsCard && <Text style={styles.hint}>{t('fill_phr_info_waiting_room')}</Text>}
          {renderAd(hideEntertainment && isAnswering)}
          {showsCard && type && id !== undefined && (
            <View
              onStartShouldSetResponderCapture={() => {
                setTouched(type);
                return false;
              }}
            >
              {renderQuestion(type, id)}
            </View>
          )}
        </>
      )}
      {cards.length > 0 && <View style={styles.separator} />}
    </View>
  );
}

function DoctorCard({ doctor }: { doctor: Doctor }) {
  return (
    <View testID="waitingRoomDoctor" style={styles.doctor}>
      <View style={styles.names}>
        <Text style={styles.name}>{doctor.name}</Text>
        <View style={styles.rating}>
          <Text
            accessibilityLabel={`${t('doctorRate')}: ${t('starsOutOfFive', 5)}`}
            style={styles.ratingLabel}
          >
            {t('doctorRate')}
          </Text>
          <QVImage source="ic_filled_stars5" style={styles.stars} />
        </View>
      </View>
      <DoctorPhoto image={doctor.image} size={64} />
    </View>
  );
}

const styles = createStyles({
  column: { gap: 16, paddingTop: 12 },
  hint: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  separator: { height: 1, backgroundColor: '$gray6' },
  doctor: { ...cardFrame, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  names: { flex: 1, gap: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  rating: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  ratingLabel: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  stars: { width: 84, height: 16 },
});
