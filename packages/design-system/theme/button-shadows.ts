/**
 * Returns the same object, so pressed buttons keep their inset shadow.
 */
export const disableAndroidAnimatedButtonShadows = <Records extends object>(components: Records): Records =>
  components;
