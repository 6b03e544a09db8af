// Creatures as the maker's analytics want them: things of the player's own, each with an identifier that stays, as they were
// before something happened to them and as they are afterwards. Those of opponents have no identifier.
#pragma once
#include <optional>

#include "analytics/hub/properties.h"
#include "commands/creatures/creature.h"
#include "sdk/analytics/records/item_events.h"

namespace Zal {

using Kestova::Analytics::UniquePlayerItem;
using Kestova::Analytics::UniquePlayerItemUsage;

// Whether what the present answer of the server changes counts already.
enum class Moment { BeforeAnswer, AfterAnswer };

std::vector<Kestova::Analytics::UniquePlayerItemResource> ResourcesOf(const Creature& creature, int32_t level,
                                                                      Moment moment);
std::map<std::string, int32_t> StatsOf(const Creature& creature, int32_t level, int32_t prestige);
// The species stands for a creature that the player doesn't have.
std::map<std::string, std::string> PropertiesOf(const CreatureStaticData& species, const std::string& guid,
                                                const Creature* creature, std::optional<bool> hasFought = {});

UniquePlayerItem ItemOf(const Creature& creature, int32_t level, Moment moment);
// For what counts by the name of a resource, such as "dna" or "remaining_stat_tokens".
int32_t& BalanceOf(UniquePlayerItem& item, const std::string& resource);
// As an omega creature was before tokens went to its stats, or came back from them: how many, by the names of the stats.
void TakeBackTokens(UniquePlayerItem& item, const Properties& spent);

// At least one of the states.
UniquePlayerItemUsage UsageOf(Kestova::Analytics::UniquePlayerItemChangeType change,
                              std::optional<UniquePlayerItem> before, std::optional<UniquePlayerItem> after);

}  // namespace Zal
