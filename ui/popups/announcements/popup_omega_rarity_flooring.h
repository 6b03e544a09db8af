// Explains why an omega creature fights at a lower milestone than the one it has. Those who open it ask first
// whether the player still wants to be told.
#pragma once
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupOmegaRarityFlooring : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupOmegaRarityFlooring";

  // Kept on the device.
  static bool ShowOmegaRarityFlooring();
  static void SetShowOmegaRarityFlooring(bool isShown);

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  Ref<Text> _title;
  Ref<Text> _description;
  Ref<Engine::Toggle> _dontShowAgainToggle;
  Ref<Button> _closeButton;
};

}  // namespace Zal
