package com.qelvora.ear

import android.content.Context
import android.os.PowerManager
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Switches the screen off while something is close to it, as in a phone call. The app stays in front, and heard. */
class ScreenAtEarModule : Module() {
  private var lock: PowerManager.WakeLock? = null

  override fun definition() = ModuleDefinition {
    Name("ScreenAtEar")
    Function("watch") { isOn: Boolean -> watch(isOn) }
    OnDestroy { watch(false) }
  }

  private fun watch(isOn: Boolean) {
    lock?.release()
    lock = null
    val power = appContext.reactContext?.getSystemService(Context.POWER_SERVICE) as? PowerManager
    val level = PowerManager.PROXIMITY_SCREEN_OFF_WAKE_LOCK
    if (!isOn || power == null || !power.isWakeLockLevelSupported(level)) return
    lock = power.newWakeLock(level, "qelvora:call").apply { acquire() }
  }
}
