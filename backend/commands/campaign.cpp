// How far each player has come in the campaign.
#include "backend/player/campaign.h"

#include <algorithm>

#include "backend/area.h"
#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/command_table.h"
#include "backend/deeds.h"
#include "backend/player/beginning.h"
#include "commands/campaign/get_campaign_progression.h"
#include "commands/creatures/creature.h"
#include "data/records/map/campaign_data.h"

namespace Backend {

using namespace Zal;

namespace {

// A chapter is cleared with the last of its missions.
void ClearChapterOf(const std::string& missionId, Campaign& campaign) {
  for (const auto& [guid, chapter] : GetTable<CampaignChapterData>()) {
    const auto isMission = [&](const auto& link) { return link.Guid == missionId; };
    const auto isCleared = [&](const auto& link) { return campaign.IsClearedOrCompletedState(link.Guid); };
    // The chapter must contain the mission, have no open mission left, and not be listed yet. With
    // missions A and B, winning A adds nothing, and winning B adds the chapter once.
    if (std::ranges::any_of(chapter->Missions, isMission) &&
        std::ranges::all_of(chapter->Missions, isCleared) &&
        std::ranges::count(campaign.ClearedChapters, guid) == 0)
      campaign.ClearedChapters.push_back(guid);
  }
}

// A mission pays when it is won for the first time.
void EndMission(Account& player, const BattleEnded& battle) {
  // The id is empty for battles outside the campaign. These, and missions without data, leave the
  // campaign as it is.
  const std::string& id = battle.Match.Setup.Subject->CampaignMissionId;
  const auto mission = id.empty() ? nullptr : DataLink<CampaignMissionData>(id).GetNoWarning();
  if (!mission) return;
  Campaign& campaign = player.Get<Campaign>();
  // The team is replaced after a defeat too, so it is the one last used in the campaign. It is
  // read from seat 0.
  campaign.PlayerSavedTeam.clear();
  for (const auto& creature : battle.Match.Setup.Seats[0].Deck)
    campaign.PlayerSavedTeam.push_back(creature->CreatureDataId);
  // Asked before the mission is marked as done; the other way round, no win would ever pay.
  if (battle.IsWon && !campaign.IsClearedOrCompletedState(id)) {
    campaign.MakeMissionProgression(id).BaseMissionNotDone = false;
    for (const auto& reward : mission->RewardList)
      if (reward->RewardItem) battle.Pay->Give(*reward->RewardItem);
    // Comes after the marking, because the chapter counts as cleared only if this mission does
    // too.
    ClearChapterOf(id, campaign);
  }
  // Sent after each campaign battle, won or lost, and built last so that it holds the changes
  // above.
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
  // Forgets missions, cleared chapters and the saved team together, as all of them are kept in
  // Campaign.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Campaign>(); });
  deeds.On<BattleEnded>(&EndMission);
});

}  // namespace Backend
