#include "data/records/creatures/creature_bookmark.h"

namespace Zal {

void CreatureBookmark::Describe(Fields& fields) {
  fields("bona", CreatureBookmarkName);
  fields("bosp", CreatureBookmarkSprite);
}

void CreatureBookmarkConfig::Describe(Fields& fields) {
  fields("crbol", CreatureBookmarkList);
  fields("crbode", DefaultBookmark);
}

}  // namespace Zal
