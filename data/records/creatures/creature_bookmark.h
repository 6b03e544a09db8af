// The bookmarks that players can pin on creatures.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CreatureBookmark : Record {
  std::string CreatureBookmarkName;
  ImageLink CreatureBookmarkSprite;

  void Describe(Fields& fields) override;
};
using CreatureBookmarkWrapper = AuthoredObjectWrapper<CreatureBookmark>;

struct CreatureBookmarkConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "CR_BO_CONFIG";

  std::vector<DataLink<CreatureBookmark>> CreatureBookmarkList;  // creatures keep the place in it, from 1 on
  ImageLink DefaultBookmark;  // on the button by which a creature without a bookmark gets one

  void Describe(Fields& fields) override;
};
using CreatureBookmarkConfigWrapper = AuthoredObjectWrapper<CreatureBookmarkConfig>;

}  // namespace Zal
