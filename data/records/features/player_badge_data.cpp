/*
 * Describes badges and titles by the short keys of their data, and derives their names for
 * developers and for tracking. Both kinds of name start from DevName; when it is empty, they are
 * put together from the collectible's type and a number instead.
 */
#include "data/records/features/player_badge_data.h"

#include "base/values/text.h"

namespace Zal {

EnumerationNames NamesOf(PlayerBadgeCategory) {
  static constexpr auto NAMES = NumberedNames("map", "col", "bat", "soc", "gen");
  return NAMES;
}

void CollectibleUnlockOrigin::Describe(Fields& fields) {
  fields("co", CollectOrigin);
  fields("coc", CollectOriginContent);
}

void PlayerBadgeData::Describe(Fields& fields) {
  fields("cos", UnlockOrigins);
  fields("pbc", PlayerBadgeCategory);
  fields("t", Sprite);
  fields("lgii", IconIndex);
  fields("legacy", IsLegacyIcon);
  CollectibleTypeData::Describe(fields);
}

void PlayerTitleData::Describe(Fields& fields) {
  fields("l", Loc);
  fields("ttli", TitleIndex);
  fields("s", Sprite);
  CollectibleTypeData::Describe(fields);
}

namespace {

// The pieces of a developer's name between its underscores, from the second one on, with blanks between them.
std::string WordsAfterFirst(const std::string& devName, size_t mostWords = SIZE_MAX) {
  std::vector<std::string> words = Orvex::Split(devName, '_');
  // The first piece is only a prefix. "A_Map_Gold_3" with mostWords at 2 gives "Map Gold". Callers
  // test for an empty name beforehand.
  words.erase(words.begin());
  if (words.size() > mostWords) words.resize(mostWords);
  return Orvex::Join(words, " ");
}

std::string NumberedName(std::string_view type, const std::string& number) {
  return std::string(type) + "_" + number;
}

}  // namespace

std::string PlayerBadgeData::GetDevName() const {
  const std::string name = DevName.empty() ? NumberedName(GetCollectibleType(), Id) : DevName;
  // The suffix goes on last, so it marks a made-up name as well as a written one.
  return IsLegacyIcon ? name + std::string(LegacyIconSuffix) : name;
}

std::string PlayerBadgeData::GetBadgeNameForTracking() const {
  // A written name is cut to two words and carries no legacy suffix; the fallback does, since it
  // comes from GetDevName.
  return DevName.empty() ? GetDevName() : WordsAfterFirst(DevName, 2);
}

std::string PlayerTitleData::GetDevName() const {
  return DevName.empty() ? NumberedName(GetCollectibleType(), std::to_string(TitleIndex)) : DevName;
}

std::string PlayerTitleData::GetTitleNameForTracking() const {
  // Falls back on Id, where GetDevName takes TitleIndex.
  return DevName.empty() ? NumberedName(GetCollectibleType(), Id) : WordsAfterFirst(DevName);
}

}  // namespace Zal
