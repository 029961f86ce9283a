type Listener = (openedId: string) => void;

const listeners = new Set<Listener>();

/** Tells every popover of the application that this one has opened, so that the others close. */
export function notifyPopoverOpened(id: string): void {
  for (const listener of listeners) listener(id);
}

export function subscribeToPopoverLayer(listener: Listener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}
