import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { ConsultationPatient, Doctor } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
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
  /** Draws the place of the ad, or nothing. */
  renderAd: () => ReactNode;
  /** A banner shows in place of the hint and the cards, or may do so in a moment. */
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
      similarArticle: <QVSimilarArticlesComponent waitingRoomDesign title={t('articlesMayInterestYou')} />,
    };
    return <Fragment key={type}>{views[type]}</Fragment>;
  };

  if (cards.length === 0 && !doctor) return null;
  // The list is made anew once the record has the gender, and must not move under the member's finger.
  const type = cards.find((one) => !passed.includes(one));
  return (
    <View style={styles.column}>
      {doctor ? (
        <DoctorCard doctor={doctor} />
      ) : (
        <>
          {!hideEntertainment && <Text style={styles.hint}>{t('fill_phr_info_waiting_room')}</Text>}
          {renderAd()}
          {!hideEntertainment && type && id !== undefined && renderQuestion(type, id)}
        </>
      )}
      {cards.length > 0 && <View style={styles.separator} />}
    </View>
  );
}

function DoctorCard({ doctor }: { doctor: Doctor }) {
  return (
    <View testID="waitingRoomDoctor" style={styles.doctor}>
      <Text style={styles.name}>{doctor.name}</Text>
      <DoctorPhoto image={doctor.image} size={64} />
    </View>
  );
}

const styles = createStyles({
  column: { gap: 16, paddingTop: 12 },
  hint: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  separator: { height: 1, backgroundColor: '$gray6' },
  doctor: { ...cardFrame, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  name: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
