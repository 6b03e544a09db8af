// The prestige levels of a grown creature. The player buys one after the other.
#pragma once
#include "creatures/growth/track_popup.h"

namespace Zal {

class PopupPrestigeTrack : public TrackPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupPrestigeTrack";

  PopupPrestigeTrack();
  static void OpenFor(const Creature& creature);

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  TrackStepView ViewOf(size_t step) const override;
  void Buy(size_t step) override;
  void WhenClosed() override;

 private:
  // Of an ability, also which one gives way to it.
  Engine::Routine Purchase(int32_t target, std::optional<int32_t> replaced);
  void ChooseReplaced(const AbilitySwapBenefitData& benefit, std::function<void(int32_t)> whenChosen);
  // What the player lacks first: catalysts, then DNA, then coins.
  void TellWhatIsMissing(const CreaturePrestigeLevelData& level);
};

}  // namespace Zal
