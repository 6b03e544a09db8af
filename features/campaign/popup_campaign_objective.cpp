#include "features/campaign/popup_campaign_objective.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/campaign_events.h"
#include "features/campaign/campaign_manager.h"
#include "features/node_map/state_mark.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using State = CampaignEntityState;

namespace {

constexpr int MOST_DIFFICULTIES = 3;

std::string SymbolOf(State state) {
  return (state == State::Locked ? "<sprite=lock>" : MarkOf(state)) + std::string(" ");
}

}  // namespace

void PopupCampaignObjective::OpenPopup(const std::string& missionGuid) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(MISSION_GUID, missionGuid);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCampaignObjective::Describe(Fields& fields) {
  fields("_missionPicture", _missionPicture);
  fields("_difficulties", _difficulties);
  fields("_difficultyTabs", _difficultyTabs, Engine::Count{MOST_DIFFICULTIES});
  fields("_objectivesText", _objectivesText);
  fields("_objectives", _objectives);
  PopupMissionObjective::Describe(fields);
}

std::vector<Engine::SceneObject*> PopupCampaignObjective::Sections() const {
  std::vector<Engine::SceneObject*> sections = PopupMissionObjective::Sections();
  sections.insert(sections.begin(), {&_missionPicture->Owner(), &_difficulties->Owner()});
  sections.insert(sections.end() - 1, {&_objectivesText->Owner(), _objectives.Get()});
  return sections;
}

void PopupCampaignObjective::ArrangeTemplate() {
  PopupMissionObjective::ArrangeTemplate();
  _missionPicture->Owner().Add<Engine::LayoutElement>().PreferredHeight = 170;
  _missionPicture->Owner().Get<Engine::Image>()->PreservesAspect = true;
  constexpr float GAP = 16, TAB_WIDTH = (WIDTH - GAP * (MOST_DIFFICULTIES - 1)) / MOST_DIFFICULTIES;
  auto& row = _difficulties->Owner().Add<Engine::HorizontalLayoutGroup>();
  row.Spacing = GAP;
  row.ChildAlignment = Engine::TextAlignment::Centre;
  row.ControlsChildWidth = row.ControlsChildHeight = true;
  for (const auto& tab : _difficultyTabs) {
    tab->Group = _difficulties;
    tab->Owner().SetParent(&_difficulties->Owner(), Engine::KeepPlace::Local);
    tab->Owner().Add<Engine::LayoutElement>().Prefer({TAB_WIDTH, 84});
  }
  auto& column = _objectives->Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 12;
  column.ChildAlignment = Engine::TextAlignment::Top;
  column.ControlsChildWidth = column.ControlsChildHeight = true;
  _objectivesText->Alignment = Engine::TextAlignment::Centre;
}

void PopupCampaignObjective::SetPopupParameters(const Parameters& parameters) {
  const auto mission = parameters.getParam(MISSION_GUID);
  _missions = CampaignManager::VersionsOf(mission);
  if (_missions.empty()) return ClosePopup();
  const CampaignStates states = CampaignManager::States();
  _missionDifficultyIndex = static_cast<size_t>(states.GetHighestAccessibleDifficultyIndex(_missions));
  for (size_t i = 0; i < _difficultyTabs.size(); i++) {
    _listeners.Add(_difficultyTabs[i]->Changed, [this, i](bool isOn) {
      if (isOn) OnDifficultySelected(i);
    });
  }
  UpdateVisual();
}

// A closed one says what opens it, and the old tab is lit again.
void PopupCampaignObjective::OnDifficultySelected(size_t index) {
  const CampaignStates states = CampaignManager::States();
  if (states.IsOpen(_missions[index].Guid)) {
    _missionDifficultyIndex = index;
    EventDelegate::FireCampaignMissionDifficultySelected(static_cast<int32_t>(index));
    return UpdateVisual();
  }
  const CampaignData& campaign = states.Campaign();
  const auto difficulty = campaign.GetMissionDifficulty(_missions[index].Guid);
  const auto easier = static_cast<CampaignData::Difficulty>(static_cast<int32_t>(difficulty) - 1);
  if (difficulty != CampaignData::Difficulty::Friendly)
    ToasterNotificationCenter::Instance().PostLocalizedText(
        Localize("IDS_TOOLTIP_LOCKED_DIFFICULTY", {campaign.GetDifficultyLocalizedName(easier, true),
                                                   campaign.GetDifficultyLocalizedName(difficulty, true)}));
  ShowDifficulties();
}

