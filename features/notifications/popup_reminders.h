// Where the player chooses what his device reminds him of, and whether friends may invite him to raids while he is away.
#pragma once
#include <array>

#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupReminders : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupReminders";
  // Children are never reminded.
  static bool IsThere();
  // Says first where his device keeps them back.
  static void Open();

  void Describe(Fields& fields) override;

 private:
  static constexpr size_t KINDS = 10;

  void OnEnabled() override;
  void OnDisabled() override;
  void ShowChoices();
  void ChooseInvitations(bool areWanted);

  Ref<Text> _title;
  std::array<Ref<Engine::Toggle>, KINDS> _kinds;
  Ref<Engine::Toggle> _raidInvitations;
  Ref<Button> _closeButton;
};

}  // namespace Zal
