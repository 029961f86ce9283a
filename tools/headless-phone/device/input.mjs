// Queries the view tree and dispatches touches. A touch is hit-tested, so it goes to the topmost view at its position.

import { setTimeout as sleep } from 'node:timers/promises';
import { frameOf, textOf, topModal } from './views.mjs';

const [BEGAN, ACTIVE, END, FAILED] = [2, 4, 5, 1];
const [DOWN, MOVE, UP] = [1, 2, 3];

/** A stack shows only its last screen, a pager only its current page. */
function visibleChildren({ name, children, page = 0 }) {
  if (name === 'RNSScreenStack') return children.slice(-1);
  if (name === 'RNCViewPager') return children.slice(page, page + 1);
  return name === 'RCTText' ? [] : children.filter(({ props }) => props.display !== 'none');
}
export const visibleViews = (view) => [view, ...visibleChildren(view).flatMap(visibleViews)];
export const withAncestors = (view) => (view ? [view, ...withAncestors(view.parent)] : []);
const namesOf = (view) => [view.props.accessibilityLabel, view.name === 'RCTText' ? textOf(view) : undefined];

function hitTest(view, [px, py]) {
  const { pointerEvents = 'auto', overflow, display } = view.props;
  const { x, y, width, height } = frameOf(view);
  const isInside = px >= x && px < x + width && py >= y && py < y + height;
  if (pointerEvents === 'none' || (!isInside && ['hidden', 'scroll'].includes(overflow))) return undefined;
  const children = pointerEvents === 'box-only' ? [] : visibleChildren(view);
  for (const child of children.toSorted((a, b) => (a.props.zIndex ?? 0) - (b.props.zIndex ?? 0)).reverse()) {
    const found = hitTest(child, [px, py]);
    if (found) return found;
  }
  return isInside && pointerEvents !== 'box-none' && display !== 'contents' ? view : undefined;
}

