// Fakes Fabric, the native half of React Native's renderer: keeps the tree of views, lays it out and sends events.

import { withNoOpFallback } from './engine.mjs';
import { applyStyle, createYogaNode, measureText } from './layout.mjs';
import { createPagers } from './pager.mjs';

export const textOf = (view) => view.props.text ?? view.children.map(textOf).join('');
export const everyView = (view) => [view, ...view.children.flatMap(everyView)];
const TEXTS = new Set(['RCTText', 'RCTSelectableText', 'AndroidTextInput']);
/** A modal is a separate window: it fills the screen and covers everything, wherever it is in the tree. */
const MODAL = 'ModalHostView';
export const topModal = (root) => everyView(root).findLast(({ name }) => name === MODAL);

/** A view's frame on the screen: its layout, moved by transforms and by the scroll views around it. */
export function frameOf(view) {
  const { left, top, width, height } = view.box.getComputedLayout();
  if (view.name === MODAL) return { x: 0, y: 0, width, height };
  const origin = view.parent ? frameOf(view.parent) : { x: 0, y: 0 };
  const translation = (key) =>
    [view.props.transform ?? []].flat().reduce((sum, step) => sum + (+step[key] || 0), 0);
  const { x = 0, y = 0 } = view.parent?.offset ?? {};
  return {
    x: origin.x + left + translation('translateX') - x,
    y: origin.y + top + translation('translateY') - y,
    width,
    height,
  };
}

