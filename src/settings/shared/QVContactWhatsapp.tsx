/*
 * Shows the ways to reach support side by side and opens the one that is pressed. Email goes
 * straight to the mail address of the deployment. WhatsApp first checks whether a chat agent's
 * page is configured: if so, a sheet asks for the reason and leads to that page or to WhatsApp,
 * and if not, the chat opens directly. The number comes from the service and is handed down
 * through these steps.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { serviceConfig } from '#/core/endpoints';
import { openWhatsAppChat } from '#/core/links/contact';
import { openWebAddress } from '#/core/links/openWebAddress';
import { Constants, deployment } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { links } from '#/platform/links/links';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVRadioCheck } from '#/ui/choices/QVRadioCheck';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/** The ways to reach support. WhatsApp shows once the service has named its number. */
export function QVContactWhatsapp() {
  // Undefined until the reply arrives, and an empty number counts as none, so the email entry
  // stands alone in both cases.
  const number = useReply(() => serviceConfig({})).data?.whatsappContactNumber;
  return (
    <View style={styles.ways}>
      <Way
        icon="ic_emailReskin"
        label={t('contact_using_email')}
        onPress={() => links.open(`mailto:${deployment.supportEmail}`)}
      />
      {number ? (
        <Way
          icon="ic_whatsapp_reskin"
          label={t('contact_using_whatapp')}
          hasLine
          onPress={() => contact(number)}
        />
      ) : null}
    </View>
  );
}

function contact(number: string): void {
  // Read at the press and not at the first draw, so a value set in the meantime counts.
  const agentPage = Constants.CHAT_AGENT_URL_SA;
  if (agentPage) QVActionSheet.show({ customView: <ReasonChooser number={number} agentPage={agentPage} /> });
  else openWhatsAppChat(number);
}

/**
 * hasLine draws a border at the start side, which parts this entry from the one before it.
 */
type WayProps = { icon: IconName; label: string; hasLine?: boolean; onPress: () => void };

function Way({ icon, label, hasLine, onPress }: WayProps) {
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.way, hasLine && styles.line, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 26 }} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

/**
 * Holds one boolean for two choices, so exactly one is selected. It starts on the chat agent,
 * where confirming opens agentPage; number is used once the other reason is chosen.
 */
function ReasonChooser({ number, agentPage }: { number: string; agentPage: string }) {
  const [isMedical, setIsMedical] = useState(true);
  // Rebuilt on each draw from isMedical. In the handler below, a selected 'chat' turns isMedical
  // on, while 'whatsapp' or no selection turns it off.
  const reasons = [
    { label: t('contact_whatsapp_choose_reason_chat_agent'), value: 'chat', selected: isMedical },
    { label: t('contact_whatsapp_choose_reason_support'), value: 'whatsapp', selected: !isMedical },
  ];
  return (
    <View style={styles.chooser}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('contact_whatsapp_choose_reason')}
      </Text>
      <QVRadioCheck
        radioButtons={reasons}
        onPress={(entries) => setIsMedical(entries.find(({ selected }) => selected)?.value === 'chat')}
        containerStyle={styles.reasons}
      />
      <QVButton
        label={t('confirmApp')}
        labelStyle={styles.confirm}
        onPress={() => (isMedical ? openWebAddress(agentPage) : openWhatsAppChat(number))}
      />
      <QVButton secondary label={t('cancel')} onPress={() => QVActionSheet.hide()} />
    </View>
  );
}

const styles = createStyles({
  ways: { flexDirection: 'row' },
  way: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 16, paddingHorizontal: 8 },
  line: { borderStartWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  label: { fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  chooser: { gap: 12, padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  confirm: { textTransform: 'capitalize' },
  reasons: { alignSelf: 'stretch' },
});
