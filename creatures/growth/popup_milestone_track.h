// The milestones of an omega creature. The player buys one after the other.
#pragma once
#include "creatures/growth/track_popup.h"
#include "engine/scene/routine.h"

namespace Zal {

class PopupMilestoneTrack : public TrackPopup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupMilestoneTrack";

  PopupMilestoneTrack();
  // Shows one of the milestones first; without an index the next one to buy.
  static void OpenFor(const Creature& creature, std::optional<int32_t> milestone = std::nullopt);

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  TrackStepView ViewOf(size_t step) const override;
  void Buy(size_t step) override;
  void WhenClosed() override;

 private:
  void OnPurchased(const std::string& creatureId, int32_t milestoneLevel);

  Ptr<CreatureMilestoneData> _track;
  Engine::RoutineHandle _celebration;
};

}  // namespace Zal
