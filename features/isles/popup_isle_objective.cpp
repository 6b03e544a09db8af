#include "features/isles/popup_isle_objective.h"

#include "base/values/time.h"
#include "core/util/localize.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/campaign_events.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/isles/isle_initialize_strategy.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_tickets.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/timer.h"

namespace Zal {

using Engine::New;

namespace {

using Objectives = std::vector<Ptr<IOTSpecialObjectiveData>>;

// A line each.
std::string Describe(const Objectives& objectives) {
  std::string lines;
  for (const auto& objective : objectives)
    if (objective) lines += (lines.empty() ? "" : "\n") + objective->GetDynamicDescription();
  return lines;
}

int64_t CountDarts() {
  return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Dart));
}

std::string TextOf(int64_t milliseconds) {
  return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(milliseconds));
}

std::string ListOf(const std::vector<Ptr<IConstraint>>& constraints) {
  std::string list;
  for (const auto& constraint : constraints)
    if (constraint) list += (list.empty() ? "" : ", ") + constraint->GetConstraintTextLocalizedKey();
  return list;
}

}  // namespace

void PopupIsleObjective::Open(const std::string& node) {
  const auto parameters = New<Parameters>();
  parameters->addParam(NODE, node);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIsleObjective::Describe(Fields& fields) {
  fields("_opponentRow", _opponentRow);
  fields("_rules", _rules);
  fields("_tickets", _tickets);
  PopupMissionObjective::Describe(fields);
}

void PopupIsleObjective::ArrangeTemplate() {
  PopupMissionObjective::ArrangeTemplate();
  Sibling<PopupExtension>().Tag = PopupTag::IsleOfTrials;
  for (const auto& text : {_rules, _tickets}) text->Alignment = Engine::TextAlignment::Centre;
}

// The rules follow the goals, and the tickets what the player can win.
std::vector<Engine::SceneObject*> PopupIsleObjective::Sections() const {
  auto sections = PopupMissionObjective::Sections();
  sections.insert(sections.begin() + 2, &_rules->Owner());
  sections.insert(sections.end() - 1, &_tickets->Owner());
  return sections;
}

void PopupIsleObjective::OnEnabled() {
  PopupMissionObjective::OnEnabled();
  const auto refresh = [this](const auto&...) {
    if (!_node.empty()) UpdateVisual();
  };
  _listeners.Add(EventDelegate::IOTSaveRetrieved, refresh);
  _listeners.Add(EventDelegate::CurrenciesChanged, refresh);
  _listeners.Add(EventDelegate::DawnOfANewDay, refresh);
}

void PopupIsleObjective::SetPopupParameters(const Parameters& parameters) {
  _node = parameters.getParam<std::string>(NODE, "");
  const auto data = DataLink<IsleNodeData>(_node).GetNoWarning();
  _fight = data.As<FightIsleNodeData>();
  _hunt = data.As<DroneIsleNodeData>();
  const bool isThere = (_fight && _fight->BattleData.GetNoWarning()) || _hunt;
  if (!isThere || !IsleOfTrialManager::Instance().Current().IsThere()) return ClosePopup();
  UpdateVisual();
}

std::vector<Ptr<Creature>> PopupIsleObjective::GetOpponents() const {
  if (_fight)
    return IsleInitializeStrategy(IsleOfTrialManager::Instance().Current(), _node).GetOpponentTeam();
  const auto hunted = New<Creature>();
  hunted->CreatureDataId = _hunt->CreatureData.Guid;
  hunted->Initialize();
  return {hunted};
}

void PopupIsleObjective::UpdateVisual() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return;
  _status = isle.StatusOf(_node);
  const std::string rules = DescribeRules();
  _rules->Owner().SetActive(!rules.empty());
  _rules->SetText(rules);
  _tickets->Owner().SetActive(_status == NodeStatus::InProgress);
  const std::string darts = _hunt ? "<sprite=dart> " + std::to_string(CountDarts()) + "\n" : "";
  _tickets->SetText(darts + "<sprite=ticket> " + IsleTickets::Describe(isle));
  const bool isBeaten = _fight && _status == NodeStatus::Complete;
  _opponentRow->Show(GetOpponents(), isBeaten ? OpponentRow::State::Beaten : OpponentRow::State::Healthy);
  PopupMissionObjective::UpdateVisual();
}