export function installViews({ global, copy }, ui, { screen, insets }, { later, calls, currentTask }) {
  const root = { name: 'Root', props: {}, children: [], box: createYogaNode(), layouts: 0, updateCount: 0 };
  const byTag = new Map();
  let dispatch;
  let isLayoutDue = false;

  function emit(view, name, data = {}) {
    ui.emit(view.tag, `on${name}`, data);
    dispatch(view.handle, `top${name}`, copy({ target: view.tag, ...data }));
  }
  function scroll(view, offset) {
    view.offset = { x: 0, y: 0, ...offset };
    const [contentSize, layoutMeasurement] = [view.children[0], view].map(frameOf);
    const data = { contentOffset: view.offset, contentSize, layoutMeasurement, velocity: { x: 0, y: 0 } };
    emit(view, 'Scroll', data);
    return data;
  }
  const pagers = createPagers({ emit, later });
  /**
   * Between one animation frame and two after a commit. Android runs the commands that arrive until then before it
   * mounts anything (MountItemDispatcher.kt).
   */
  const atNextMount = (work) => later(() => later(work, 8), 16);
  /** The events that native views emit when they mount, and the commands that they execute. */
  const onMount = {
    RNCSafeAreaProvider: (view) => emit(view, 'InsetsChange', { insets, frame: { x: 0, y: 0, ...screen } }),
    RNSScreen: (view) => ['WillAppear', 'Appear'].forEach((name) => emit(view, name)),
    AndroidTextInput: (view) => view.props.autoFocus && emit(view, 'Focus'),
  };
  const commands = {
    ...pagers.commands,
    scrollTo: (view, x, y) =>
      (x !== (view.offset?.x ?? 0) || y !== (view.offset?.y ?? 0)) && scroll(view, { x, y }),
    focus: (view) => emit(view, 'Focus'),
    blur: (view) => emit(view, 'Blur'),
  };
  function command({ view }, name, args) {
    calls.push({ module: view.name, method: name, args });
    const run = () => commands[name]?.(view, ...args);
    // Android tries a command for a view that is not mounted yet once more, after the next mount.
    later(() => (view.isMounted ? run() : atNextMount(run)));
  }
  /** Unlike a command, the event queues behind earlier commits. The current task's own commit follows at its end. */
  function sendAccessibilityEvent({ view }, type) {
    if (type === 'focus' && view.createdIn !== currentTask()) root.accessibilityFocus = view;
  }

  function layOut() {
    isLayoutDue = false;
    root.layouts++;
    root.box.calculateLayout(screen.width, screen.height);
    for (const view of everyView(root)) {
      if (!view.props.onLayout) continue;
      const { left: x, top: y, width, height } = view.box.getComputedLayout();
      const key = [x, y, width, height].join();
      if (key !== view.lastLayout) later(() => emit(view, 'Layout', { layout: { x, y, width, height } }));
      view.lastLayout = key;
    }
  }
  function restyle(view) {
    view.props = { ...view.node.props, ...view.updates };
    applyStyle(view.box, view.name === MODAL ? { ...view.props, ...screen } : view.props);
  }
  /** An animation's update, which bypasses React. */
  function update(view, updates) {
    root.updateCount++;
    Object.assign(view.updates, updates);
    if (view.node) restyle(view);
    if (isLayoutDue || Object.keys(updates).join() === 'opacity') return;
    isLayoutDue = true;
    later(layOut);
  }
  function setChildren(parent, nodes) {
    const children = nodes.map(mount);
    const isSame =
      children.length === parent.children.length && children.every((one, at) => one === parent.children[at]);
    parent.children = children;
    if (parent.name === 'RNCViewPager') atNextMount(() => pagers.mountPages(parent, children.length));
    for (const child of children) child.parent = parent;
    if (TEXTS.has(parent.name)) return parent.box.markDirty();
    if (isSame) return;
    while (parent.box.getChildCount() > 0) parent.box.removeChild(parent.box.getChild(0));
    children.forEach((child, index) => parent.box.insertChild(child.box, index));
  }
  function mount(node) {
    const { view } = node;
    const before = view.node;
    if (before === node) return view;
    if (!before) {
      view.createdIn = currentTask();
      atNextMount(() => {
        view.isMounted = true;
        onMount[view.name]?.(view);
      });
    }
    view.node = node;
    if (before?.props !== node.props) restyle(view);
    setChildren(view, node.children);
    return view;
  }

  /** Each activity has a window of its own, empty until its root renders. */
  function showRoot(tag) {
    root.surface = tag;
    setChildren(root, []);
  }

  /** The key makes the worklets library pass a node by reference, like the host object that it replaces. */
  const toNode = (view, props, children) => ({ REANIMATED_MAGIC_KEY: true, view, props, children });
  const clone = ({ view, props }, children, changes) =>
    toNode(view, changes ? { ...props, ...changes } : props, children);
  function measure({ view }) {
    const { x: pageX, y: pageY, width, height } = frameOf(view);
    return { x: view.box.getComputedLeft(), y: view.box.getComputedTop(), width, height, pageX, pageY };
  }
  const measurementMethods = {
    measure: (node, callback) => callback(...Object.values(measure(node))),
    measureInWindow: ({ view }, callback) => callback(...Object.values(frameOf(view))),
    getBoundingClientRect: ({ view }) => Object.values(frameOf(view)),
    measureLayout(node, other, _fail, callback) {
      const [inner, outer] = [node, other].map(measure);
      callback(inner.pageX - outer.pageX, inner.pageY - outer.pageY, inner.width, inner.height);
    },
    setNativeProps: ({ view }, props) => update(view, props),
  };
  global.nativeFabricUIManager = withNoOpFallback({
    ...measurementMethods,
    createNode(tag, name, _rootTag, props, handle) {
      const view = { tag, name, handle, props: {}, updates: {}, children: [], box: createYogaNode() };
      if (TEXTS.has(name))
        view.box.setMeasureFunc((availableWidth) =>
          measureText(textOf(view) || ' ', view.props, availableWidth),
        );
      byTag.set(tag, view);
      return toNode(view, props ?? {}, []);
    },
    cloneNodeWithNewProps: (node, changes) => clone(node, node.children, changes),
    cloneNodeWithNewChildren: (node) => clone(node, []),
    cloneNodeWithNewChildrenAndProps: (node, changes) => clone(node, [], changes),
    appendChild: (parent, child) => parent.children.push(child),
    createChildSet: () => [],
    appendChildToSet: (set, child) => set.push(child),
    completeRoot(rootTag, nodes) {
      if (rootTag !== root.surface) return; // Of an activity that is no longer in front.
      setChildren(root, nodes);
      layOut();
    },
    registerEventHandler: (handler) => (dispatch = handler),
    findShadowNodeByTag_DEPRECATED: (tag) => byTag.get(tag)?.node,
    dispatchCommand: command,
    sendAccessibilityEvent,
    unstable_DefaultEventPriority: 0,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 2,
    unstable_IdleEventPriority: 3,
    unstable_getCurrentEventPriority: () => 0,
  });
  Object.assign(ui.global, {
    _measure: measure,
    _dispatchCommand: command,
    _updateProps: (changes) =>
      changes.forEach(({ shadowNodeWrapper: { view }, updates }) => update(view, updates)),
  });
  const dom = withNoOpFallback({
    ...measurementMethods,
    isRaw: true,
    isConnected: () => true,
    getChildNodes: () => [],
  });
  dom.getParentNode = (node) => node?.view?.parent?.handle;
  return { root, dom, emit, update, scroll, pagers, showRoot };
}
