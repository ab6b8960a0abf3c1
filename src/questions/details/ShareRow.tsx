/*
 * Shows the number of answers on one side and two ways to share the question's link on the other.
 * Each half appears only if it has something to show, and without either the row is gone. Both
 * ways of sharing record their tracking first and then hand over the link.
 */
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { sendWhatsAppMessage } from '#/core/links/contact';
import { shareContent } from '#/core/links/sharing';
import type { FreeQuestion } from '#/core/records/questions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { IconButton } from '#/ui/buttons/IconButton';
import { Text } from '#/ui/text/Text';
import { pageStyles } from './pageStyles';

/** How many have answered, and the ways to pass the question's web page on. */
export function ShareRow({ question, link }: { question: FreeQuestion; link: string }) {
  // A guest is tracked with an empty member id.
  const memberId = useAppSelector((state) => state.loggedUser?.userId ?? '');
  const count = question.answers?.length ?? 0;
  // With answers but no link the count stands alone; with a link but no answers just the sharing
  // is left.
  if (count === 0 && !link) return null;

  // Sent with both share events, so the two can be compared on the same fields.
  const shared = { Platform: device.os, 'Member ID': memberId, 'Question Text': question.body_normalized };
  const sendByWhatsApp = () => {
    trackEvent('Free Question Shared (WhatsApp)', shared);
    sendWhatsAppMessage(link);
  };
  // Sends two events, one for this button and one general to shared content. The WhatsApp button
  // sends only its own.
  const share = () => {
    trackEvent('Free Question Shared (General)', shared);
    trackEvent('Content Shared', {
      'Content ID': question.question_id,
      'Content Type': 'question',
      'Content Subcategory': question.subCategory?.name,
      Platform: device.os,
    });
    shareContent(link);
  };

  return (
    <View style={styles.row}>
      <View style={styles.count}>
        {count > 0 && (
          <Text accessibilityRole="header" style={styles.countText}>
            {`${t('questionDetailsAnswerCount')} ${count}`}
          </Text>
        )}
      </View>
      {link !== '' && (
        <>
          <Text style={pageStyles.note}>{t('question_details_share_question')}</Text>
          <IconButton
            icon="ic_whatsapp"
            label={t('resendViaWhatsApp')}
            tintColor={themeValue('$pressedButton')}
            onPress={sendByWhatsApp}
          />
          <IconButton
            icon="ic_share_question"
            label={t('share')}
            tintColor={themeValue('$pressedButton')}
            onPress={share}
          />
        </>
      )}
    </View>
  );
}

/**
 * The margin of -4 narrows the page's gap of 12 to 8 above and below. `count` grows even when
 * empty, which keeps the buttons at the far end.
 */
const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    marginVertical: -4,
  },
  count: { flex: 1, flexBasis: 130, maxWidth: '100%' },
  countText: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
