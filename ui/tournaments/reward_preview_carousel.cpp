#include "ui/tournaments/reward_preview_carousel.h"

#include <limits>

#include "core/util/localize.h"
#include "features/rewards/lists/reward_cell.h"

namespace Zal {

void RewardPreviewCarousel::Describe(Engine::Fields& fields) {
  fields("_caption", _caption);
  fields("_rewards", _rewards);
}

void RewardPreviewCarousel::SetupRewardPreview(const ITournamentEvent& tournament, int64_t score,
                                               int64_t rank) {
  for (const auto& former : _rewards->GetAllBelow<RewardCell>()) GetWorld().DestroyNow(former->Owner());
  const auto data = tournament.GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  if (!prizes) return;
  const bool isRanked = rank > 0;
  const auto rewards =
      isRanked ? prizes->GetRewards(rank, score) : prizes->GetRewards(1, std::numeric_limits<int64_t>::max());
  const char* const caption = !isRanked             ? "IDS_TOURNAMENT_TOP_REWARDS"
                              : tournament.IsOver() ? "IDS_TOURNAMENT_FINAL_REWARDS"
                              : rewards.empty()     ? "IDS_TOURNAMENT_NO_REWARDS_YET"
                                                    : "IDS_TOURNAMENT_PRESENT_REWARDS";
  _caption->SetText(Localize(caption));
  size_t shown = 0;
  for (const auto& reward : rewards) {
    for (const auto& cell : AddRewardCells(*_rewards, *reward)) {
      if (++shown > MOST) GetWorld().DestroyNow(cell->Owner());
    }
  }
}

}  // namespace Zal
