import { useLayoutEffect, useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { reportPIS } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';

/** Of the window's height. */
const FIELD_SHARE = 0.175;
const ROOM_FOR_BUTTON = 96;

/** Tells the service of a problem in the community, in free text. */
export function QVPISReportIssue({ navigation, route }: ScreenProps) {
  const { draft, change, drop } = useFormDraft('communityReport', undefined, { body: '' });
  const field = useRef<QVTextFieldHandle>(null);
  const height = useWindowDimensions().height * FIELD_SHARE;
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => navigationBack2(() => navigation.goBack()) });
  }, [navigation]);

  const [submitReport, isSending] = useAction(async () => {
    if (!field.current?.validate()) return;
    const reply = await reportPIS(draft);
    if (reply.code !== 200) return showAllResponseMessage(reply);
    drop();
    trackEvent('report_submitted');
    QVAlert.show({ title: t('successAlert') });
    closeScreen({ navigation, route });
  });

  return (
    <KeyboardScrollView roomBelowField={ROOM_FOR_BUTTON}>
      <View style={styles.form}>
        <Text style={styles.hint}>{t('pisReportHint')}</Text>
        <QVTextField
          ref={field}
          testID="reportPisTxt"
          placeholder={t('pisReportPlaceholder')}
          defaultValue={draft.body}
          onChangeText={(body) => change({ body })}
          mandatory
          multiline
          removePlaceHolder
          disableAutoHeight
          textStyle={{ height }}
        />
        <QVButton label={t('freeQuestionDoneBtn')} loading={isSending} onPress={submitReport} />
      </View>
    </KeyboardScrollView>
  );
}

const styles = createStyles({
  form: { padding: 20 },
  hint: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
});
