#include "social/alliance/suggested_guilds.h"

#include <algorithm>

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "data/framework/assets_manager.h"
#include "data/records/social/guild_sorting.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

using OrvexNet::ActiveGuild;
using OrvexNet::GuildOnlineCollectionData;

struct GuildMemberScore {
  void Describe(Engine::Fields& fields) {
    fields("id", AccountId);
    fields("s", Trophies);
    fields("t", Timestamp);
  }
  int64_t AccountId = 0, Trophies = 0;
  int64_t Timestamp = 0;
};

int64_t AverageOf(const std::string& scores, int32_t days) {
  int64_t sum = 0, count = 0;
  for (const auto& score :
       Orvex::JsonMapper::To<std::vector<GuildMemberScore>>(Orvex::JsonValue::Parse(scores))) {
    if (std::abs(NetworkTimer::GetServerTime() - score.Timestamp) / Orvex::MS_PER_DAY > days) continue;
    sum += score.Trophies;
    count++;
  }
  return count == 0 ? 0 : sum / count;
}

// An alliance of which nothing is known comes last.
int64_t MalusOf(int64_t guildId, const std::vector<GuildOnlineCollectionData>& known,
                const GuildListSortConfigurationData& settings) {
  const auto guild = std::ranges::find(known, guildId, &GuildOnlineCollectionData::GuildId);
  if (guild == known.end()) return INT32_MAX;
  for (const auto& storage : guild->Storages) {
    const auto scores = storage.Content.find("gms");
    if (storage.Key != SuggestedGuilds::SORTING_VALUES || scores == storage.Content.end()) continue;
    const int64_t average = AverageOf(scores->second, settings.DaysBeforeIgnoringScoreInAverageCalculation);
    return settings.MalusFor(average, PlayerSave::Instance().PlayerStatus->Trophies);
  }
  return 0;
}

}  // namespace

std::vector<ActiveGuild> SuggestedGuilds::Sort(std::vector<ActiveGuild> guilds,
                                               const std::vector<GuildOnlineCollectionData>& known) {
  const auto authored = GetConfiguration<GuildListSortConfigurationData>();
  const GuildListSortConfigurationData settings = authored ? *authored : GuildListSortConfigurationData();
  const auto placeOf = [&](const ActiveGuild& guild) {
    const int32_t type = settings.OpenToAllOnTop ? static_cast<int32_t>(guild.Type) : 0;
    return std::pair(type, MalusOf(guild.GuildId, known, settings));
  };
  std::ranges::stable_sort(guilds, {}, placeOf);
  return guilds;
}

}  // namespace Zal
