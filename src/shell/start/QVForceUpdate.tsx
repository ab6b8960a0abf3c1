import type { ReactElement } from 'react';
import { ScrollView } from 'react-native';
import { untilCall } from '#/consultation/shared/consultationRecord';
import { useKnownFollowUp } from '#/consultation/shared/knownFollowUp';
import { isOccupied, openScreens } from '#/consultation/shared/running';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isWebAddress } from '#/core/utils/addresses';
import { openWhatsAppChat } from '#/core/utils/contact';
import { openWebAddress } from '#/core/utils/openWebAddress';
import { storePage } from '#/core/utils/storePage';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { useEachMinute } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const demanded = tinyStore<ReactElement | null>(null);

/** The service refuses this version, and names the address of the new one. */
export const demandUpdate = (link?: string): void => demanded.set(<QVForceUpdate forceLink={link} />);

/** On a slow line a phone is so long at it, and no doctor reaches the app meanwhile. */
const UPDATE_TAKES_MS = 15 * 60_000;

/** It waits while somebody is with a doctor or is about to be, pays or writes: after the update nobody could go on with that. */
export function useForcedUpdate(): ReactElement | null {
  const view = useTinyStore(demanded);
  const screens = useTinyStore(openScreens);
  const request = useAppSelector((state) => state.consultation);
  const booked = useKnownFollowUp();
  const isDoctorNear = useEachMinute(() => booked !== undefined && untilCall(booked) < UPDATE_TAKES_MS);
  return isDoctorNear || isOccupied(screens, request) ? null : view;
}

/** Stands over an app that is too old for the service, and leads to the new one. */
function QVForceUpdate({ forceLink }: { forceLink?: string }) {
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <QVImage source="out_of_service" style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('pleaseUpdate')}
      </Text>
      <QVButton
        label={t('updateNow')}
        onPress={() => openWebAddress(forceLink && isWebAddress(forceLink) ? forceLink : storePage())}
      />
      {/* A full or an old phone can't update, and nothing else of the app is in reach. */}
      <Text style={styles.note}>{t('noRoomForUpdate')}</Text>
      {support && <TextButton label={t('contact_using_whatapp')} onPress={() => openWhatsAppChat(support)} />}
    </ScrollView>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingTop: 100, paddingBottom: 24, paddingHorizontal: 24 },
  picture: { width: 130, height: 130, alignSelf: 'center' },
  title: {
    marginTop: 32,
    marginBottom: 40,
    fontFamily: '$fontBoldNew',
    fontSize: 30,
    lineHeight: 44,
    textAlign: 'center',
  },
  note: { marginTop: 24, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
