import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { readJson } from '#/core/utils/storedValue';
import { languageCode } from '#/platform/language';
import { WebView } from '#/platform/views/webView';
import { IconButton } from '#/ui/buttons/IconButton';
import { OwnWindow } from '#/ui/overlays/OwnWindow';
import { QVLoader } from '#/ui/status/QVLoader';

export type QVRecaptchaHandle = {
  /** Runs the check. Nothing when the user closed it, or when it could not run. */
  open(): Promise<string | null>;
};

/** By then the page has given up as well. */
const LONGEST_CHECK = 120_000;

/**
 * The check that a person asks for a code. It mostly passes by itself and then shows no more
 * than a spinner; when it has a question for the user, that covers the screen.
 */
export function QVRecaptcha({ ref }: { ref: Ref<QVRecaptchaHandle> }) {
  const { top } = useSafeAreaInsets();
  const [isOpen, setIsOpen] = useState(false);
  const settle = useRef<((token: string | null) => void) | null>(null);

  const finish = (token: string | null) => {
    setIsOpen(false);
    settle.current?.(token);
    settle.current = null;
  };
  useImperativeHandle(ref, () => ({
    open() {
      finish(null);
      setIsOpen(true);
      return new Promise((resolve) => {
        settle.current = resolve;
      });
    },
  }));

  const giveUp = useEffectEvent(() => finish(null));
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => giveUp(), LONGEST_CHECK);
    return () => clearTimeout(timer);
  }, [isOpen]);
  useEffect(() => () => settle.current?.(null), []);

  if (!isOpen) return null;
  return (
    <OwnWindow onClose={() => finish(null)}>
      <QVLoader visible />
      <WebView
        url={pageAddress()}
        onMessage={(text) => {
          const token = tokenIn(text);
          if (token !== undefined) finish(token);
        }}
        failedView={() => <Failed onShow={() => finish(null)} />}
        style={styles.page}
      />
      <IconButton
        icon="ic_close_new"
        label={t('close')}
        onPress={() => finish(null)}
        style={[styles.close, { top: top + 8 }]}
      />
    </OwnWindow>
  );
}

/** A page that does not load has nothing to ask. */
function Failed({ onShow }: { onShow: () => void }) {
  const tell = useEffectEvent(onShow);
  useEffect(() => tell(), []);
  return null;
}

function pageAddress(): string {
  const query = new URLSearchParams({
    sitekey: Constants.recaptchaKey ?? '',
    size: 'invisible',
    hl: languageCode(),
  });
  return `${deployment.challengePage}?${query}`;
}

/** Undefined for a message about something else. */
const tokenIn = (message: string) => readJson<{ token?: string | null }>(message)?.token;

const styles = createStyles({
  page: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    zIndex: 20,
    backgroundColor: 'transparent',
  },
  close: { position: 'absolute', end: 8, zIndex: 30 },
});
