/*
 * Hands `runApp` over as a callback, so `launch` decides when it runs.
 */
import { launch } from '#/platform/launch';
import { runApp } from '#/shell/start/runApp';

launch(() => runApp());
