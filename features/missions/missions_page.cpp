#include "features/missions/missions_page.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/missions/mission_messages.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/mission_events.h"
#include "events/shell_events.h"
#include "features/missions/mission_v2_manager.h"
#include "session/player/player_save.h"
#include "ui/shell/input_block.h"

namespace Zal {

void MissionsPage::Describe(Engine::Fields& fields) {
  fields("_sections", _sections);
  fields("_collectAllButton", CollectAllButton);
}

void MissionsPage::OnEnabled() {
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(EventDelegate::MissionV2SaveRetrieved, refresh);
  _listeners.Add(EventDelegate::MissionsV2Updated, refresh);
  _listeners.Add(EventDelegate::MissionV2Claimed, refresh);
  _listeners.Add(EventDelegate::MissionV2BonusClaimedEvent, refresh);
  _listeners.Add(EventDelegate::MissionV2Rerolled, refresh);
  _listeners.Add(CollectAllButton->Clicked, [this] { Start(CollectAll()); });
  Refresh();
}

void MissionsPage::OnDisabled() {
  if (CollectAllButton) CollectAllButton->Owner().SetActive(false);
  if (MissionV2Manager::IsValid()) MissionV2Manager::Instance().ForgetNewMissions();
}

// First what is there for a short time; then the periods in which there is something to do.
void MissionsPage::Refresh() {
  std::vector<std::tuple<bool, bool, int64_t, std::string>> places;
  for (const auto& [guid, period] : PlayerSave::Instance().Get<MissionV2Save>().MissionTimePeriodMap) {
    places.emplace_back(MissionV2Manager::IsTimePeriodComplete(guid),
                        !MissionV2Manager::IsBonusRewardClaimable(guid), period.EndTime, guid);
  }
  std::ranges::sort(places);
  std::vector<std::string> periods = {""};
  for (const auto& place : places) periods.push_back(std::get<std::string>(place));
  _rows.Show(periods, [](MissionSection& section, const std::string& period) { section.Show(period); });
  const int32_t ready = MissionV2Manager::RewardsReadyToCollect();
  CollectAllButton->Owner().SetActive(ready > 0);
  SetLabel(*CollectAllButton, Localize("IDS_PASS_COLLECT_ALL", {ready}));
}

Engine::Routine MissionsPage::CollectAll() {
  const InputBlock wait("All missions being collected");
  const auto answer = co_await Ask(ClaimMissionV2AllRewards_Request());
  if (!HasSucceeded(answer)) EventDelegate::TellFailure();
}

}  // namespace Zal
