// The arguments of the commands around the player and his creatures.
#pragma once

namespace Zal {

struct LabInputCommandParameters {
  static constexpr const char* CREATURE_UID = "cid";  // the species' GUID, as a text
  // Asks the server to skip its checks, which it does for developers.
  static constexpr const char* BYPASS_CHECKS = "bcks";
  static constexpr const char* NUMBER_OF_EVOLUTION = "noe";      // int64_t
  static constexpr const char* FUSION_TIMES = "ft";              // int64_t
  static constexpr const char* DECK_LIST = "dl";                 // std::vector<Ptr<CreatureDeck>>
  static constexpr const char* EMOTE_DECK = "edm";               // std::vector<std::string>, of GUIDs
  static constexpr const char* SKIN_UID = "sid";                 // the skin's GUID, as a text
  static constexpr const char* CREATURE_BOOKMARK_MAP = "crbom";  // CreatureBookmarks

  // An exchange of resources: std::string, and twice std::vector<TypeAmount>
  static constexpr const char* TRANSFORMATION_TYPE = "ltt";
  static constexpr const char* DECREASED_RESOURCE_TYPE = "ldr";
  static constexpr const char* INCREASED_RESOURCE_TYPE = "lir";
};

}  // namespace Zal
