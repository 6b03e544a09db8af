#include "social/typed_name.h"

#include "social/gamer_id_provider.h"

namespace Zal {

TypedName CheckTypedName(const std::string& gamerId) {
  const std::string own = GamerIdProvider::Instance().GetMyGamerInfo().begin()->second.GamerId;
  if (!gamerId.empty() && Orvex::EqualsIgnoringCase(gamerId, own)) return TypedName::Own;
  constexpr size_t TAG = GamerIdProvider::TAG_LENGTH;
  const std::string tag = GamerIdProvider::GetTagFromGamerId(gamerId);
  const bool isComplete = tag.size() == TAG && tag.find_first_not_of("0123456789", 1) == tag.npos &&
                          gamerId.size() >= TAG + OrvexNet::ChangeGamerIdBody::SHORTEST;
  return isComplete ? TypedName::Complete : TypedName::Incomplete;
}

}  // namespace Zal
