import type { ComponentProps, PropsWithChildren } from 'react';
import { SkeletonBone, SpokenView } from '@packages/design-system';

/** A skeleton bone with the smaller corner radius used for text. */
export const Bone = (props: ComponentProps<typeof SkeletonBone>) => (
  <SkeletonBone borderRadius={4} {...props} />
);

/** Announces a whole skeleton as one busy element. */
export const BusyView = ({ label, ...props }: PropsWithChildren<{ label: string; testID?: string }>) => (
  <SpokenView accessibilityLabel={label} aria-busy {...props} />
);
