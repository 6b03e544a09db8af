// The keys and types by which the server tells what it grants.
#pragma once

namespace Zal {

// Some constants are keys of a map, others are the values under REWARD_TYPE that pick the class. A
// text may serve twice, as a and rid do, because the two uses belong to different maps or to
// different kinds of reward.
struct RewardParameters {
  static constexpr const char* REWARD_TYPE = "rwt";
  static constexpr const char* RESOURCE_TYPE = "t";
  static constexpr const char* RESOURCE_AMOUNT = "ra";
  static constexpr const char* AD_PLACEMENT_ID = "api";
  static constexpr const char* AMOUNT = "a";
  // Stands in the descriptor of a list; a RewardAnswer keeps its rewards under the same key.
  static constexpr const char* REWARD_ARRAY = "rew";

  // --- Types
  static constexpr const char* REWARD_CURRENCY = "cu";
  static constexpr const char* REWARD_DNA = "dna";
  static constexpr const char* REWARD_GENERIC_DNA = "gdna";
  static constexpr const char* REWARD_IOT_TICKET = "iott";
  static constexpr const char* REWARD_PHEROMONE = "pre";
  static constexpr const char* REWARD_CARING = "cr";
  static constexpr const char* REWARD_AEP = "aep";
  static constexpr const char* REWARD_AEP_RESET_TOKEN = "aepreto";
  static constexpr const char* REWARD_BATTLE_PASS_XP = "bpxp";
  static constexpr const char* REWARD_COLLECTIBLE = "cltb";
  static constexpr const char* REWARD_LIST = "rl";
  static constexpr const char* RewardIncubator = "inc";
  static constexpr const char* REWARD_BATTLE_INCUBATOR = "binc";

  // --- Incubators that open at once
  static constexpr const char* IncubatorImg = "img";
  static constexpr const char* IncubatorModel = "mdl";
  static constexpr const char* IncubatorOpenSfx = "sfx";
  static constexpr const char* CustomVisual = "cvs";
  static constexpr const char* RewardId = "rid";

  // --- Incubators that take their time
  static constexpr const char* REWARD_INCUBATING_TIME = "it";
  static constexpr const char* REWARD_INCUBATOR_ASSET = "ii";
  // The same text as RewardId: a battle incubator looks up a record by it, while an incubator that
  // opens at once keeps the text.
  static constexpr const char* REWARD_INCUBATOR_DATA = "rid";
  static constexpr const char* MATCH_ARENA_LEVEL = "alvl";
  static constexpr const char* OPEN_NEEDED_CURRENCY = "onc";
  // This and NEEDED_AMOUNT are keys of the map under OPEN_NEEDED_CURRENCY, not of the reward's own
  // map.
  static constexpr const char* NEEDED_CURRENCY = "cur";
  static constexpr const char* NEEDED_AMOUNT = "a";
};

}  // namespace Zal
