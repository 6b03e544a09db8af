#include "ui/results/result_mission.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/records/map/campaign_data.h"
#include "engine/scene/world.h"
#include "events/battle_result_events.h"
#include "session/player/player_save.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float ROOM_FOR_OBJECTIVES = 172;

std::string WinConditionOf(const CampaignMissionData& mission) {
  const int32_t count = mission.GetCampaignMissionWinCount();
  return count > 1 ? Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_PLURAL", {count})
                   : Localize("IDS_CAMPAIGN_MISSION_WIN_CONDITION_DEFEAT_SINGULAR");
}

// On which the player is; nobody has chosen that of the first mission.
std::string DifficultyIn(const CampaignData& campaign, const std::string& mission) {
  const bool isFirst = campaign.GetMissionIndex(mission) == 0 &&
                       campaign.GetChapterDataLink(mission).Guid == campaign.FirstChapter.Guid;
  return isFirst ? ""
                 : "  <size=70%><color=#F8D048>" +
                       campaign.GetDifficultyLocalizedName(campaign.GetMissionDifficulty(mission), false) +
                       "</color></size>";
}

}  // namespace

void ResultMission::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_starIcon", _starIcon);
  fields("_name", _name);
  fields("_goals", _goals);
  fields("_objectives", _objectives);
}

void ResultMission::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  PutPart(_starIcon->Owner(), {-410, 110}, {80, 80});
  PlaceLabel(*_name, {40, 110}, {800, 80}, 46);
  PlaceLabel(*_goals, {0, -40}, {SIZE.X - 60, 220}, 38);
  PutPart(*_objectives, {0, -72}, {ResultObjective::SIZE.X, ROOM_FOR_OBJECTIVES});
  GatherInPlace(*this, SIZE);
}

void ResultMission::Show(const BattleResult& result) {
  _mission = DataLink<CampaignMissionData>(result.MissionId).GetNoWarning();
  SetShown(*this, bool(_mission));
  if (!_mission) return;
  EventDelegate::FireResultLayoutInitialized(result.IsRecap, result.Outcome, _mission);
  EventDelegate::FireShowCampaignResult(result.Rewards);
  const auto& former = PlayerSave::Instance().Get<CampaignProgression>();
  _wasClearedBefore = !result.IsRecap && former.IsClearedOrCompletedState(result.MissionId);
  const Ptr<CampaignProgression> now = result.Campaign ? result.Campaign : New<CampaignProgression>(former);
  const bool isWon = result.Outcome == BattleOutcome::Victory;
  const bool isCompleted = isWon && now->IsCompletedState(result.MissionId);
  const auto campaign = DataLink<CampaignData>(now->CampaignDataGuid).GetNoWarning();
  SetShown(*_starIcon, isCompleted);
  RectOf(*_name).SetAnchoredX(isCompleted ? 40.0f : 0);  // beside the star
  _name->SetText(Localize(isCompleted ? "IDS_RESULT_MISSION_COMPLETED"
                          : isWon     ? "IDS_RESULT_MISSION_CLEARED"
                                      : "IDS_RESULT_MISSION_FAILED",
                          {Localize(_mission->MissionTitle)}) +
                 (isWon && campaign ? DifficultyIn(*campaign, result.MissionId) : ""));
  _goals->SetText(isWon ? HELP_TAG + ("✓ " + WinConditionOf(*_mission)) + "</color>"
                        : WinConditionOf(*_mission) + "\n" + ChooseTip(campaign.Get()));
  if (isWon) ShowObjectives(now->GetCampaignMissionProgression(result.MissionId));
  EventDelegate::FireCampaignResultShown();
}

void ResultMission::ShowObjectives(const CampaignMissionProgression* progression) {
  using State = ResultObjective::State;
  std::vector<std::pair<State, Ptr<CampaignSpecialObjectiveData>>> objectives;
  int32_t place = 0;
  for (const auto& objective : _mission->SpecialObjectives) {
    const bool isNew = progression && progression->IsSpecialObjectiveNew(place);
    const bool isMet = progression && progression->IsSpecialObjectiveComplete(place);
    objectives.emplace_back(isNew ? State::New : isMet ? State::Former : State::Open, objective);
    ++place;
  }
  std::ranges::stable_sort(objectives, {}, [](const auto& objective) { return objective.first; });
  const auto count = static_cast<float>(objectives.size());
  if (count > 0) PutPart(_goals->Owner(), {0, 42}, {SIZE.X - 60, 56});  // one line above them
  const float scale = std::min(1.0f, ROOM_FOR_OBJECTIVES / (std::max(count, 1.0f) * ResultObjective::SIZE.Y));
  _objectives->LocalScale = {scale, scale, 1};
  float height = (count - 1) / 2 * ResultObjective::SIZE.Y;
  _objectiveRows.Show(objectives, [&height](ResultObjective& row, const auto& objective) {
    row.Show(*objective.second, objective.first);
    PutPart(row.Owner(), {0, height}, ResultObjective::SIZE);
    height -= ResultObjective::SIZE.Y;
  });
}

// Either its own or the one about recommended creatures, where there are some.
std::string ResultMission::ChooseTip(const CampaignData* campaign) const {
  const auto battle = _mission->BattleData.GetNoWarning();
  const bool hasAdvice = battle && battle->HasRecommendations() && campaign;
  const bool isOwnTip = !_mission->FailureTip.empty() && (!hasAdvice || GetWorld().Random.Range(0, 2) == 0);
  if (isOwnTip) return Localize(_mission->FailureTip);
  if (!campaign) return "";
  return Localize(hasAdvice ? campaign->RecommendationsTip : campaign->DefaultTip);
}

std::vector<Ptr<IRewardItem>> ResultMission::FormerRewards() const {
  std::vector<Ptr<IRewardItem>> rewards;
  if (!_mission || !_wasClearedBefore) return rewards;
  for (const auto& reward : _mission->RewardList)
    if (reward->RewardItem) rewards.push_back(reward->RewardItem);
  return rewards;
}

}  // namespace Zal
