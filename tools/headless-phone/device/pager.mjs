// What the application can tell of react-native-pager-view's ComposePagerView.kt.

const TURN_MS = 300;

export function createPagers({ emit, later }) {
  const reportState = (view, pageScrollState) => emit(view, 'PageScrollStateChanged', { pageScrollState });

  /** The native pager reports only a page that differs from the last one. */
  function settle(view, page) {
    const hasChanged = view.page !== page;
    view.page = page;
    if (hasChanged) emit(view, 'PageSelected', { position: page });
  }
  function run(view) {
    const { page, isAnimated } = view.command;
    function finish() {
      view.command = undefined;
      settle(view, page);
      if (isAnimated) reportState(view, 'idle');
    }
    clearTimeout(view.turn);
    if (page >= view.pageCount) view.command = undefined;
    else if (view.isDragged) return; // The finger has priority, and the command stays.
    else if (!isAnimated) finish();
    else {
      if (page !== view.page) reportState(view, 'settling');
      view.turn = later(finish, TURN_MS);
    }
  }
  function command(view, page, isAnimated) {
    if (!(page < view.pageCount)) return; // PagerViewViewManager.kt ignores a page that is not mounted.
    view.command = { page, isAnimated };
    run(view);
  }

  return {
    commands: {
      setPage: (view, page) => command(view, page, true),
      setPageWithoutAnimation: (view, page) => command(view, page, false),
    },
    mountPages(view, count) {
      if (count === view.pageCount || count === 0) return;
      view.pageCount = count;
      settle(view, Math.min(view.page ?? view.props.initialPage ?? 0, count - 1));
      // A command that was interrupted runs again.
      if (view.command) run(view);
    },
    /** Stops a turn in progress, whose command stays. */
    grab(view) {
      clearTimeout(view.turn);
      view.isDragged = true;
      reportState(view, 'dragging');
    },
    release(view, page) {
      view.isDragged = false;
      settle(view, page);
      reportState(view, 'idle');
    },
  };
}
