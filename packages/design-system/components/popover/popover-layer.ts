import { createListeners } from '@packages/platform/listeners';

const listeners = createListeners<[openedId: string]>();

/** Tells every popover of the application that this one has opened, so that the others close. */
export const notifyPopoverOpened = listeners.emit;

export const subscribeToPopoverLayer = listeners.subscribe;
