// What each place of a tournament or a season brings at its end. The player's own place stands out.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "features/rewards/lists/reward_list_cell.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupEventRewardList : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupEventRewardList";
  static constexpr std::string_view TOURNAMENT_EVENT = "TournamentEvent";  // Ptr<ITournamentEvent>
  static constexpr std::string_view PLAYER_TOURNAMENT_RANK =
      "PlayerTournamentRank";  // int64_t, may be missing

  static void OpenFor(const Engine::Ptr<ITournamentEvent>& tournament);

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  // The player's own place is the one at this index.
  void AddBrackets(const IPrizeBracketList& prizes, int32_t tier);

  // Once the list has found its place.
  Engine::Routine ScrollToOwnCell();

  Ref<Text> _rewardTitle;
  Ref<Engine::SceneObject> _rewardList;
  Ref<Button> _closeButton;
  Ref<RewardListCell> _ownCell;
};

}  // namespace Zal
