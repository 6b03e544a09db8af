#include "ui/tournaments/reward_preview_carousel.h"

#include <limits>

#include "core/util/localize.h"
#include "events/battle_tab_events.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {

constexpr float STEP = 0.18f;  // seconds between one and the next

Engine::Routine TellOfEach(int64_t count) {
  for (int64_t item = 1; item <= count; item++) {
    co_await Engine::Seconds(STEP);
    EventDelegate::FirePlayInItemEvent(item);
  }
}

}  // namespace

void RewardPreviewCarousel::Describe(Engine::Fields& fields) {
  fields("_caption", _caption);
  fields("_rewards", _rewards);
}

void RewardPreviewCarousel::SetupRewardPreview(const ITournamentEvent& tournament, int64_t score,
                                               int64_t rank) {
  const auto data = tournament.GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  if (!prizes) return ShowRewards({});
  const bool isRanked = rank > 0;
  const auto rewards =
      isRanked ? prizes->GetRewards(rank, score) : prizes->GetRewards(1, std::numeric_limits<int64_t>::max());
  const bool isOver = tournament.IsOver();
  const char* const caption = !isRanked ? "IDS_TOURNAMENT_TOP_REWARDS"
                              : rewards.empty()
                                  ? (isOver ? "IDS_TOURNAMENT_NO_REWARDS" : "IDS_TOURNAMENT_NO_REWARDS_YET")
                              : isOver ? "IDS_TOURNAMENT_FINAL_REWARDS"
                                       : "IDS_TOURNAMENT_PRESENT_REWARDS";
  _caption->SetText(Localize(caption));
  ShowRewards(rewards);
}

// Those that are there stay.
void RewardPreviewCarousel::ShowRewards(const std::vector<Engine::Ptr<IRewardItem>>& rewards) {
  if (std::exchange(_shown, rewards) == rewards && !rewards.empty()) return;
  StopRoutines();
  _rewards->SetActive(!rewards.empty());
  for (const auto& former : _rewards->GetAllBelow<RewardCell>()) GetWorld().DestroyNow(former->Owner());
  RewardCells cells = AddRewardCells(*_rewards, rewards);
  for (; cells.size() > MOST; cells.pop_back()) GetWorld().DestroyNow(cells.back()->Owner());
  if (cells.size() < 2) return;
  for (size_t i = 0; i < cells.size(); i++) Start(PopIn(cells[i]->Owner(), STEP * float(i + 1)));
  Start(TellOfEach(std::ssize(cells)));
}

}  // namespace Zal
