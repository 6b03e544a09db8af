#include "features/isles/popup_isle_objective.h"

#include <algorithm>

#include "base/values/text.h"
#include "base/values/time.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/isle_config.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/campaign_events.h"
#include "events/player_events.h"
#include "events/start_up_events.h"
#include "features/isles/isle_initialize_strategy.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/isle_tickets.h"
#include "session/player/resource_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::New;

namespace {

using Slots = std::vector<Ptr<ITeamSelectSlotData>>;
using Constraints = std::vector<Ptr<IConstraint>>;

std::string TextOf(int64_t milliseconds) {
  return Timer::GetFormattedString(Orvex::TimeSpan::FromMilliseconds(milliseconds));
}

// As it stands on the map.
std::string NameOf(const IsleNodeData& node) {
  return (node.Id.empty() ? "" : node.Id + ". ") + Localize(node.NodeTitleLoc);
}

// Each once, with the places for which it holds, unless these are all.
std::vector<IsleSign::Meaning> Gather(const Slots& slots, Constraints (ITeamSelectSlotData::*of)() const) {
  std::vector<IsleSign::Meaning> all;
  std::vector<std::vector<std::string>> places;
  for (size_t slot = 0; slot < slots.size(); slot++) {
    for (const auto& constraint : slots[slot] ? (*slots[slot].*of)() : Constraints()) {
      const IsleSign::Meaning meaning = IsleSign::Of(constraint);
      const auto known = std::ranges::find(all, meaning.Text, &IsleSign::Meaning::Text);
      const auto place = known - all.begin();
      if (known == all.end()) all.push_back(meaning), places.emplace_back();
      places[size_t(place)].push_back(std::to_string(slot + 1));
    }
  }
  for (size_t i = 0; i < all.size(); i++)
    if (places[i].size() < slots.size())
      all[i].Text = Localize("IDS_ISLE_SLOT_RULE", {Orvex::Join(places[i], ", "), all[i].Text});
  return all;
}

void ShowSigns(Text& title, Rows<IsleSign>& rows, Engine::SceneObject& row,
               const std::vector<IsleSign::Meaning>& all) {
  title.Owner().SetActive(!all.empty());
  row.SetActive(!all.empty());
  rows.Show(all, [](IsleSign& sign, const IsleSign::Meaning& meaning) { sign.Show(meaning); });
}

void Arrange(Engine::LinearLayoutGroup& signs) {
  signs.Spacing = 12;
  signs.ChildAlignment = Engine::TextAlignment::Centre;
  signs.ControlsChildWidth = signs.ControlsChildHeight = true;
}

}  // namespace

void PopupIsleObjective::Open(const std::string& node) {
  const auto parameters = New<Parameters>();
  parameters->addParam(NODE, node);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupIsleObjective::Describe(Fields& fields) {
  fields("_bossPicture", _bossPicture);
  fields("_prey", _prey);
  fields("_opponentRow", _opponentRow);
  fields("_goals", _goals);
  fields("_hunting", _hunting);
  fields("_rulesHeading", _rulesTitle);
  fields("_rules", _rules);
  fields("_adviceHeading", _adviceTitle);
  fields("_advice", _advice);
  fields("_tickets", _tickets);
  fields("_timerText", _timerText);
  PopupMissionObjective::Describe(fields);
}

void PopupIsleObjective::ArrangeTemplate() {
  PopupMissionObjective::ArrangeTemplate();
  Sibling<PopupExtension>().Tag = PopupTag::IsleOfTrials;
  const auto size = [](const Engine::Component& part, float height) {
    part.Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, height});
  };
  size(*_bossPicture, 220);
  size(*_prey, 380);
  Arrange(_goals->Add<Engine::VerticalLayoutGroup>());
  Arrange(_rules->Add<Engine::HorizontalLayoutGroup>());
  Arrange(_advice->Add<Engine::HorizontalLayoutGroup>());
  for (const auto& text : {_hunting, _rulesTitle, _adviceTitle, _tickets, _timerText->Text})
    text->Alignment = Engine::TextAlignment::Centre;
}

// The rules follow the goals, and the tickets what the player can win.
std::vector<Engine::SceneObject*> PopupIsleObjective::Sections() const {
  auto sections = PopupMissionObjective::Sections();
  sections.insert(sections.begin() + 2, {_goals.Get(), &_hunting->Owner(), &_rulesTitle->Owner(),
                                         _rules.Get(), &_adviceTitle->Owner(), _advice.Get()});
  sections.insert(sections.end() - 1, {&_tickets->Owner(), &_timerText->Owner()});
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
  _node = parameters.getParam(NODE);
  const auto data = DataLink<IsleNodeData>(_node).GetNoWarning();
  _fight = data.As<FightIsleNodeData>();
  _hunt = data.As<DroneIsleNodeData>();
  const bool isThere = (_fight && _fight->BattleData.GetNoWarning()) || _hunt;
  if (!isThere || !IsleOfTrialManager::Instance().Current().IsThere()) return ClosePopup();
  UpdateVisual();
  Start(CountDown());
}

// Until he can buy a ticket again.
Engine::Routine PopupIsleObjective::CountDown() {
  while (true) {
    co_await Engine::Seconds(1);
    const Isle isle = IsleOfTrialManager::Instance().Current();
    if (!isle.IsThere()) continue;
    ShowTickets(isle);
    ShowAction();
  }
}

