// What a season has brought the player: his place, his score, and the rewards for them. When he takes
// them, he enters the next season if it runs already.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "features/rewards/lists/reward_list_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupSeasonRewardCap : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSeasonRewardCap";
  // What it is given: SeasonEndParameters.

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowResult(const ITournamentEvent& season, int64_t rank);
  // Answers whether the player has reached one; the cell is hidden when he hasn't.
  static bool ShowBracket(RewardListCell& cell, const Ptr<IPrizeBracketList>& prizes, int32_t tier);
  void OnTapToCollect();

  Ref<Text> _title, _result;
  Ref<RewardListCell> _rewardListCell, _eliteRewardListCell;
  Ref<Button> _collectButton;
  RewardCollection _rewards;
};

}  // namespace Zal
