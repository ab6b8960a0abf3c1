/*
 * Reads the member afresh on opening and then shows either the profile form or the question form.
 * The fresh record decides between the two, while the member in the store decides about the
 * subscription banner and the warning. The banner and the language notice wait until the read has
 * brought data. Saving the profile sets a local flag that leads straight on to the question.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { asMember } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { showWarn } from '#/subscriptions/shared/showWarn';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { isProfileComplete } from '../shared/asking';
import { AskFreeQBanner } from './AskFreeQBanner';
import type { AskParams } from './askParams';
import { ProfileFace } from './ProfileFace';
import { QuestionFace } from './QuestionFace';
import { QVSnackBar } from './QVSnackBar';

/** Where a member writes a free question, after filling in what their profile lacks. */
export function QVAskFreeQuestion({ navigation, route }: ScreenProps<AskParams>) {
  // The store's copy is there before the read ends, so the effect on opening can use it at once.
  const member = useAppSelector((state) => state.loggedUser);
  // The limits of the form follow the subscription, which may have been bought a moment ago.
  const reply = useReply(() => readMember());
  // Needed because the record in hand was read before the save and may still look incomplete. The
  // flag moves on without waiting for another read.
  const [isProfileSaved, setIsProfileSaved] = useState(false);

  // As an effect event it sees the current member without being a dependency. The effect below can
  // thus keep an empty list and run on mounting only, so a change of the member does not track the
  // screen again.
  const onOpen = useEffectEvent(() => {
    trackEvent('Free Question Presented', { Platform: device.os });
    // Judged by the member as stored on opening; the fresh record is not awaited for this.
    if (member?.subscription?.subscriptionPlan?.status === 'warning') showWarn(false);
    // This screen waits below the sign-in, and reads the member by itself.
    asMember(() => {});
  });
  useEffect(() => onOpen(), []);

  return (
    <View style={styles.screen}>
      {reply.data && !member?.canAccessService && !isPregnancyApp() && <AskFreeQBanner />}
      <ReplyView reply={reply}>
        {(record) =>
          isProfileSaved || isProfileComplete(record) ? (
            <QuestionFace params={route.params ?? {}} navigation={navigation} />
          ) : (
            <ProfileFace member={record} onSaved={() => setIsProfileSaved(true)} />
          )
        }
      </ReplyView>
      {reply.data && !isRTL() && (
        <QVSnackBar textMessage="Free questions service is in Arabic only" actionText="Dismiss" />
      )}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
});
