// Gives a player who comes back after a long time his gift. The back button takes it as well.
#pragma once
#include "data/records/events/welcome_back_events.h"
#include "fx/interface/light_rays.h"
#include "ui/main_menu/main_menu_step.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupWelcomeBackGift : public Popup {
 public:
  // Who hands it over: one popup, in two colours.
  static constexpr std::string_view POPUP_ID_NYSSA = "PopupWelcomeBackGiftNyssa";
  static constexpr std::string_view POPUP_ID_TREX = "PopupWelcomeBackGiftTRex";
  static constexpr Key<Ptr<WelcomeBackGiftEvent>> EVENT = "event";

  static void Open(const Ptr<WelcomeBackGiftEvent>& gift);

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;
  Engine::Routine Take();

  Ref<LightRays> _light;
  Ref<Text> _title;
  Ref<RewardPreviewLoader> _picture;
  Ref<Text> _description;
  Ref<Button> _collectButton;
  Ptr<WelcomeBackGiftEvent> _gift;
  bool _isTaking = false;
};

// Shows it when the main menu opens, and goes on once the player has seen what it brings.
class WelcomeBackGiftState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
};

}  // namespace Zal
