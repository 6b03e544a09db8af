#include "features/missions/mission_row.h"

#include "commands/missions/mission_messages.h"
#include "core/util/localize.h"
#include "features/missions/mission_v2_manager.h"
#include "features/missions/popup_mission_reroll.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

MissionV2Save& Save() { return PlayerSave::Instance().Get<MissionV2Save>(); }

}  // namespace

void MissionRow::OnEnabled() {
  _reward->OnCollect([this] {
    ClaimMissionV2Reward_Request request;
    request.TimePeriodGuid = _periodGuid;
    (_periodGuid.empty() ? request.TrackingId : request.MissionGuid) = _missionId;
    return request;
  });
  _listeners.Add(_actionButton->Clicked, [this] { PopupMissionReroll::Open(_periodGuid, _missionId); });
}

void MissionRow::Show(const std::string& periodGuid, const std::string& missionId) {
  const auto data = MissionV2Manager::GetMissionData(periodGuid, missionId);
  const auto* const progress = Save().GetMissionProgress(periodGuid, missionId);
  Owner().SetActive(data && progress);
  if (!data || !progress) return;
  _periodGuid = periodGuid;
  _missionId = missionId;
  const auto* const period = Save().GetTimePeriodProgress(periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(periodGuid).GetNoWarning();
  const auto extra = period && rules ? rules->ExtraReward.GetNoWarning() : nullptr;
  MissionCard::Show(
      {.Type = data->MissionType,
       .Description = data->GetDynamicDescription(),
       .Requirement = data->Requirement,
       .Progress = *progress,
       .Rewards = period && rules ? period->RewardsOf(*data, *rules) : data->Reward.GetNoWarning(),
       .ExtraCount = extra ? extra->List.size() : 0});
  _timer->SetPreTextLocId("IDS_EXPIRES_IN");
  _timer->CountDownTo(periodGuid.empty() ? MissionV2Manager::GetMissionEventForId(missionId) : nullptr);
  ShowButton(CanReroll(*progress) ? Localize("IDS_MISSION_REROLL") : "");
}

// What is done is to be collected, and what a live event asks is the same for everybody.
bool MissionRow::CanReroll(const MissionV2Progress& progress) const {
  const auto* const period = Save().GetTimePeriodProgress(_periodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(_periodGuid).GetNoWarning();
  return period && rules && rules->RerollProperties && progress.Is(MissionV2Progress::State::InProgress) &&
         period->RerollsUsed < rules->RerollProperties->MaxRerolls;
}

}  // namespace Zal