// --- What is shown

void PopupCampaignObjective::UpdateVisual() {
  ShowPicture();
  ShowDifficulties();
  ShowSpecialObjectives();
  PopupMissionObjective::UpdateVisual();
}

void PopupCampaignObjective::ShowPicture() {
  const auto picture = Mission()->MissionObjectiveIcon.GetNoWarning();
  _missionPicture->Owner().SetActive(picture.has_value());
  if (picture) _missionPicture->LoadImageFromBundle(*picture);
}

void PopupCampaignObjective::ShowDifficulties() {
  const CampaignStates states = CampaignManager::States();
  // Who is still learning has nothing to choose from.
  const bool canChoose = !Mission()->IsTutorial && RunningGame::Current().IsTutorialComplete();
  _difficulties->Owner().SetActive(_missions.size() > 1 && canChoose);
  for (size_t i = 0; i < _difficultyTabs.size(); i++) {
    Engine::Toggle& tab = *_difficultyTabs[i];
    tab.Owner().SetActive(i < _missions.size());
    if (i >= _missions.size()) continue;
    const std::string& guid = _missions[i].Guid;
    const auto difficulty = states.Campaign().GetMissionDifficulty(guid);
    SetLabel(tab, SymbolOf(states.GetMissionState(guid)) +
                      states.Campaign().GetDifficultyLocalizedName(difficulty, false));
    tab.SetIsOnSilently(i == _missionDifficultyIndex);
  }
}

// Those that are left to reach come first.
void PopupCampaignObjective::ShowSpecialObjectives() {
  struct Objective {
    Ptr<CampaignSpecialObjectiveData> Data;
    bool IsCompleted;
  };
  std::vector<Objective> objectives;
  const auto mission = Mission();
  const auto* const progress =
      PlayerSave::Instance().Get<CampaignProgression>().GetCampaignMissionProgression(Guid());
  for (const auto& data : mission->SpecialObjectives)
    objectives.push_back(
        {data, progress && progress->IsSpecialObjectiveComplete(static_cast<int32_t>(objectives.size()))});
  const auto completed = std::ranges::count(objectives, true, &Objective::IsCompleted);
  std::ranges::stable_sort(objectives, {}, &Objective::IsCompleted);
  _objectivesText->Owner().SetActive(!objectives.empty());
  _objectives->SetActive(!objectives.empty());
  _objectivesText->SetText(Localize("IDS_SPECIAL_OBJECTIVES_REACHED", {completed, objectives.size()}));
  _objectiveRows.Show(objectives, [](SpecialObjectiveRow& row, const Objective& objective) {
    row.Show(*objective.Data, objective.IsCompleted);
  });
}

std::string PopupCampaignObjective::GetTitle() const {
  const int32_t number = CampaignManager::States().Campaign().GetMissionIndex(Guid()) + 1;
  return Localize("IDS_CAMPAIGN_CHAPTER_WITH_NUMBER_TITLE", {number, Localize(Mission()->MissionTitle)});
}
std::string PopupCampaignObjective::GetWinCondition() const {
  return DescribeWinCount(Mission()->GetCampaignMissionWinCount());
}
std::string PopupCampaignObjective::GetLoseCondition() const {
  return DescribeLoseCount(Mission()->GetCampaignMissionLoseCount());
}

PopupMissionObjective::RewardItems PopupCampaignObjective::GetRewards() const {
  RewardItems rewards;
  for (const auto& reward : Mission()->RewardList) {
    if (reward && reward->RewardItem) rewards.push_back(reward->RewardItem);
  }
  return rewards;
}
bool PopupCampaignObjective::AreRewardsCollected() const {
  return PlayerSave::Instance().Get<CampaignProgression>().IsClearedOrCompletedState(Guid());
}

// What the tutorial has explained once isn't explained again.
std::string PopupCampaignObjective::GetObstacle() const {
  const State state = CampaignManager::States().GetMissionState(Guid());
  if (state == State::Locked) return Localize("IDS_MISSION_LOCKED");
  return state == State::Completed && Mission()->IsTutorial ? Localize("IDS_COMPLETED") : "";
}

// A new player has nobody to choose from.
void PopupCampaignObjective::OnOpenTeamSelection() {
  if (RunningGame::Current().IsTutorialComplete()) {
    StartCampaignMission(Guid());
  } else {
    FightCampaignMission(Guid());
  }
}

}  // namespace Zal
