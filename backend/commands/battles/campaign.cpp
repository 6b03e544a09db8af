// How far each player has come in the campaign.
#include "backend/player/campaign.h"

#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/deeds.h"
#include "backend/goals/special_objectives.h"
#include "commands/campaign/get_campaign_progression.h"
#include "commands/creatures/creature.h"
#include "data/records/map/campaign_data.h"

namespace Backend {

using namespace Zal;

namespace {

// Each pays once, in whichever victory it is met.
void CompleteObjectives(Account& player, const BattleEnded& battle, const CampaignMissionData& mission,
                        CampaignMissionProgression& progression) {
  for (int32_t i = 0; i < std::ssize(mission.SpecialObjectives); ++i) {
    const auto& objective = *mission.SpecialObjectives[static_cast<size_t>(i)];
    const auto& asked = objective.SpecialObjectiveRequirementData;
    if (!asked || progression.IsSpecialObjectiveComplete(i) || !IsMet(player, *asked, battle)) continue;
    progression.CompletedSpecialObjectives.push_back(i);
    if (objective.RewardItem) battle.Pay->Give(*objective.RewardItem);
  }
}

// A mission pays when it is won for the first time.
void EndMission(Account& player, const BattleEnded& battle) {
  const std::string& id = battle.Match.Setup.Subject->CampaignMissionId;
  const auto mission = id.empty() ? nullptr : DataLink<CampaignMissionData>(id).GetNoWarning();
  if (!mission) return;
  Campaign& campaign = player.Get<Campaign>();
  campaign.PlayerSavedTeam.clear();
  for (const auto& creature : battle.Match.Setup.Seats[0].Deck)
    campaign.PlayerSavedTeam.push_back(creature->CreatureDataId);
  if (battle.IsWon && !campaign.IsClearedOrCompletedState(id)) {
    campaign.MakeMissionProgression(id).BaseMissionNotDone = false;
    for (const auto& reward : mission->RewardList)
      if (reward->RewardItem) battle.Pay->Give(*reward->RewardItem);
    campaign.ClearChapterOf(id, MissionsOfTutorial(player));
  }
  if (battle.IsWon) CompleteObjectives(player, battle, *mission, campaign.MakeMissionProgression(id));
  battle.End->CampaignProgressions = {New<CampaignProgression>(campaign)};
}

}  // namespace

const Area CAMPAIGN([](CommandTable& commands) {
  commands.Add<GetCampaignProgression_Request>(
      [](Session& session, const GetCampaignProgression_Request&, GetCampaignProgression_Response& answer) {
        answer.Progression = New<CampaignProgression>(session.Player->Get<Campaign>());
      });
});
const Area CAMPAIGN_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Campaign>(); });
  deeds.On<BattleEnded>(&EndMission);
});

}  // namespace Backend
