// The build's version in a corner of every screen. Five taps on it show the button of the developers' menus, or hide it.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"

namespace Zal {

class DebugBuildText : public Engine::Component {
 public:
  static constexpr int CLICK_ME_ONE_MORE_TIME = 5;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Button& Version() const { return *_versionButton; }
  Engine::Button& Menus() const { return *_menusButton; }

 private:
  void OnCreated() override;
  void OnFrame() override;
  void CountClick();

  Engine::Ref<Engine::Button> _versionButton, _menusButton;
  int _clickCount = 0;
  Engine::Listeners _listeners;
};

}  // namespace Zal