export function createInput(views, ui, { problems }) {
  const gestures = new Map();
  const configure = (tag, config) => void Object.assign(gestures.get(tag)?.config ?? {}, config);
  const module = {
    createGestureHandler: (kind, tag, config) => void gestures.set(tag, { kind, tag, config: { ...config } }),
    attachGestureHandler: (tag, viewTag) => void Object.assign(gestures.get(tag), { viewTag }),
    dropGestureHandler: (tag) => void gestures.delete(tag),
    setGestureHandlerConfig: configure,
    updateGestureHandlerConfig: configure,
    installUIRuntimeBindings: () => true,
  };
  ui.global._setGestureStateSync = (tag, state) => (gestures.get(tag).wanted = state);

  const texts = () =>
    [...new Set(visibleViews(views.root).flatMap(namesOf))].filter((text) => text && !/^\p{Co}$/u.test(text));
  const matches = (wanted) => (view) =>
    [...namesOf(view), view.props.testID, view.name].some(
      (name) => name && (wanted.test?.(name) ?? name === wanted),
    );
  async function until(what, check) {
    for (const end = Date.now() + 15_000; Date.now() < end && problems.length === 0; await sleep(30)) {
      const found = check();
      if (found) return found;
    }
    throw new Error(problems[0] ?? `Timed out waiting for ${what}. The screen shows: ${texts().join(' | ')}`);
  }
  /** By text, label, test identifier or native name. */
  const find = (wanted) => until(wanted, () => visibleViews(views.root).find(matches(wanted)));
  const findTouchTarget = (wanted) =>
    until(`${wanted} to be touchable`, () => {
      const top = topModal(views.root) ?? views.root;
      if (Array.isArray(wanted)) return { target: hitTest(top, wanted), point: wanted };
      for (const view of visibleViews(views.root).filter(matches(wanted))) {
        const { x, y, width, height } = frameOf(view);
        const point = [x + width / 2, y + height / 2];
        const target = hitTest(top, point);
        if (withAncestors(target).includes(view)) return { target, point };
      }
    });
  function touch(target, name, [pageX, pageY]) {
    const pointer = { identifier: 0, target: target.tag, pageX, pageY, timestamp: performance.now() };
    views.emit(target, name, {
      ...pointer,
      changedTouches: [pointer],
      touches: name === 'TouchStart' ? [pointer] : [],
    });
  }

  /**
   * Drives the innermost gesture handler of this kind at the touch position. Competition between handlers is not
   * modelled.
   */
  async function performGesture(kind, wanted, [dx, dy]) {
    const { target, point } = await findTouchTarget(wanted);
    const failsOnThisAxis = ({ config }) =>
      `failOffset${Math.abs(dx) > Math.abs(dy) ? 'X' : 'Y'}Start` in config;
    const [view, gesture] = withAncestors(target)
      .flatMap((each) => [...gestures.values()].map((candidate) => [each, candidate]))
      .filter(([each, { tag, viewTag }]) => viewTag === each.tag || each.props.handlerTags?.includes(tag))
      .find(([, each]) => kind.test(each.kind) && each.config.enabled !== false && !failsOnThisAxis(each));
    const isOnUi = !gesture.viewTag && gesture.config.dispatchesReanimatedEvents;
    const send = (name, data) =>
      views.emit(view, `GestureHandler${isOnUi ? 'Reanimated' : ''}${name}`, {
        handlerTag: gesture.tag,
        ...data,
      });
    const origin = frameOf(view);
    let state = 0;
    for (let step = 0; step <= 12; step++, await sleep(16)) {
      const [translationX, translationY] = [dx, dy].map((delta) => (delta * Math.min(step, 10)) / 10);
      const [absoluteX, absoluteY] = [point[0] + translationX, point[1] + translationY];
      const at = { id: 0, absoluteX, absoluteY, x: absoluteX - origin.x, y: absoluteY - origin.y };
      const values = { ...at, translationX, translationY, velocityX: 0, velocityY: 0, numberOfPointers: 1 };
      const data = gesture.viewTag ? values : { handlerData: values };
      const isManual = gesture.kind.startsWith('Manual');
      const eventType = step === 0 ? DOWN : step === 12 ? UP : MOVE;
      if (gesture.config.needsPointerData)
        send(gesture.viewTag ? 'Event' : 'TouchEvent', {
          state,
          eventType,
          allTouches: [at],
          changedTouches: [at],
        });
      if (isManual && step === 0) await sleep(600);
      const ending = state === ACTIVE ? END : FAILED;
      const next = step === 0 ? BEGAN : step === 12 ? ending : isManual ? (gesture.wanted ?? state) : ACTIVE;
      if (next !== state) send('StateChange', { ...data, oldState: state, state: (state = next) });
      else if (state === ACTIVE) send('Event', { ...data, state });
    }
    gesture.wanted = undefined;
  }

  const actions = {
    texts,
    find,
    until,
    /** Waits until no layout pass has run for this many polls. Counting polls makes a busy machine wait longer. */
    rest(polls = 10) {
      let [lastLayouts, stablePolls] = [];
      return until(
        'a stable layout',
        () =>
          (stablePolls = lastLayouts === (lastLayouts = views.root.layouts) ? stablePolls + 1 : 0) >= polls,
      );
    },
    async press(wanted) {
      const { target, point } = await findTouchTarget(wanted);
      touch(target, 'TouchStart', point);
      await sleep(30);
      touch(target, 'TouchEnd', point);
    },
    async type(text) {
      const field = await find('AndroidTextInput');
      views.emit(field, 'Change', { text, eventCount: (field.typed = (field.typed ?? 0) + 1) });
    },
    drag: (wanted, dx, dy) => performGesture(/^(Pan|Manual)/, wanted, [dx, dy]),
    tap: (wanted) => performGesture(/^Tap/, wanted, [0, 0]),
    /** Scrolls the innermost scroll view that contains the match. */
    async scroll(wanted, offset) {
      const name = 'x' in offset ? 'AndroidHorizontalScrollView' : 'RCTScrollView';
      const view = withAncestors(await find(wanted)).find((each) => each.name === name);
      views.emit(view, 'ScrollBeginDrag', views.scroll(view, view.offset));
      views.emit(view, 'ScrollEndDrag', views.scroll(view, offset));
    },
    async bringIntoView(wanted) {
      const view = await find(wanted);
      const scrollView = withAncestors(view).find(({ name }) => name === 'RCTScrollView');
      await actions.scroll(wanted, {
        y: Math.max(0, frameOf(view).y - frameOf(scrollView.children[0]).y - 200),
      });
      return wanted;
    },
    /** Drags the pager; by 0 pages, it falls back to the page where it was. */
    async turnPage(by) {
      const pager = await find('RNCViewPager');
      views.pagers.grab(pager);
      await sleep(50);
      views.pagers.release(pager, pager.page + by);
    },
  };
  return { module, actions };
}
