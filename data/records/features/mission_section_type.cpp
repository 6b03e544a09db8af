/*
 * Ties each mission section to its short code in the data, the key of its name and its icon, so a
 * new section needs a place in all three.
 */
#include "data/records/features/mission_section_type.h"

namespace Zal {

EnumerationNames NamesOf(MissionSectionType) {
  static constexpr Engine::EnumerationName NAMES[] = {{-1, "in"}, {0, "ot"}, {1, "ge"}, {2, "ba"},
                                                      {3, "ma"},  {4, "co"}, {5, "so"}, {6, "no"}};
  return NAMES;
}

std::string_view GetLocIdForMissionType(MissionSectionType type) {
  switch (type) {
    case MissionSectionType::General:
      return "IDS_PASS_CHOICE_MISSION_TYPE_GENERAL";
    case MissionSectionType::Battle:
      return "IDS_PASS_CHOICE_MISSION_TYPE_BATTLE";
    case MissionSectionType::Map:
      return "IDS_PASS_CHOICE_MISSION_TYPE_MAP";
    case MissionSectionType::Collection:
      return "IDS_PASS_CHOICE_MISSION_TYPE_COLLECTION";
    case MissionSectionType::Social:
      return "IDS_PASS_CHOICE_MISSION_TYPE_SOCIAL";
    default:
      return "";
  }
}

std::string GetSpriteForMissionType(MissionSectionType type) {
  constexpr const char* SPRITES[] = {"star", "star", "battle", "map", "collection", "friends"};
  // Invalid is -1 and becomes a huge size_t, so the single comparison below turns it away along
  // with None, which is 6 while the table ends at 5. Battle is 2 and picks "battle".
  const auto place = static_cast<size_t>(type);
  return place < std::size(SPRITES) ? "<sprite name=\"" + std::string(SPRITES[place]) + "\">" : "";
}

}  // namespace Zal
