package com.qelvora.time

import android.os.SystemClock
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Milliseconds since the phone was started, which nobody can set. Those in which it slept count too. */
class TimeSinceStartModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("TimeSinceStart")
    Function("now") { SystemClock.elapsedRealtime().toDouble() }
  }
}
