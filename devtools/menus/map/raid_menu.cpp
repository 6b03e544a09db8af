#include "devtools/menus/map/raid_menu.h"

#include <algorithm>

#include "commands/map/raid_save.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/data_constants.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/reward_data.h"
#include "data/records/resources/reward_pile.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/record_options.h"
#include "devtools/menus/map/radar_menu.h"
#include "events/map_events.h"
#include "features/raids/lobby/lobby_manager.h"
#include "map/world/forced_map.h"
#include "map/world/location_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

struct ChosenRaid {
  std::string Guid;
};

void ChangeVictories(const std::string& raid, int64_t more) {
  if (more == 0) return;
  EditRaidSave_Request request;
  request.RaidId = RaidData::GetRaidIdFromCurrentDay(raid);
  request.RaidGuid = raid;
  const OrvLatLng here = LocationManager::Instance().CurrentPlayerLatLng();
  request.Latitude = DataConstants::ToLong(here.Lat);
  request.Longitude = DataConstants::ToLong(here.Lng);
  (*request.Modifications)[EditRaidSaveCommandParameters::VICTORY_POINTS] = more;
  SendCheat(request).Forget();
}

void ListVictories(DebugMenu& menu, const std::string& guid) {
  const auto raid = DataLink<RaidData>(guid).Get();
  if (!raid) return;
  const std::string id = RaidData::GetRaidIdFromCurrentDay(guid);
  const int64_t wins = PlayerSave::Instance().Get<RaidSave>().GetWinCount(id);
  const Ptr<RewardData> next = raid->GetNextReward(wins);
  menu.Value("Raid Id", id.empty() ? "???" : id);
  menu.Value("Next Reward", next ? next->DevName : "No Reward");
  menu.Number("Victories", wins, [guid, wins](int64_t count) { ChangeVictories(guid, count - wins); });
  const int64_t most = raid->RewardPile ? raid->RewardPile->GetMaxAmount() : 0;
  menu.Buttons({{"Max", [guid, wins, most] { ChangeVictories(guid, std::max<int64_t>(most - wins, 0)); }},
                {"Clear", [guid, wins] { ChangeVictories(guid, -wins); }}});
}

}  // namespace

std::vector<DebugOption> RaidOptions() {
  std::vector<DebugOption> options;
  for (const auto& [guid, raid] : DataManager::Instance().Data.RaidDataDB.Dictionary()) {
    if (const auto boss = raid->GetBossStaticData()) {
      options.push_back({boss->DevName, guid});
    } else {
      LogWrapper::LogWarning("Could not load Boss from RaidData with guid " + guid);
    }
  }
  std::ranges::sort(options, {}, &DebugOption::Text);
  return options;
}

void ShowRaidMenu(DebugMenu& menu) {
  std::string& chosen = menu.Keep<ChosenRaid>().Guid;
  if (chosen.empty()) {
    const std::vector<DebugOption> raids = RaidOptions();
    if (!raids.empty()) chosen = raids.front().Key;
  }
  menu.Choice("Raid", NameOfOption(RaidOptions(), chosen), &RaidOptions,
              [&chosen](const std::string& guid) { chosen = guid; });
  ListVictories(menu, chosen);
  LobbyManager& lobbies = LobbyManager::Instance();
  menu.Switch("Raid day validation", lobbies.IsRaidDayValidationOn,
              [&lobbies](bool isOn) { lobbies.IsRaidDayValidationOn = isOn; });
}

// --- On the map

void ListRaidsOfMap(DebugMenu& menu) {
  ForcedMap& forced = ForcedMap::Instance();
  menu.Heading("Raids on the map");
  menu.Choice(
      "Raid", forced.Raid.empty() ? "Don't Override" : NameOfOption(RaidOptions(), forced.Raid),
      [] {
        std::vector<DebugOption> options = RaidOptions();
        options.insert(options.begin(), {"Don't Override", ""});
        return options;
      },
      [&forced](const std::string& guid) {
        forced.Raid = guid;
        EventDelegate::ReloadMap();
      });
  menu.Choice(
      "Parent level", forced.RaidParentLevel ? std::to_string(forced.RaidParentLevel) : "Don't Override",
      [] {
        std::vector<DebugOption> options = {{"Don't Override", "0"}};
        for (int level = 10; level <= 15; level++)
          options.push_back({std::to_string(level), std::to_string(level)});
        return options;
      },
      [&forced](const std::string& level) {
        forced.RaidParentLevel = std::stoi(level);
        EventDelegate::ReloadMap();
      });
  menu.Switch("Cells without corners", forced.HasNoCorners, [&forced](bool isOn) {
    forced.HasNoCorners = isOn;
    EventDelegate::ReloadMap();
  });
  menu.Switch("Invitation cooldown", forced.IsInviteCooldownOn,
              [&forced](bool isOn) { forced.IsInviteCooldownOn = isOn; });
}

}  // namespace Zal
