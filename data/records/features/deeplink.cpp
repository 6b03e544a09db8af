/*
 * Turns link locations into the short names used in data and into readable names, and binds the
 * fields of a store link.
 */
#include "data/records/features/deeplink.h"

namespace Zal {

EnumerationNames NamesOf(DeeplinkLocation) {
  // The 21 names stand in the order of the enum, so a new location needs its name at the same
  // position here and in TEXTS.
  static constexpr auto NAMES = NumberedNames("none", "bm", "st", "l", "m", "so", "bc", "gt", "a", "gm", "i",
                                              "tm", "ac", "pp", "f", "r", "bp", "mis", "tour", "ed", "iot");
  return NAMES;
}

std::string TextOf(DeeplinkLocation location) {
  static constexpr const char* TEXTS[] = {"None",
                                          "BattleMenu",
                                          "Store",
                                          "Roster",
                                          "Map",
                                          "Social",
                                          "Campaign",
                                          "Guild",
                                          "Achievements",
                                          "GuildMissions",
                                          "Inventory",
                                          "TournamentMenu",
                                          "AllianceChampionship",
                                          "PlayerProfile",
                                          "Friendslist",
                                          "Referrals",
                                          "BattlePass",
                                          "Missions",
                                          "Tour",
                                          "ExpeditionDrone",
                                          "IsleOfTrials"};
  // The location's number is the index, so only the enum's own values, 0 to 20, may come in;
  // Roster is 3 and gives "Roster".
  return TEXTS[size_t(location)];
}

void StoreDeeplinkInfo::Describe(Fields& fields) {
  fields("ss", StoreSection);
  fields("siid", SpecifiedItemId);
}

}  // namespace Zal
