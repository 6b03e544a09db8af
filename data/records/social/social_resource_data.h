// What social features need beyond gifts and friends: prices, links to pages, and the pieces of emblems.
#pragma once
#include "data/records/record.h"

namespace Zal {

// The price of an action, such as founding an alliance.
struct SocialResourceData : Record {
  std::string ResourceId;  // of the action
  int32_t Cost = 0;
  int32_t ResourceTypeId = 2;  // of the resource that is paid

  bool CanBuy() const;

  void Describe(Fields& fields) override;
};
using SocialResourceDataWrapper = AuthoredObjectWrapper<SocialResourceData>;

// The game's pages on social networks, and its forum.
struct SocialUrls : Record {
  std::string Key = "DB_SOCIAL_URL";
  std::string FacebookUrl;
  std::string YoutubeUrl;
  std::string IntsagramUrl;
  std::string TwitterUrl;
  std::string VBulletinUrl;

  void Describe(Fields& fields) override;
};
using SocialUrlsWrapper = AuthoredObjectWrapper<SocialUrls>;

// One piece of an alliance's emblem, and the colours that it may have.
struct IconElement : Record {
  ImageLink Image;
  std::vector<Colour> Colors;

  void Describe(Fields& fields) override;
};

// The pieces to choose from for the background, the pattern or the emblem itself.
struct IconElementsList : Record {
  std::vector<IconElement> List;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
