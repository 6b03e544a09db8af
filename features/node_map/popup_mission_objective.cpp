#include "features/node_map/popup_mission_objective.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/match_events.h"
#include "features/rewards/lists/reward_cell.h"

namespace Zal {

namespace {

constexpr float COLLECTED_ALPHA = 0.45f;

void ShowText(Text& text, const std::string& words) {
  text.Owner().SetActive(!words.empty());
  text.SetText(words);
}

}  // namespace

void PopupMissionObjective::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_winCondition", _winCondition);
  fields("_loseCondition", _loseCondition);
  fields("_rewardText", _rewardTitle);
  fields("_rewards", _rewards);
  fields("_obstacleText", _obstacle);
  fields("_startButton", _actionButton);
  fields("_closeButton", _closeButton);
}

std::vector<Engine::SceneObject*> PopupMissionObjective::Sections() const {
  return {&_winCondition->Owner(), &_loseCondition->Owner(), &_rewardTitle->Owner(), _rewards.Get(),
          &_obstacle->Owner()};
}

void PopupMissionObjective::ArrangeTemplate() {
  _rewards->Add<Engine::CanvasGroup>();
  _rewards->Add<Engine::LayoutElement>();
  auto& row = _rewards->Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = 40;
  row.ChildAlignment = Engine::TextAlignment::Centre;
  for (const auto& text : {_winCondition, _loseCondition, _rewardTitle, _obstacle})
    text->Alignment = Engine::TextAlignment::Centre;
  Engine::SceneObject& sections = Owner().AddChild("Sections");
  sections.Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
  auto& column = sections.Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 18;
  column.ChildAlignment = Engine::TextAlignment::Top;
  column.ControlsChildWidth = column.ExpandsChildWidth = column.ControlsChildHeight = true;
  for (Engine::SceneObject* const section : Sections())
    section->SetParent(&sections, Engine::KeepPlace::Local);
}

void PopupMissionObjective::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_actionButton->Clicked, [this] { OnOpenTeamSelection(); });
  _listeners.Add(EventDelegate::PrepareBattleLoadingEvent, [this] { ClosePopup(); });
  SetBackAction([this] { ClosePopup(); });
}

void PopupMissionObjective::UpdateVisual() {
  ShowText(*_title, GetTitle());
  const std::string win = GetWinCondition(), lose = GetLoseCondition();
  ShowText(*_winCondition, win.empty() ? "" : "<sprite=attack> " + win);
  ShowText(*_loseCondition, lose.empty() ? "" : "<sprite=heart> " + lose);
  ShowRewards();
  ShowAction();
}

void PopupMissionObjective::ShowAction() {
  const std::string obstacle = GetObstacle();
  ShowText(*_obstacle, obstacle);
  _actionButton->Owner().SetActive(obstacle.empty());
  SetLabel(*_actionButton, GetActionLabel());
}

void PopupMissionObjective::ShowRewards() {
  for (Engine::SceneObject* const cell : _rewards->Children()) GetWorld().DestroyNow(*cell);
  const bool isCollected = AreRewardsCollected();
  const RewardCells cells =
      AddRewardCells(*_rewards, GetRewards(), {.HasPreview = !isCollected, .IsPast = isCollected});
  constexpr float HEIGHT = 336;
  FitRewardRow(*_rewards, cells.size(), {WIDTH, HEIGHT});
  _rewards->Get<Engine::LayoutElement>()->PreferredHeight =
      Engine::RectOf(*_rewards).Height() * _rewards->LocalScale.Y;
  _rewards->SetActive(!cells.empty());
  _rewards->Get<Engine::CanvasGroup>()->Alpha = isCollected ? COLLECTED_ALPHA : 1;
  ShowText(*_rewardTitle,
           cells.empty() ? "" : Localize(isCollected ? "IDS_REWARD_COLLECTED" : "IDS_REWARDS_LOWCASE"));
}

std::string PopupMissionObjective::GetActionLabel() const { return Localize("IDS_BATTLE"); }

std::string PopupMissionObjective::DescribeWinCount(int32_t count) {
  return count > 1 ? Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_PLURAL", {count})
                   : Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_SINGULAR");
}

std::string PopupMissionObjective::DescribeLoseCount(int32_t count) {
  return count > 1 ? Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DONT_LOSE_PLURAL", {count})
                   : Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DONT_LOSE_SINGULAR");
}

}  // namespace Zal
