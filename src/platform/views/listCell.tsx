import type { ComponentType } from 'react';

/** What a long list puts around each row. On a phone its own view serves. */
export const ListCell: ComponentType | undefined = undefined;
