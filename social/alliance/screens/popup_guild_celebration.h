// The player's alliance has its name: everybody should see what it looks like.
#pragma once
#include "fx/interface/confetti.h"
#include "social/alliance/guild_icon.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupGuildCelebration : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildCelebration";
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  Ref<Confetti> _confetti;
  Ref<Text> _title;
  Ref<GuildIcon> _icon;
  Ref<Text> _message;
  Ref<Button> _continueButton;
};

}  // namespace Zal
