#include "social/alliance/suggested_guilds.h"

#include <algorithm>
#include <map>

#include "base/json/json_mapper.h"
#include "base/values/units_of_time.h"
#include "core/logging/log_wrapper.h"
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

// None when they can't be read.
std::optional<int64_t> AverageOf(const std::string& text, int32_t days) {
  std::vector<GuildMemberScore> scores;
  try {
    scores = Orvex::JsonMapper::To<std::vector<GuildMemberScore>>(Orvex::JsonValue::Parse(text));
  } catch (const Engine::FormatError& error) {
    LogWrapper::LogWarning(std::string("An alliance's scores can't be read: ") + error.what());
    return std::nullopt;
  }
  int64_t sum = 0, count = 0;
  for (const GuildMemberScore& score : scores) {
    if (std::abs(NetworkTimer::GetServerTime() - score.Timestamp) / Orvex::MS_PER_DAY > days) continue;
    sum += score.Trophies;
    count++;
  }
  return count == 0 ? 0 : sum / count;
}

// An alliance that the server doesn't tell of comes last.
int64_t MalusOf(int64_t guildId, const std::vector<GuildOnlineCollectionData>& known,
                const GuildListSortConfigurationData& settings) {
  const auto guild = std::ranges::find(known, guildId, &GuildOnlineCollectionData::GuildId);
  if (guild == known.end()) return INT32_MAX;
  for (const auto& storage : guild->Storages) {
    const auto scores = storage.Content.find("gms");
    if (storage.Key != SuggestedGuilds::SORTING_VALUES || scores == storage.Content.end()) continue;
    const auto average = AverageOf(scores->second, settings.DaysBeforeIgnoringScoreInAverageCalculation);
    return average ? settings.MalusFor(*average, PlayerSave::Instance().PlayerStatus->Trophies) : INT32_MAX;
  }
  return 0;
}

}  // namespace

std::vector<ActiveGuild> SuggestedGuilds::Sort(std::vector<ActiveGuild> guilds,
                                               const std::vector<GuildOnlineCollectionData>& known) {
  const auto authored = GetConfiguration<GuildListSortConfigurationData>();
  const GuildListSortConfigurationData settings = authored ? *authored : GuildListSortConfigurationData();
  std::map<int64_t, std::pair<int32_t, int64_t>> places;
  for (const ActiveGuild& guild : guilds) {
    const int32_t type = settings.OpenToAllOnTop ? static_cast<int32_t>(guild.Type) : 0;
    places[guild.GuildId] = {type, MalusOf(guild.GuildId, known, settings)};
  }
  std::ranges::stable_sort(guilds, {}, [&](const ActiveGuild& guild) { return places.at(guild.GuildId); });
  return guilds;
}

}  // namespace Zal
