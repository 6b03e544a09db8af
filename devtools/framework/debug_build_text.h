// The build's version at the left edge of every screen. Five taps on it show the button of the developers' menus, or hide
// it. Both can be dragged along the edge, away from what they cover.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"

namespace Zal {

class DebugBuildText : public Engine::Component, public Engine::DragHandler {
 public:
  static constexpr int CLICK_ME_ONE_MORE_TIME = 5;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Button& Version() const { return *_versionButton; }
  Engine::Button& Menus() const { return *_menusButton; }

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnFrame() override;
  void OnDrag(const Engine::PointerEvent& event) override;
  void CountClick();

  Engine::Ref<Engine::Button> _versionButton, _menusButton;
  int _clickCount = 0;
  bool _isVersionShown = false;
};

}  // namespace Zal
