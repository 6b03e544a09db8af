// What kind of build this is, for services that exist in some builds only.
#pragma once

namespace OrvexNet {

struct Condition {
  static bool Standalone() { return false; }  // without the engine
  static bool Engine() { return true; }
  static bool EnginePlayer() { return true; }  // the built game, not an editor
  static bool NotEnginePlayer() { return false; }
  static bool EngineEditor() { return false; }
  static bool NotEngineEditor() { return true; }
};

}  // namespace OrvexNet
