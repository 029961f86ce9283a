import { Circle, Ellipse, G, Path, Svg } from 'react-native-svg';

const WIDTH = 113.119;
const HEIGHT = 86.875;

/** The map's four panels. Every other one faces away from the light. */
const panels = [
  { outline: 'M13 40L35 34L28.5 79L2 85z', fill: '#a9e0c8' },
  { outline: 'M35 34L56.5 40V85L28.5 79z', fill: '#7fcbaa' },
  { outline: 'M56.5 40L78 34L84.5 79L56.5 85z', fill: '#a9e0c8' },
  { outline: 'M78 34L100 40L111 85L84.5 79z', fill: '#7fcbaa' },
];

/** A folded map with a sun and a cloud in its pin. The colours are fixed and suit either theme. */
export function WidgetTravelIllustration({ size = 115 }: { size?: number }) {
  return (
    <Svg width={size} height={(size * HEIGHT) / WIDTH} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} aria-hidden>
      {panels.map(({ outline, fill }) => (
        <Path key={outline} d={outline} fill={fill} stroke={fill} strokeWidth={2} strokeLinejoin="round" />
      ))}
      <Path d="M90 80.5C88 70 96 63 106.5 63L112 85L111 86z" fill="#93a4ff" />
      <G fill="none" stroke="#ffffff" strokeLinecap="round" strokeLinejoin="round">
        <Path d="M7 71L30.5 63L56.5 70L81 55L101.5 53" strokeWidth={3.2} />
        <Path d="M23 39L19.5 66.5M45 67L41 80M71 61.5L74 79.5M89 39L91 54" strokeWidth={1.6} />
      </G>
      <Ellipse cx={56.5} cy={68} rx={9} ry={2.8} fill="#1d5b48" opacity={0.4} />
      <Path d="M56.5 68C46 53 32.5 41 32.5 24.5a24 24 0 0 1 48 0C80.5 41 67 53 56.5 68z" fill="#7d3cf5" />
      <Circle cx={56.5} cy={24.5} r={17.5} fill="#3f1a9e" />
      <Circle cx={61.5} cy={20} r={6.8} fill="#ffd13d" />
      <Path d="M49 32.5a4.5 4.5 0 0 1-.4-9a6.4 6.4 0 0 1 12.2-.6a4.85 4.85 0 0 1 .7 9.6z" fill="#ffffff" />
    </Svg>
  );
}
