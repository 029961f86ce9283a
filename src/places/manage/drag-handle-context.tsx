import { createContext, type PropsWithChildren, type ReactElement, use } from 'react';

type WrapHandle = (handle: ReactElement) => ReactElement;

const identity: WrapHandle = (handle) => handle;
const DragHandleContext = createContext(identity);

/** Lets a sortable list supply its drag handle, so that the cards also render outside such a list. */
export function ManagePlacesDragHandleProvider({
  wrapHandle = identity,
  children,
}: PropsWithChildren<{ wrapHandle?: WrapHandle }>) {
  return <DragHandleContext value={wrapHandle}>{children}</DragHandleContext>;
}

export const useManagePlacesDragHandleWrapper = (): WrapHandle => use(DragHandleContext);
