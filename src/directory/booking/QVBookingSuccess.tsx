import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { pushScreen, selectTab } from '#/core/navigation';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVButton } from '#/ui/buttons/QVButton';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import { useBackButton } from '#/ui/overlays/backButton';
import { useNoticeTime } from '#/ui/overlays/toast';
import { AnnouncedText } from '#/ui/text/announcements';
import type { BookingDetails } from './openBooking';

type Props = {
  /** What to read about next. Without it the view closes by itself. */
  topic?: BookingDetails['subCategory'];
  dismissModal: () => void;
};

/** Covers the app once a booking was sent. */
export function QVBookingSuccess({ topic, dismissModal }: Props) {
  const { bottom } = useSafeAreaInsets();
  useBackButton(true, dismissModal, 'sheet');
  useAfter(useNoticeTime(), dismissModal, !topic);

  const explore = () => {
    dismissModal();
    const id = topic?.sub_category_id;
    pushScreen('QVContentArticleVideo', { subCategoryId: id ? [id] : [], subCategoryName: topic?.name_ar });
  };
  const goHome = () => {
    dismissModal();
    selectTab('QVCallDoctorTab');
  };

  return (
    <View style={[styles.screen, { paddingBottom: bottom + 24 }]}>
      <DarkStatusBar />
      <View style={styles.message}>
        <View style={styles.circle}>
          <QVImage source="ic_check_active" tintColor="white" style={{ size: 64 }} />
        </View>
        <AnnouncedText style={styles.title}>{t('BookingSuccessfully')}</AnnouncedText>
        <AnnouncedText style={styles.text}>{t('booking_success_subtitle')}</AnnouncedText>
      </View>
      {topic && (
        <>
          <QVButton
            label={t('explore_more_on_specialty', localName(topic) || topic.name_ar)}
            icon={isRTL() ? 'arrow-left' : 'arrow-right'}
            iconAtEnd
            iconTintColor="white"
            iconStyle={{ size: 20 }}
            labelStyle={styles.label}
            onPress={explore}
          />
          <QVButton secondary label={t('backToMenu')} onPress={goHome} />
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, gap: 12, padding: 24, backgroundColor: 'white' },
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  circle: {
    width: 121,
    height: 121,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 16,
    borderRadius: 61,
    backgroundColor: '$primaryColor2',
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  label: { flexShrink: 1 },
});
