import { useEffect, useState } from 'react';

import { isInSupportedCountry } from '#/core/countries/countries';

/** Whether the service is offered where the user is. Undefined until that is known. */
export function useSupportedCountry(): boolean | undefined {
  const [isSupported, setIsSupported] = useState<boolean>();
  useEffect(() => {
    isInSupportedCountry().then(setIsSupported, () => setIsSupported(false));
  }, []);
  return isSupported;
}
