import type { Untyped } from './handset';
import type { Native } from './native';

export const SCREEN_SIZE = { width: 390, height: 844 };

/** Nothing is laid out: every view is told that it has this box. */
const BOX = { x: 0, y: 0, width: SCREEN_SIZE.width, height: 600 };

/** A native view, as the app's renderer made it. */
export type View = { tag: number; type: string; sent: Untyped; fiber: Untyped; children: View[] };

/** What one kind of native view does by itself. */
export type ViewHalf = {
  appears?(view: View, screen: Screen): void;
  changes?(view: View, screen: Screen): void;
  /** Of its children, those that a user can see. */
  shows?(view: View): View[];
};

/** All that the app gave a view, its event handlers too. */
export const propsOf = (view: View): Untyped => view.fiber.stateNode?.canonical?.currentProps ?? view.sent;

const within = (views: View[], inside = (view: View) => view.children): View[] =>
  views.flatMap((view) => [view, ...within(inside(view), inside)]);

const textOf = (view: View): string =>
  view.type === 'RCTRawText' ? view.sent.text : view.children.map(textOf).join('');

/** The text of a view that is a paragraph. */
export const wordsOf = (view: View) => (view.type === 'RCTText' ? textOf(view) : undefined);

/** The renderer's native half: a tree of plain records. */
export class Screen {
  private roots: View[] = [];
  private mounted = new Map<number, View>();
  private dispatch: Untyped;
  private isMountDue = false;

  constructor(
    private native: Native,
    private halves: Record<string, ViewHalf>,
  ) {
    Object.assign(native.engine.global, {
      nativeFabricUIManager: this.renderer(),
      // Every kind of view exists, also for packages that still ask for theirs by name.
      __nativeComponentRegistry__hasComponent: () => true,
      RN$LegacyInterop_UIManager_getConstants: () =>
        new Proxy(
          {},
          { get: (_, name: string) => (/ViewManager/.test(name) ? undefined : { NativeProps: {} }) },
        ),
    });
  }

  /** The views that are not covered by another screen, from the back to the front. */
  shown(): View[] {
    const isDrawn = ({ sent }: View) => sent.display !== 'none';
    return within(this.roots, (view) =>
      (this.halves[view.type]?.shows?.(view) ?? view.children).filter(isDrawn),
    );
  }

  /** Raises an event of React Native's own, which finds its way through the views: `topTouchStart`. */
  send(view: View, event: string, values: object): void {
    const { engine } = this.native;
    engine.enter(() => this.dispatch(view.fiber, event, engine.own({ target: view.tag, ...values })));
  }

  /** Raises an event that goes to one view alone, by the name of its handler: `onLoad`. */
  raise(view: View, handler: string, values: object = {}): void {
    const { engine } = this.native;
    const event = { nativeEvent: values, persist() {}, preventDefault() {}, isDefaultPrevented: () => false };
    engine.enter(() => propsOf(view)[handler]?.(engine.own(event)));
  }

  private renderer() {
    const copy = (view: View, children: View[], props?: object): View => ({
      ...view,
      children: [...children],
      sent: props ? { ...view.sent, ...props } : view.sent,
    });
    const nothing = () => {};
    return {
      ...measures,
      createNode: (tag: number, type: string, _root: number, sent: object, fiber: object): View => ({
        tag,
        type,
        sent: sent ?? {},
        fiber,
        children: [],
      }),
      cloneNodeWithNewProps: (view: View, props: object) => copy(view, view.children, props),
      cloneNodeWithNewChildren: (view: View) => copy(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copy(view, [], props),
      appendChild: (parent: View, child: View) => parent.children.push(child),
      createChildSet: () => [],
      appendChildToSet: (views: View[], child: View) => views.push(child),
      completeRoot: (_root: number, views: View[]) => this.commit(views),
      registerEventHandler: (dispatch: unknown) => {
        this.dispatch = dispatch;
      },
      dispatchCommand: ({ type }: View, operation: string, values: unknown[]) =>
        this.native.handset.calls.push({ half: type, operation, values }),
      findShadowNodeByTag_DEPRECATED: (tag: number) => this.mounted.get(tag),
      setNativeProps: nothing,
      setIsJSResponder: nothing,
      sendAccessibilityEvent: nothing,
      configureNextLayoutAnimation: nothing,
      unstable_getCurrentEventPriority: nothing,
    };
  }

  private commit(roots: View[]): void {
    this.roots = roots;
    if (this.isMountDue) return;
    this.isMountDue = true;
    this.native.handset.clock.after(1, () => this.mount());
  }

  private mount(): void {
    this.isMountDue = false;
    const before = this.mounted;
    this.mounted = new Map(within(this.roots).map((view) => [view.tag, view]));
    for (const view of this.mounted.values()) {
      const old = before.get(view.tag);
      if (old === view) continue;
      const stray = !view.type.endsWith('Text') && view.children.find(({ type }) => type === 'RCTRawText');
      if (stray) this.native.handset.faults.add('A text outside of <Text>', textOf(stray));
      if (view.sent.onLayout && !old?.sent.onLayout) this.send(view, 'topLayout', { layout: BOX });
      if (!old) this.halves[view.type]?.appears?.(view, this);
      else if (old.sent !== view.sent) this.halves[view.type]?.changes?.(view, this);
    }
  }
}

/** These answer at once, as a phone's do. */
export const measures = {
  measure: (_view: View, tell: Untyped) => tell(0, 0, BOX.width, BOX.height, 0, 0),
  measureInWindow: (_view: View, tell: Untyped) => tell(0, 0, BOX.width, BOX.height),
  measureLayout: (_view: View, _other: View, _fail: unknown, tell: Untyped) =>
    tell(0, 0, BOX.width, BOX.height),
  getBoundingClientRect: () => [0, 0, BOX.width, BOX.height],
};
