import { useLayoutEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { requestNewRefillDates } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { HAS_APPOINTMENT } from '../parts/hasAppointment';
import { ProgrammeButton } from '../parts/ProgrammeButton';

/** Asks the programme's doctor for new appointment dates, and says so once the server has the request. */
export function QVConnectWithDoctor({ navigation, route }: ScreenProps<{ phr_id: PhrId }>) {
  const { phr_id } = route.params;
  const { bottom } = useSafeAreaInsets();
  const request = useReply(() => fetchData(phr_id), phr_id, {
    onFailure: showAllResponseMessage,
    isAskedByHand: true,
  });

  useLayoutEffect(
    () =>
      navigation.setOptions({
        headerStyle: { backgroundColor: themeValue('$backGroundColor') },
        headerLeft: undefined,
      }),
    [navigation],
  );

  return (
    <View style={[styles.screen, request.data && styles.answered, { paddingBottom: bottom }]}>
      <DarkStatusBar />
      <ReplyView reply={request}>
        {({ alreadyConnected }) => (
          <ScrollView contentContainerStyle={styles.content}>
            <QVImage source="ic_checked_blue" tintColor={themeValue('$blue6')} style={{ size: 152 }} />
            <Text accessibilityRole="header" style={styles.headline}>
              {t(alreadyConnected ? 'alreadyContacted' : 'theDoctorWillContact')}
            </Text>
            <Text style={styles.text}>{t('confirmationMessage')}</Text>
          </ScrollView>
        )}
      </ReplyView>
      <ProgrammeButton label={t('back')} onPress={navigation.goBack} containerStyle={styles.button} />
    </View>
  );
}

/** This operation answers without an envelope: the body has a `code` of its own. */
async function fetchData(phr_id: PhrId): Promise<ApiResponse<{ alreadyConnected: boolean }>> {
  const body = await requestNewRefillDates({ phr_id });
  const [refusal] = Array.isArray(body?.message) ? body.message : [];
  const alreadyConnected = (refusal?.message ?? refusal) === HAS_APPOINTMENT;
  if (body?.code === 200 || alreadyConnected) return { code: 200, data: { alreadyConnected } };
  return {
    code: body?.code,
    message: typeof refusal === 'string' ? refusal : body?.message,
  } as ApiResponse<never>;
}

const styles = createStyles({
  screen: { flex: 1 },
  answered: { backgroundColor: '$backGroundColor' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  headline: {
    marginTop: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  button: { margin: 20 },
});
