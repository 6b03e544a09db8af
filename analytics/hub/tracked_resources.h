// The resources whose changes are reported under names of their own. Reports name the change "delta_" and the name, and what
// the player couldn't hold "overflow_" and the name.
#pragma once
#include <string>

#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

// Whether the game has yet to take a change over. That is the rule; a change says so when it is otherwise.
inline constexpr const char* IS_AHEAD_OF_GAME = "add_delta_to_balance";

struct TrackedResource {
  const char* Name;
  SorvelResourceType Type;

  // Gems are written differently in changes.
  std::string NameInChanges() const { return Type == SorvelResourceType::Hardcash ? "hardcash" : Name; }
  std::string DeltaKey() const { return "delta_" + NameInChanges(); }
  std::string OverflowKey() const { return "overflow_" + NameInChanges(); }
  int32_t TypeId() const { return int32_t(Type); }
};

inline constexpr TrackedResource TRACKED_RESOURCES[] = {
    {"coins", SorvelResourceType::Softcash},
    {"hard_cash", SorvelResourceType::Hardcash},
    {"brawl_coins", SorvelResourceType::BrawlCoins},
    {"darts", SorvelResourceType::Dart},
    {"aep_attack", SorvelResourceType::AEP_Attack},
    {"aep_speed", SorvelResourceType::AEP_Speed},
    {"aep_health", SorvelResourceType::AEP_Health},
    {"attack_token", SorvelResourceType::AEP_Attack_Reset_Token},
    {"speed_token", SorvelResourceType::AEP_Speed_Reset_Token},
    {"health_token", SorvelResourceType::AEP_Health_Reset_Token},
    {"caring_food", SorvelResourceType::Caring_Food},
    {"caring_interaction", SorvelResourceType::Caring_Interaction},
    {"caring_play", SorvelResourceType::Caring_Play},
    {"minor_catalyst", SorvelResourceType::Catalyst_Minor},
    {"catalyst", SorvelResourceType::Catalyst},
    {"major_catalyst", SorvelResourceType::Catalyst_Major},
    {"gen_dna_common", SorvelResourceType::Generic_Dna_Common},
    {"gen_dna_rare", SorvelResourceType::Generic_Dna_Rare},
    {"gen_dna_epic", SorvelResourceType::Generic_Dna_Epic},
    {"gen_dna_legendary", SorvelResourceType::Generic_Dna_Legendary},
    {"gen_dna_unique", SorvelResourceType::Generic_Dna_Unique},
    {"gen_dna_apex", SorvelResourceType::Generic_Dna_Apex},
    {"gen_dna_omega", SorvelResourceType::Generic_Dna_Omega},
    {"iot_ticket_normal", SorvelResourceType::IoT_Ticket_Normal},
    {"iot_ticket_hard", SorvelResourceType::IoT_Ticket_Hard},
    {"iot_ticket_universal", SorvelResourceType::IoT_Ticket_Universal},
};

}  // namespace Zal
