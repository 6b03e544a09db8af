// The player's team below the field, from which he picks who comes in: in place of the one that fights, which takes his
// turn, or of one that has fallen. In a brawl, two of his creatures change places.
#pragma once
#include "battle/model/bottom_hud_view_mode.h"
#include "engine/interface/button.h"
#include "ui/battle/choices/card_slot.h"
#include "ui/battle/tooltips/brawl_perk_view.h"

namespace Zal {

class SwapPanelController : public Engine::Component {
 public:
  static constexpr size_t MAX_CARD_SLOTS = 4;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void UpdateViewMode(BottomHudViewMode mode);
  // The turns for which the creature that fights is held, 0 when something else keeps it; none while it may leave.
  std::optional<int32_t> GetSwapPrevented() const;
  void LockCards() { _areLocked = true; }
  void UnlockCards() { _areLocked = false; }

  Engine::Event<> SwapButtonClicked;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void ShowPerks();
  // Large, while one of them is to be chosen; beside the button otherwise.
  void PlaceCards(bool areAsked);
  void FillCards();
  // Before the first choice, one after the other.
  void DealCards();
  void ShowSwapButton();
  CardSlot::SlotMode ModeOf(const Unit& unit) const;
  void RequestCardSelection(const Unit& unit);

  std::vector<Engine::Ref<CardSlot>> _cards;
  Engine::Ref<Engine::Button> _swapButton;
  Engine::Ref<Engine::Button> _classesButton;  // explains the classes while he picks
  Engine::Ref<BrawlPerkView> _frontPerk, _backPerk;
  BottomHudViewMode _viewMode = BottomHudViewMode::Normal;
  bool _areLocked = true;
  int32_t _numSwaps = 0;  // that the server has accepted
};

}  // namespace Zal
