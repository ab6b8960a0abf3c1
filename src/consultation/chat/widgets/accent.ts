import { themeValue } from '#/core/theme/styles';

/** A programme's chat has a colour of its own. */
export const accentOf = (cdmChatService: unknown): string =>
  themeValue(cdmChatService ? '$blue6' : '$primaryColor');
