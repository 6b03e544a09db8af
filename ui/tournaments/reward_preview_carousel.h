// Shows what a tournament pays for a rank and a score, in a row of at most three. Without a rank, that is
// what the winner gets. Several come in one after the other.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

class RewardPreviewCarousel : public Engine::Component {
 public:
  static constexpr size_t MOST = 3;

  void Describe(Engine::Fields& fields) override;

  // For whoever shows all of it smaller.
  void SetCaptionSize(float size) { _caption->FontSize = size; }
  // For whoever has room for it above the rewards.
  void SetCaptionWidth(float width) { _caption->Owner().Add<Engine::LayoutElement>().PreferredWidth = width; }
  void SetupRewardPreview(const ITournamentEvent& tournament, int64_t score, int64_t rank);

 private:
  void ShowRewards(const std::vector<Engine::Ptr<IRewardItem>>& rewards);

  Engine::Ref<Engine::Text> _caption;
  Engine::Ref<Engine::SceneObject> _rewards;
  std::vector<Engine::Ptr<IRewardItem>> _shown;
};

}  // namespace Zal
