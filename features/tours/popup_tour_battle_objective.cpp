#include "features/tours/popup_tour_battle_objective.h"

#include "core/util/localize.h"
#include "events/campaign_events.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

const TourSave& Save() { return PlayerSave::Instance().Get<TourSave>(); }
void Toast(const char* text) { ToasterNotificationCenter::Instance().Post(text); }

}  // namespace

void PopupTourBattleObjective::Open(int32_t nodeIndex) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(NODE_INDEX, nodeIndex);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupTourBattleObjective::Describe(Fields& fields) {
  fields("_opponentRow", _opponentRow);
  PopupMissionObjective::Describe(fields);
}

void PopupTourBattleObjective::ArrangeTemplate() {
  PopupMissionObjective::ArrangeTemplate();
  Sibling<PopupExtension>().Tag = PopupTag::Tour;
}

void PopupTourBattleObjective::OnEnabled() {
  PopupMissionObjective::OnEnabled();
  const auto refresh = [this](const auto&...) {
    if (_battle) UpdateVisual();
  };
  _listeners.Add(EventDelegate::TourSaveRetrieved, refresh);
  _listeners.Add(EventDelegate::TourCreatureRestoreEvent, refresh);
}

void PopupTourBattleObjective::SetPopupParameters(const Parameters& parameters) {
  const auto tour = TourHelper::GetTourBattleEvent();
  const auto node = tour ? TourBattles::NodeOf(*tour, parameters.getParam(NODE_INDEX, -1)) : nullptr;
  if (!node) return ClosePopup();
  _battle = Engine::New<TourInitializeStrategy>(node);
  UpdateVisual();
}

NodeStatus PopupTourBattleObjective::GetStatus() const {
  return Save().GetNodeStatus(_battle->Node().NodeIndex);
}

// Once the battle is won, all of them have fallen.
void PopupTourBattleObjective::UpdateVisual() {
  const bool isWon = GetStatus() == NodeStatus::Complete;
  _opponentRow->Show(_battle->GetOpponentTeam(),
                     isWon ? OpponentRow::State::Beaten : OpponentRow::State::Wounded);
  PopupMissionObjective::UpdateVisual();
}

std::string PopupTourBattleObjective::GetWinCondition() const {
  if (IsBoss()) return Localize("IDS_TTE_DEFEAT_THE_BOSS");
  const auto battle = GetStatus() == NodeStatus::Complete ? TourBattles::Make(_battle->Node(), Save())
                                                          : TourBattles::MakeNext(_battle->Node(), Save());
  return DescribeWinCount(battle->GetBattleWinCount());
}

// A boss lets nobody off.
std::string PopupTourBattleObjective::GetLoseCondition() const {
  return IsBoss() ? "" : DescribeLoseCount(_battle->GetBattleData()->GetBattleLoseCount());
}

PopupMissionObjective::RewardItems PopupTourBattleObjective::GetRewards() const {
  RewardItems items;
  for (const auto& reward : _battle->Node().RewardObject) {
    const auto record = reward ? reward->RewardData.GetNoWarning() : nullptr;
    if (!record || !record->IsValid()) continue;
    for (const RewardItemValue& item : record->GetRewardPreview())
      items.push_back(Engine::New<RewardItemValue>(item));
  }
  return items;
}

bool PopupTourBattleObjective::AreRewardsCollected() const {
  const auto* const progress = Save().GetNode(_battle->Node().NodeIndex);
  return progress && progress->IsRewardCollected;
}

std::string PopupTourBattleObjective::GetObstacle() const {
  switch (GetStatus()) {
    case NodeStatus::Complete:
      return Localize("IDS_MISSION_COMPLETE");
    case NodeStatus::InProgress:
      break;
    default:
      return Localize("IDS_TTE_COMPLETE_MISSION_FIRST", {_battle->Node().NodeIndex});
  }
  const bool canBegin = TourHelper::CountAvailable() > 0 || TourHelper::HasEnoughTimeRemaining();
  return canBegin ? "" : Localize("IDS_TTE_ENDING_SOON");
}

// Nobody pays for what he can't use any more.
void PopupTourBattleObjective::OnOpenTeamSelection() {
  if (TourHelper::CountAvailable() > 0)
    return TourManager::Instance().StartTeamSelect(_battle->Node().NodeIndex);
  if (!TourHelper::HasEnoughTimeRemaining()) return Toast("IDS_TTE_ENDING_SOON");
  if (TourHelper::GetOwnedCreatures().empty()) return Toast("IDS_TTE_NO_ELIGIBLES_CREATED");
  if (TourHelper::HasRevivableCreature())
    return TourManager::Instance().StartTeamSelect(_battle->Node().NodeIndex);
  TourManager::Instance().OfferMore();
}

}  // namespace Zal
