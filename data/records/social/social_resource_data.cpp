/*
 * Ties data keys to the records for prices, links and emblem pieces, and checks whether the player
 * can pay a price.
 */
#include "data/records/social/social_resource_data.h"

#include "data/framework/running_game.h"

namespace Zal {

void SocialResourceData::Describe(Fields& fields) {
  fields("ResId", ResourceId);
  fields("Cost", Cost);
  fields("TypeId", ResourceTypeId);
}

void SocialUrls::Describe(Fields& fields) {
  fields("Key", Key);
  fields("fb", FacebookUrl);
  fields("yt", YoutubeUrl);
  fields("ig", IntsagramUrl);
  fields("tw", TwitterUrl);
  fields("vb", VBulletinUrl);
}

void IconElement::Describe(Fields& fields) {
  fields("Image", Image);
  fields("Colors", Colors);
}

void IconElementsList::Describe(Fields& fields) { fields("List", List); }

// Having exactly the cost is enough. This only compares, and takes nothing from the player.
bool SocialResourceData::CanBuy() const {
  return RunningGame::Current().ResourceAmount(ResourceTypeId) >= Cost;
}

}  // namespace Zal
