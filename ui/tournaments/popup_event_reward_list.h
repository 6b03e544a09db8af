// What each place of a tournament or a season brings at its end. The player's own place stands out. What a season pays
// on top in the elite arena has a tab of its own.
#pragma once
#include "commands/tournaments/tournament_event.h"
#include "features/rewards/lists/reward_list_cell.h"
#include "ui/popups/popup.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

enum class EventRewardListTab : int32_t { Season, EliteArena };

class PopupEventRewardList : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupEventRewardList";
  static constexpr Key<Ptr<ITournamentEvent>> TOURNAMENT_EVENT = "TournamentEvent";
  static constexpr Key<int64_t> PLAYER_TOURNAMENT_RANK = "PlayerTournamentRank";  // may be missing

  static void OpenFor(const Engine::Ptr<ITournamentEvent>& tournament);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  using Tab = EventRewardListTab;

  void ShowTabs(bool hasElitePrizes);
  // The player's own place is the one at this index; the answer is its cell, or none.
  static Ref<RewardListCell> AddBrackets(const IPrizeBracketList& prizes, int32_t tier,
                                         Engine::SceneObject& list);
  // His place moves once when it is another one than he saw last.
  void CelebrateNewPlace(const ITournamentEvent& tournament, int32_t tier);

  // Once the list has found its place.
  Engine::Routine ScrollToOwnCell();

  Ref<Text> _rewardTitle;
  Ref<Engine::Toggle> _seasonTab, _eliteTab;
  Ref<TabGroup<Tab>> _tabs;
  Ref<Engine::SceneObject> _rewardList, _eliteList;
  Ref<Button> _closeButton;
  Ref<RewardListCell> _ownCell, _ownEliteCell;
};

}  // namespace Zal
