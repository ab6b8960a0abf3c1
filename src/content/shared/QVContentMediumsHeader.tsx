/*
 * Draws a title bar with a back button and, below it, cards that start a talk with a doctor. Once
 * the country check has resolved, `headerCards` makes the list from its answer, the member and the
 * store's `serviceMediums`; until then the bar stands alone. A single card is drawn wide with a
 * logo, and several share the space, each with a badge. A press reports an event and hands the
 * card's `type` to `askDoctor`.
 */
import { startTransition, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { trackEvent } from '#/core/analytics';
import { isInSupportedCountry } from '#/core/countries/countries';
import { goBack } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { Pressable } from '#/ui/buttons/Pressable';
import { TitleBar } from '#/ui/frame/TitleBar';
import { useAction } from '#/ui/hooks/useAction';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type HeaderCard, headerCards } from './headerCards';
import { MediumBadge } from './MediumBadge';

/** How far the cards reach into the bar. */
const OVERLAP = 30;

type Props = {
  title?: string;
  /** The bar alone, without cards. */
  hide?: boolean;
  /** For the analytics. */
  source?: string;
};

/** The bar above a reading page, with the cards that start a call or a chat with a doctor. */
export function QVContentMediumsHeader({ title = '', hide, source }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const open = useAppSelector((state) => state.consultationInfo.serviceMediums);
  const [cards, setCards] = useState<HeaderCard[]>([]);

  // Chosen once, so that the page does not move under the reader.
  const choose = useEffectEvent((isSupported: boolean) =>
    startTransition(() => setCards(headerCards(isSupported, member, open))),
  );
  // `void` makes the effect return undefined, since React would take a returned promise for a
  // cleanup function. As an effect event, `choose` sees the member and mediums of the latest
  // render when the check resolves, not those of the first.
  useEffect(() => void isInSupportedCountry().then(choose), []);

  // `askDoctor` is awaited, so the promise handed to `useAction` settles only when the doctor's
  // part has ended.
  const [start] = useAction(async ({ type }: HeaderCard) => {
    trackEvent('Sticky CTA Clicked Attribute', { source, variant: Constants.AB_BAANER_HEADER_CTA ?? '' });
    await askDoctor(type);
  });

  // The width from which a card starts before it grows. If it is 130, two cards and the gap of 8
  // need 268 and fit into 340, while three need 406, so the third wraps onto a line of its own.
  const flexBasis = useGrown(130);
  // `hide` affects only the drawing. The country check and the choice of cards run all the same.
  const hasCards = !hide && cards.length > 0;
  // The dot on the chat card is for guests too: without a member `canAccessService` is undefined,
  // and its negation is true.
  return (
    <View style={styles.header}>
      <TitleBar title={title} start={navigationBack(goBack)} style={hasCards && styles.tall} />
      {hasCards && (
        <View style={styles.cards}>
          {cards.map((card) => (
            <Pressable
              key={card.type}
              testID={`header_medium_${card.type}`}
              onPress={() => start(card)}
              style={({ pressed }) => [styles.card, { flexBasis }, pressed && styles.pressed]}
            >
              {cards.length === 1 ? (
                <WideCard card={card} />
              ) : (
                <>
                  <MediumBadge icon={card.icon} hasDot={card.type === 'Chat' && !member?.canAccessService} />
                  <Words title={t(card.title)} description={t(card.description)} />
                </>
              )}
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Takes only the description from the card; title, logo and label are fixed. The label looks like
 * a button but handles no press, which belongs to the `Pressable` around it.
 */
function WideCard({ card }: { card: HeaderCard }) {
  return (
    <>
      <QVImage
        source={pregnancyValue('ic_preg_logo_new', 'ic_new_logo')}
        tintColor={themeValue('$primaryColor')}
        style={styles.logo}
      />
      <Words title={t('yourDoctorIsWithYou')} description={t(card.description)} />
      <View style={styles.action}>
        <Text style={styles.actionLabel}>{t('askConsultationButtonCall')}</Text>
      </View>
    </>
  );
}

/**
 * This calls a hook, so it must be rendered as a component. Called as a plain function inside the
 * list, it would change the header's number of hooks along with the number of cards.
 */
function Words({ title, description }: { title: string; description: string }) {
  return (
    <View style={[styles.words, { flexBasis: useGrown(80) }]}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.description}>{description}</Text>
    </View>
  );
}

/**
 * `tall` and `cards` use the same overlap with opposite signs: the bar grows by 30 at the bottom
 * and the cards move up by 30, so they cover the added space and not the title. `zIndex` keeps the
 * header above the siblings that follow it.
 */
const styles = createStyles({
  header: { zIndex: 1 },
  tall: { paddingBottom: OVERLAP },
  cards: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    marginTop: -OVERLAP,
    paddingHorizontal: 10,
    paddingBottom: 8,
  },
  card: {
    flex: 1,
    maxWidth: '100%',
    minHeight: 60,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    padding: 7,
    borderRadius: 14,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.12)',
  },
  pressed: { backgroundColor: '$gray8' },
  logo: { width: 36, height: 36 },
  words: { flex: 1, maxWidth: '100%' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
  description: { color: '$gray3', fontSize: '$9n', lineHeight: 15 },
  action: { paddingHorizontal: 12, paddingVertical: 9, borderRadius: 10, backgroundColor: '$primaryColor' },
  actionLabel: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