std::string PopupIsleObjective::GetTitle() const {
  const auto tier = _hunt ? _hunt->GetFirstTier() : nullptr;
  if (tier && !tier->TitleLocId.empty()) return Localize(tier->TitleLocId);
  return Localize(_fight ? _fight->NodeTitleLoc : _hunt->NodeTitleLoc);
}

std::string PopupIsleObjective::GetWinCondition() const {
  if (_hunt) {
    const auto tier = _hunt->GetFirstTier();
    return tier ? Zal::Describe(tier->DroneRequirements) : "";
  }
  if (IsBoss()) return Localize("IDS_TTE_DEFEAT_THE_BOSS");
  const auto battle = _fight.As<BattleIsleNodeData>();
  const std::string more = battle ? Zal::Describe(battle->BattleRequirements) : "";
  return DescribeWinCount(_fight->BattleData.Get()->GetBattleWinCount()) + (more.empty() ? "" : "\n" + more);
}

std::string PopupIsleObjective::GetLoseCondition() const {
  return _hunt || IsBoss() ? "" : DescribeLoseCount(_fight->BattleData.Get()->GetBattleLoseCount());
}

PopupMissionObjective::RewardItems PopupIsleObjective::GetRewards() const {
  RewardItems items;
  for (const auto& reward : _fight ? _fight->GetRewards() : _hunt->GetRewards())
    if (reward && reward->RewardItem) items.push_back(reward->RewardItem);
  return items;
}

std::string PopupIsleObjective::DescribeRules() const {
  const auto tier = _hunt ? _hunt->GetFirstTier() : nullptr;
  if (tier && !tier->DescriptionLocId.empty()) return Localize(tier->DescriptionLocId);
  const auto battle = _fight ? _fight->BattleData.GetNoWarning() : nullptr;
  std::string lines;
  int32_t place = 0;
  for (const auto& slot : battle ? battle->GetPlayerSlots() : std::vector<Ptr<ITeamSelectSlotData>>()) {
    ++place;
    const std::string rules = slot ? ListOf(slot->GetConstraints()) : "",
                      advice = slot ? ListOf(slot->GetRecommendations()) : "";
    if (!rules.empty()) lines += "\n" + Localize("IDS_ISLE_SLOT_RULE", {place, rules});
    if (!advice.empty()) lines += "\n" + Localize("IDS_ISLE_SLOT_ADVICE", {place, advice});
  }
  return lines.empty() ? "" : "<size=32>" + lines.substr(1) + "</size>";
}

bool PopupIsleObjective::HasTicket() const {
  return IsleOfTrialManager::Instance().Current().CountTickets() > 0;
}

std::string PopupIsleObjective::GetObstacle() const {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (_status == NodeStatus::Complete) return Localize("IDS_MISSION_COMPLETE");
  if (_status != NodeStatus::InProgress) {
    const auto data = DataLink<IsleNodeData>(_node).GetNoWarning();
    const auto before = data ? isle.WhatKeepsClosed(*data) : nullptr;
    return before ? Localize("IDS_ISLE_NODE_CLOSED_BY", {Localize(before->NodeTitleLoc)})
                  : Localize("IDS_ISLE_NODE_CLOSED");
  }
  if (HasTicket() || IsleTickets::CanBuy(isle)) return "";
  std::string text = Localize("IDS_ISLE_NO_TICKETS", {TextOf(IsleTickets::TimeToFreeOnes())});
  if (isle.CountPurchasesLeft() > 0)
    text += "\n" + Localize("IDS_ISLE_TICKETS_LATER", {TextOf(isle.TimeToNextPurchase())});
  return text;
}

std::string PopupIsleObjective::GetActionLabel() const {
  if (!HasTicket()) return Localize("IDS_ISLE_BUY_TICKET");
  return _hunt ? Localize("IDS_ISLE_HUNT") : PopupMissionObjective::GetActionLabel();
}

void PopupIsleObjective::OnOpenTeamSelection() {
  IsleOfTrialManager& manager = IsleOfTrialManager::Instance();
  if (!HasTicket()) return IsleTickets::OfferMore(manager.Current());
  _hunt ? manager.StartHunt(_node) : manager.StartTeamSelect(_node);
}

}  // namespace Zal
