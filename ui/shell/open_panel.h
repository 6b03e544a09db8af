// Says that something lies over a page, and how it is closed, for as long as this lives:
//
//   void OnEnabled() override { _open = OpenPanel([this] { Owner().SetActive(false); }); }
//   void OnDisabled() override { _open = {}; }
//
// The back button closes what was opened last, one thing at a time. Whoever goes elsewhere closes everything.
// Main thread only.
#pragma once
#include <functional>
#include <memory>

namespace Zal {

class OpenPanel {
 public:
  using Action = std::function<void()>;

  // Nothing is open.
  OpenPanel() = default;
  explicit OpenPanel(Action close) : OpenPanel(close, close) {}
  // For what the back button does otherwise: it may ask first, or go on to what comes next. Without a way to close it,
  // going elsewhere leaves it open.
  OpenPanel(Action close, Action goBack);

  static bool IsAnyOpen();
  // What the back button does to the newest one. Nothing while none is open.
  static void GoBack();
  static void CloseAll();

 private:
  struct Ways {
    Action Close, GoBack;
  };
  struct OpenPanels;

  std::shared_ptr<const Ways> _ways;
};

}  // namespace Zal
