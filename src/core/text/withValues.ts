import { deployment } from '#/core/settings/deployment';
import { medicalFigures } from '#/core/settings/medicalFigures';

const values: Record<string, unknown> = { ...deployment, ...medicalFigures };

/** Fills {{supportEmail}} and the like from the deployment's settings and the medical figures. */
export const withValues = (text: string): string =>
  text.includes('{{') ? text.replace(/{{(\w+)}}/g, (token, name) => String(values[name] ?? token)) : text;
