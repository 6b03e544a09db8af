// The bar with the tabs of the main menu. It slides out of the screen while anybody wants it hidden, each
// under a name of his own:
//
//   EventDelegate::OnHideBottomHud("Gift being opened");
//   EventDelegate::OnShowBottomHud("Gift being opened");
//
// While a creature's sheet or the like covers a page, the page's tab closes that.
#pragma once
#include <functional>
#include <set>

#include "core/singleton/component_singleton.h"
#include "core/tween/easing.h"
#include "ui/main_menu/toggle_snaping.h"
#include "ui/shell/input_block.h"

namespace Zal {

class BottomBarController : public ComponentSingleton<BottomBarController> {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Whether rewards are being shown, or wait for it: the bar begins hidden then.
  static inline std::function<bool()> HasRewardsToShow = [] { return false; };
  // How many want the bar hidden.
  static int32_t GetHiderCount() { return IsValid() ? static_cast<int32_t>(Instance()._hiders.size()) : 0; }
  // The tab of a page, or none.
  Engine::Ref<Engine::Toggle> GetToggle(int32_t index) const;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnShutDown() override;

  void AddPartsOfFeatures();
  void OnHideBottomBar(const std::string& blockerId);
  void OnShowBottomBar(const std::string& blockerId);
  void AddHider(const std::string& blockerId);
  void RemoveHider(const std::string& blockerId);
  void Hide();
  void SlideTo(float position, EasingFunction easing);
  void LeaveWhatCoversPage();
  void MarkLayeredScene(const std::string& scene, bool isLoaded);

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Image> _tabPlate;
  std::vector<Engine::Ref<ToggleSnaping>> _bottomBarToggleSnapping;
  std::set<std::string> _hiders;
  InputBlock _whileHidden;
  bool _isLayeredSceneLoaded = false;
  Engine::RoutineHandle _slide;
};

}  // namespace Zal