// The hunted one is seen as it lives.
void PopupIsleObjective::ShowOpponents() {
  const auto boss = _fight.As<BossIsleNodeData>();
  const auto land = boss ? boss->BossMilestoneImageBg.GetNoWarning() : std::nullopt;
  _bossPicture->Owner().SetActive(land.has_value());
  if (land) _bossPicture->LoadImageFromBundle(*land);
  _prey->Owner().SetActive(bool(_hunt));
  _opponentRow->Owner().SetActive(bool(_fight));
  if (_hunt) return _prey->Show(_hunt->CreatureData.Get()->GetCreatureSkinAsset(CreatureType::Lab));
  const auto team = IsleInitializeStrategy(IsleOfTrialManager::Instance().Current(), _node).GetOpponentTeam();
  const bool isBeaten = _status == NodeStatus::Complete;
  _opponentRow->Show(team, isBeaten ? OpponentRow::State::Beaten : OpponentRow::State::Healthy);
}

void PopupIsleObjective::ShowGoals() {
  const auto tier = _hunt ? _hunt->GetFirstTier() : nullptr;
  const auto battle = _fight.As<BattleIsleNodeData>();
  auto goals = tier     ? tier->DroneRequirements
               : battle ? battle->BattleRequirements
                        : std::vector<Ptr<IOTSpecialObjectiveData>>();
  std::erase(goals, nullptr);
  _goals->SetActive(!goals.empty());
  _goalSigns.Show(goals, [](IsleSign& sign, const auto& goal) { sign.ShowLine(IsleSign::Of(goal)); });
}

void PopupIsleObjective::ShowRules() {
  const auto battle = _fight ? _fight->BattleData.GetNoWarning() : nullptr;
  const Slots slots = battle ? battle->GetPlayerSlots() : Slots();
  _rulesTitle->SetText(Localize("IDS_ISLE_RULES"));
  _adviceTitle->SetText(Localize("IDS_ISLE_ADVICE"));
  ShowSigns(*_rulesTitle, _ruleSigns, *_rules, Gather(slots, &ITeamSelectSlotData::GetConstraints));
  ShowSigns(*_adviceTitle, _adviceSigns, *_advice, Gather(slots, &ITeamSelectSlotData::GetRecommendations));
}

void PopupIsleObjective::UpdateVisual() {
  const Isle isle = IsleOfTrialManager::Instance().Current();
  if (!isle.IsThere()) return;
  const NodeStatus former = std::exchange(_status, isle.StatusOf(_node));
  if (former != _status) ShowOpponents();
  ShowGoals();
  ShowRules();
  const std::string hunting = DescribeHunt();
  _hunting->Owner().SetActive(!hunting.empty());
  _hunting->SetText(hunting);
  ShowTickets(isle);
  PopupMissionObjective::UpdateVisual();
}

// Who can't get any now reads in the button's place when there are free ones.
void PopupIsleObjective::ShowTickets(const Isle& isle) {
  _tickets->Owner().SetActive(_status == NodeStatus::InProgress);
  const std::string darts =
      _hunt ? "<sprite=dart> " + std::to_string(ResourceManager::Instance().CountDarts()) + "\n" : "";
  _tickets->SetText(darts + "<sprite=ticket> " + IsleTickets::Describe(isle));
  if (GetObstacle().empty()) {
    IsleTickets::CountDownToFreeOnes(*_timerText, isle);
  } else {
    _timerText->Owner().SetActive(false);
  }
}

std::string PopupIsleObjective::GetTitle() const {
  const auto tier = _hunt ? _hunt->GetFirstTier() : nullptr;
  if (tier && !tier->TitleLocId.empty()) return Localize(tier->TitleLocId);
  return Localize(_fight ? _fight->NodeTitleLoc : _hunt->NodeTitleLoc);
}

std::string PopupIsleObjective::GetWinCondition() const {
  if (_hunt) return "";
  if (IsBoss()) return Localize("IDS_TTE_DEFEAT_THE_BOSS");
  return DescribeWinCount(_fight->BattleData.Get()->GetBattleWinCount());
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

std::string PopupIsleObjective::DescribeHunt() const {
  const auto tier = _hunt ? _hunt->GetFirstTier() : nullptr;
  if (!tier) return "";
  const auto config = GetConfiguration<IsleConfig>();
  std::string text = tier->DescriptionLocId.empty() ? "" : Localize(tier->DescriptionLocId);
  if (config && config->MaxDroneHitsPerSession > 0)
    text += (text.empty() ? "" : " ") + Localize("IDS_ISLE_HUNT_HITS", {config->MaxDroneHitsPerSession});
  return text;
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
    return before ? Localize("IDS_ISLE_NODE_CLOSED_BY", {NameOf(*before)}) : Localize("IDS_ISLE_NODE_CLOSED");
  }
  if (HasTicket() || IsleTickets::CanBuy(isle)) return "";
  std::string text = IsleTickets::TellWhenFreeOnesCome(isle);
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
  if (_hunt) {
    manager.StartHunt(_node);
  } else {
    manager.StartTeamSelect(_node);
  }
}

}  // namespace Zal
