import assert from 'node:assert/strict';
import { GATEWAY } from '../build-output.mjs';
import { manifest } from '../device/linked.mjs';
import {
  argumentsOf,
  everyView,
  FIRST_CARD,
  frameOf,
  LONDON,
  onboarded,
  openRadar,
  raiseSheet,
  walk,
} from '../walk.mjs';

const withMapSettings = (settings) => ({ settings: { ...manifest.extra.settings, ...settings } });
const viewsNamed = (phone, name) => everyView(phone.root).filter((view) => view.name === name);
/** Compared as JSON: the application's objects come from another context, with other prototypes. */
const assertProps = (props, expected) =>
  assert.deepEqual(
    JSON.parse(JSON.stringify(Object.fromEntries(Object.keys(expected).map((key) => [key, props[key]])))),
    expected,
  );

/** One character per layer: "#" is rendered, "o" loads at opacity 0, "." is hidden. */
function layerStates(phone) {
  const states = viewsNamed(phone, 'RNMBXRasterLayer').map(({ props: { reactStyle } }) => {
    if (reactStyle.visibility.stylevalue.value === 'none') return '.';
    return reactStyle.rasterOpacity.stylevalue.value > 0 ? '#' : 'o';
  });
  return states.join('');
}
const expectLayers = (phone, states) =>
  phone.until(`the layers ${states}`, () => layerStates(phone) === states);

walk(
  'the radar hands its frames to the native map, and follows the slider and the gestures',
  {
    storage: onboarded(),
    permissions: { location: 'granted' },
    extra: withMapSettings({ mapboxAccessToken: 'test-token' }),
    results: { RNMBXMapViewModule: { getZoom: () => ({ zoom: 7.3 }) } },
  },
  async (phone) => {
    await openRadar(phone);
    const map = await phone.find('RNMBXMapView');
    await expectLayers(phone, '.....o#o.....');
    assert.equal(frameOf(map).height, phone.state.screen.height);
    assertProps(map.props, {
      styleURL: `${GATEWAY}/map/style-dark.json`,
      surfaceView: false,
      preferredFramesPerSecond: 1,
      scrollEnabled: false,
      zoomEnabled: false,
      rotateEnabled: false,
      pitchEnabled: false,
    });
    assert.deepEqual(
      map.children.slice(0, 5).map(({ name }) => name),
      [
        'RNMBXCameraGestureObserver',
        'RNMBXCamera',
        'RNMBXImages',
        'RNMBXNativeUserLocation',
        'RNMBXRasterSource',
      ],
    );
    const [observer, camera, , , source] = map.children;
    assert.deepEqual(argumentsOf(phone, 'setTelemetryEnabled'), [[false]]);
    assertProps(camera.props.stop, { zoom: 6, duration: 0 });
    const [longitude, latitude] = JSON.parse(camera.props.stop.centerCoordinate).geometry.coordinates;
    assert.deepEqual([Math.round(longitude), Math.round(latitude)], [140, 36]);
    assertProps(source.props, { tileSize: 256, maxZoomLevel: 10 });
    assert.match(source.props.tileUrlTemplates[0], /^http:.*\/radar\/\d+\/{z}\/{x}\/{y}\.png$/);
    assertProps(source.children[0].props, { sourceID: source.props.id, belowLayerID: 'road-simple' });

    phone.emitOn(map, 'MapChange', { type: 'mapidle', payload: '{}' });
    const slider = await phone.find('RNCSlider');
    assertProps(map.props, { preferredFramesPerSecond: 60, scrollEnabled: true, zoomEnabled: true });
    assertProps(slider.props, { value: 6, maximumValue: 12, upperLimit: 12, step: 1 });
    await phone.until('the width of the slider', () => frameOf(slider).width > 0);
    // The native bar maps touches between its own side paddings of 16 points, the card between half thumbs of 8.
    const [bar, track] = [slider, slider.parent.parent].map(frameOf);
    assert.deepEqual([bar.height, bar.x, bar.width], [44, track.x - 8, track.width + 16]);

    phone.emitOn(slider, 'RNCSliderSlidingStart', { value: 6 });
    phone.emitOn(slider, 'Change', { value: 3 });
    await expectLayers(phone, 'ooo#ooooooooo');
    const scrubber = await phone.find('Radar timeline');
    phone.emitOn(scrubber, 'AccessibilityAction', { actionName: 'increment' });
    await phone.find('20 min ago');
    assert.match(scrubber.props.accessibilityValue.text, /^\d{1,2}:\d0, 20 min ago$/);

    phone.emitOn(map, 'CameraChanged', { payload: JSON.stringify({ gestures: { isGestureActive: true } }) });
    await expectLayers(phone, '...o#o.......');
    phone.emitOn(observer, 'MapSteady', { reason: 'steady', lastGestureType: 'pinch' });
    await phone.until('the zoom tap', () => JSON.stringify(phone.calls).includes('map-zoom'));

    await phone.press('Back to current location');
    const cameraStop = await phone.until(
      'the camera animation',
      () => argumentsOf(phone, 'updateCameraStop')[0],
    );
    assertProps(cameraStop[1], { zoom: 6, duration: 500 });

    phone.setColorScheme('light');
    await phone.until('the light style', () => map.props.styleURL.endsWith('/map/style-light.json'));

    await phone.press('Close radar');
    await phone.until('the map to unmount', () => viewsNamed(phone, 'RNMBXMapView').length === 0);
  },
);

walk(
  'the map provider’s styles are used once a style username is configured',
  {
    storage: onboarded(LONDON),
    extra: withMapSettings({ mapboxAccessToken: 'test-token', mapboxStyleUsername: 'zarvo' }),
  },
  async (phone) => {
    await openRadar(phone);
    assert.equal((await phone.find('RNMBXMapView')).props.styleURL, 'mapbox://styles/zarvo/dark');
    assert.deepEqual(viewsNamed(phone, 'RNMBXNativeUserLocation'), []);
  },
);

walk(
  'without a token no map is mounted, and the rest works',
  { storage: onboarded(LONDON) },
  async (phone) => {
    await openRadar(phone);
    await phone.find('Radar timeline');
    await phone.press('Back to map location');
    assert.deepEqual(viewsNamed(phone, 'RNMBXMapView'), []);
    assert.deepEqual(argumentsOf(phone, 'setTelemetryEnabled'), []);
    phone.back();
    await phone.find(FIRST_CARD);
  },
);

walk(
  'a radar tile that has failed on the card loads again on the return to the foreground',
  { storage: onboarded(LONDON) },
  async (phone) => {
    const findTile = () =>
      everyView(phone.root).find(({ props }) => props.source?.[0]?.uri.includes('/radar/'));
    await raiseSheet(phone);
    await phone.bringIntoView('Radar map showing current precipitation');
    const failed = await phone.until('a radar tile', findTile);
    const { uri } = failed.props.source[0];
    phone.emitOn(failed, 'Error', { error: 'HTTP 503' });
    phone.setAppState('background');
    await phone.until('the failed tile to unmount', () => findTile()?.props.source[0].uri !== uri);
    phone.setAppState('active');
    await phone.until('the tile to mount again', () => findTile()?.props.source[0].uri === uri);
  },
);
