#include "commands/map/raid_save.h"

#include "commands/framework/command_ids.h"
#include "data/records/battles/raid_data.h"

namespace Zal {

namespace {

const SfcCommand<GetRaid_Request> GET_RAID(CommandIds::GET_RAID, {.Critical = CriticalLevel::Low});
const SfcCommand<EditRaidSave_Request> EDIT_RAID(CommandIds::EDIT_RAID_SAVE,
                                                 {.Critical = CriticalLevel::Low});

}  // namespace

// --- What is saved

void RaidParticipation::Describe(Fields& fields) {
  fields("t", TimeStamp, Optional{});
  fields("v", VictoryCount, Optional{});
  fields("c", BattleCount, Optional{});
  fields("id", RaidId, Optional{});
}

void RaidSave::Describe(Fields& fields) { fields("pm", Participations, Optional{}); }

RaidParticipation RaidSave::GetRaidParticipation(const std::string& raidId) const {
  const auto known = Participations.find(raidId);
  return known == Participations.end() ? RaidParticipation{.RaidId = raidId} : known->second;
}

Ptr<RewardData> RaidSave::GetNextReward(const std::string& raidId, const RaidData& raid) const {
  return raid.GetNextReward(GetWinCount(raidId));
}

void RaidSave::AddWin(int64_t count, const std::string& raidId) {
  AddLoss(count, raidId);
  Participations[raidId].VictoryCount += count;
}

void RaidSave::AddLoss(int64_t count, const std::string& raidId) {
  RaidParticipation& participation = Participations[raidId];
  participation.RaidId = raidId;
  participation.BattleCount += count;
}

void RaidSave_Response::Describe(Fields& fields) {
  fields("raid", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Commands

void EditRaidSave_Request::Describe(Fields& fields) {
  fields("id", RaidId);
  fields("guid", RaidGuid, Optional{});
  fields("modif", Modifications);
  fields("lat", Latitude, Optional{});
  fields("lon", Longitude, Optional{});
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
