/** Scale factors of a pressed control. */
export const SCALE_EFFECTS = { up: 1.03, down: 0.97, none: 1 };

/** Spring configs from slow (1) to stiff (4). The levels of a family share their damping ratio. */
export const motion = {
  damped: {
    1: { damping: 20.585796264350424, stiffness: 62.37968115365702 },
    2: { damping: 29.312551281312288, stiffness: 126.47801753759964 },
    3: { damping: 48.92799401356162, stiffness: 352.3892336537332 },
    4: { damping: 123.42690994256348, stiffness: 2242.474548821137 },
  },
  smooth: {
    1: { damping: 16.46863701148034, stiffness: 67.80400125397502 },
    2: { damping: 23.45004102504983, stiffness: 137.47610601913004 },
    3: { damping: 39.1423952108493, stiffness: 383.03177571057955 },
    4: { damping: 98.7415279540508, stiffness: 2437.4723356751488 },
  },
  subtle: {
    1: { damping: 13.04316051309243, stiffness: 67.80400125397502 },
    2: { damping: 18.572432491839468, stiffness: 137.47610601913004 },
    3: { damping: 31.000777006992646, stiffness: 383.03177571057955 },
    4: { damping: 78.20329013960823, stiffness: 2437.4723356751488 },
  },
  bouncy: {
    1: { damping: 9.229712940600143, stiffness: 48.880672622541795 },
    2: { damping: 12.634144343496553, stiffness: 91.59092691366399 },
    3: { damping: 19.40217701790486, stiffness: 216.00395877230474 },
    4: { damping: 37.541723184430275, stiffness: 808.7032559422912 },
  },
  veryBouncy: {
    1: { damping: 6.902290754946187, stiffness: 38.92152745126911 },
    2: { damping: 9.155550514215523, stiffness: 68.48134828711234 },
    3: { damping: 13.244464908166709, stiffness: 143.30858570843873 },
    4: { damping: 22.17862652876726, stiffness: 401.85804919502965 },
  },
};

/**
 * A shallow copy: the families inside are the same objects as in `motion`, so changing a level
 * through one changes it in the other.
 */
export const MOTION_CONFIG = { ...motion };

/**
 * The damping ratio is damping / (2 * sqrt(stiffness * mass)), here 31.0 / (2 * sqrt(383.03)), or
 * about 0.79. Below 1 the spring overshoots a little before it settles.
 */
export const BUTTON_SPRING_CONFIG = { ...motion.subtle[3], mass: 1 };
/**
 * At mass 1 the smooth family has a damping ratio of 1. Half the mass raises it to 39.14 / (2 *
 * sqrt(191.5)), about 1.41, so the icon settles without overshoot. Changing the mass alone
 * therefore changes the character of the spring, not just its speed.
 */
export const ICON_SPRING_CONFIG = { ...motion.smooth[3], mass: 0.5 };

/** In milliseconds. */
export const ANIMATION_DURATION = { fast: 150, normal: 200, slow: 300 };
