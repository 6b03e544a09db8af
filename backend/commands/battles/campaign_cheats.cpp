// Developers win missions, and reach their special objectives, without fighting for them. Nothing is paid.
#include <numeric>

#include "backend/battle/matches.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/campaign.h"
#include "commands/campaign/campaign_developer_messages.h"
#include "data/records/map/campaign_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Each handler here takes its campaign from this function, so the developer check runs before
// anything is read or changed. A handler that asked the player for Campaign by itself would skip
// the check.
Campaign& CampaignOf(const Session& session) {
  RequireDeveloper(session);
  return session.Player->Get<Campaign>();
}

void SetMissions(Session& session, const SetCampaignProgression_Request& request,
                 SetCampaignProgression_Response& answer) {
  Campaign& campaign = CampaignOf(session);
  // Worked out once, before the loop, so that adding and forgetting judge each mission of the list
  // by the same set.
  const OwnMissions own = MissionsOfTutorial(*session.Player);
  for (const std::string& mission : request.CampaignMissionGuidList) {
    // The id is looked up before its own progress is touched, so an unknown mission gets no entry
    // in the campaign.
    if (!DataLink<CampaignMissionData>(mission).GetNoWarning()) throw Refused(CommandResults::INPUT_INVALID);
    if (request.IsAddCampaignMissionGuidList) {
      // The flag is stored in the negative: false means that the mission is done. It is set before
      // the chapter is looked at.
      campaign.MakeMissionProgression(mission).BaseMissionNotDone = false;
      campaign.ClearChapterOf(mission, own);
    } else {
      campaign.Forget(mission, own);
    }
  }
  answer.Progression = New<CampaignProgression>(campaign);
}

// Those that are named, or all of the mission's.
std::vector<int32_t> ObjectivesOf(const std::string& mission, const std::vector<int64_t>& named) {
  const auto count =
      static_cast<int32_t>(DataLink<CampaignMissionData>(mission).GetOrDefault()->SpecialObjectives.size());
  std::vector<int32_t> all(static_cast<size_t>(count));
  std::iota(all.begin(), all.end(), 0);
  // The mission's real indices are filtered by the named ones, not the other way round, so numbers
  // out of range and duplicates drop out. With three objectives, named {2, 2, 7} gives {2}, and an
  // empty list leaves {0, 1, 2}.
  if (!named.empty()) std::erase_if(all, [&named](int32_t index) { return !Engine::Contains(named, index); });
  return all;
}

void ResetObjectives(Session& session, const ResetCampaignMissionSpecialObjectives_Request& request,
                     ResetCampaignMissionSpecialObjectives_Response& answer) {
  Campaign& campaign = CampaignOf(session);
  for (const std::string& mission : request.CampaignMissionIds) {
    const auto reset = ObjectivesOf(mission, request.SpecialObjectivesIndices);
    // Asking first means that a mission without progress is passed over and gets no entry merely
    // by being reset.
    if (campaign.GetCampaignMissionProgression(mission))
      std::erase_if(campaign.MakeMissionProgression(mission).CompletedSpecialObjectives,
                    [&reset](int32_t index) { return Engine::Contains(reset, index); });
  }
  answer.Progression = New<CampaignProgression>(campaign);
}

// Appends the indices that are still missing, so repeating a request adds no duplicates. With
// objective 0 complete out of three and none named, 1 and 2 are added. BaseMissionNotDone isn't
// touched: objectives can be complete while the mission itself stays open.
void Complete(Campaign& campaign, const std::string& mission, const std::vector<int64_t>& named) {
  for (const int32_t index : ObjectivesOf(mission, named)) {
    auto& progress = campaign.MakeMissionProgression(mission);
    if (!progress.IsSpecialObjectiveComplete(index)) progress.CompletedSpecialObjectives.push_back(index);
  }
}

void CompleteObjectives(Session& session, const SetCompleteMissionSpecialObjectives_Request& request,
                        SetCompleteMissionSpecialObjectives_Response& answer) {
  Campaign& campaign = CampaignOf(session);
  for (const std::string& mission : request.CampaignMissionIds)
    Complete(campaign, mission, request.SpecialObjectivesIndices);
  answer.Progression = New<CampaignProgression>(campaign);
}

void CompleteInBattle(Session& session, const CheatCompleteCampaignSpecialObjectives_Request& request,
                      CheatCompleteCampaignSpecialObjectives_Response&) {
  Campaign& campaign = CampaignOf(session);
  const auto match = MatchesOf(*session.World).Find(request.LoopUUID);
  // The match has to be tested first, as the other two conditions read from it. The mission must
  // be the one being fought, so a battle can't be used to complete the objectives of another.
  const bool isHis = match && match->HasPlayer(session.Player->Id) &&
                     match->Setup.Subject->CampaignMissionId == request.CampaignMissionId;
  if (!isHis) throw Refused(CommandResults::INVALID_MATCH);
  // The objectives go into the player's campaign and not into the match, which runs on as before.
  Complete(campaign, request.CampaignMissionId, request.SpecialObjectivesIndices);
}

}  // namespace

const Area CAMPAIGN_CHEATS([](CommandTable& commands) {
  commands.Add<SetCampaignProgression_Request>(&SetMissions);
  commands.Add<ResetCampaignMissionSpecialObjectives_Request>(&ResetObjectives);
  commands.Add<SetCompleteMissionSpecialObjectives_Request>(&CompleteObjectives);
  commands.Add<CheatCompleteCampaignSpecialObjectives_Request>(&CompleteInBattle);
});

}  // namespace Backend
