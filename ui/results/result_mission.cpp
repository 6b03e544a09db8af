#include "ui/results/result_mission.h"

#include <map>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/records/map/campaign_data.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr const char *MET = "✓ ", *UNMET = "✗ ";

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

// What is new comes first, then what is still to be done.
enum class Goal { New, Open, Former };

}  // namespace

void ResultMission::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_starIcon", _starIcon);
  fields("_name", _name);
  fields("_goals", _goals);
}

void ResultMission::ArrangeTemplate() {
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  PutPart(_starIcon->Owner(), {-410, 110}, {80, 80});
  PlaceLabel(*_name, {40, 110}, {800, 80}, 46);
  PlaceLabel(*_goals, {0, -40}, {SIZE.X - 60, 220}, 38);
  GatherInPlace(*this, SIZE);
}

void ResultMission::Show(const BattleResult& result) {
  _mission = DataLink<CampaignMissionData>(result.MissionId).GetNoWarning();
  SetShown(*this, bool(_mission));
  if (!_mission) return;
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
  _goals->SetText(isWon ? DescribeGoals(now->GetCampaignMissionProgression(result.MissionId))
                        : WinConditionOf(*_mission) + "\n" + ChooseTip(campaign.Get()));
}

std::string ResultMission::DescribeGoals(const CampaignMissionProgression* progression) const {
  std::vector<std::string> lines{HELP_TAG + (MET + WinConditionOf(*_mission)) + "</color>"};
  std::map<Goal, std::vector<std::string>> goals;
  int32_t place = 0;
  for (const auto& objective : _mission->SpecialObjectives) {
    const bool isMet = progression && progression->IsSpecialObjectiveComplete(place);
    const bool isNew = progression && progression->IsSpecialObjectiveNew(place);
    const std::string text = (isMet ? MET : UNMET) + objective->GetDynamicDescription();
    const Goal goal = isNew ? Goal::New : isMet ? Goal::Former : Goal::Open;
    goals[goal].push_back(isNew ? HELP_TAG + text + "</color>" : text);
    ++place;
  }
  for (const auto& [_, some] : goals) lines.insert(lines.end(), some.begin(), some.end());
  return Orvex::Join(lines, "\n");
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
