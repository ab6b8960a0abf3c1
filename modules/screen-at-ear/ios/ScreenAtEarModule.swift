import ExpoModulesCore
import UIKit

/// Switches the screen off while something is close to it, as in a phone call.
public class ScreenAtEarModule: Module {
  public func definition() -> ModuleDefinition {
    Name("ScreenAtEar")

    Function("watch") { (isOn: Bool) in
      DispatchQueue.main.async {
        UIDevice.current.isProximityMonitoringEnabled = isOn
      }
    }
  }
}
