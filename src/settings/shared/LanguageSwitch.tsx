import { useState } from 'react';
import { isPregnancyApp } from '#/core/settings/edition';
import { TextButton } from '#/ui/buttons/TextButton';
import { changeLanguage, otherLanguage } from './changeLanguage';

type Props = {
  /** The name of the screen in the analytics. */
  source: string;
  /** The restart is on its way. */
  onChange?: () => void;
};

/** Offers the other language, on a dark ground. The pregnancy edition has only one. */
export function LanguageSwitch({ source, onChange }: Props) {
  const [isPressed, setIsPressed] = useState(false);
  if (isPregnancyApp()) return null;
  const press = () => {
    setIsPressed(true);
    changeLanguage(source);
    onChange?.();
  };
  return (
    <TextButton
      testID="languageSwitch"
      label={otherLanguage()}
      color="white"
      disabled={isPressed}
      onPress={press}
    />
  );
}
