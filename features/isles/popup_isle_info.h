// Explains the trial isles, panel by panel. Here the player also says whether he wants to hear their stories.
#pragma once
#include "core/params/parameter_key.h"
#include "engine/interface/toggle.h"
#include "ui/widgets/multi_panel_controller.h"

namespace Zal {

enum class IsleInfoPanel : int32_t { Overview, Places, Tickets, Purchases, NextTime, Creatures, Revivals };

class PopupIsleInfo : public MultiPanelController {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleInfo";

  static void Open(IsleInfoPanel first);

  void Describe(Fields& fields) override;
  // The server hears of his choice then.
  void ClosePopup() override;

 private:
  static constexpr Key<IsleInfoPanel> FIRST = "first";

  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Engine::Toggle> _storyToggle;
  bool _wantedStory = true;
};

}  // namespace Zal
