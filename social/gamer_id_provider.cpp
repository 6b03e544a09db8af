#include "social/gamer_id_provider.h"

#include "core/util/localize.h"
#include "data/framework/running_game.h"

namespace Zal {

std::string GamerIdProvider::GetPseudoFromGamerId(const std::string& gamerId) {
  if (gamerId.empty()) return Localize("IDS_GUEST_NAME");
  constexpr size_t TAG_LENGTH = 5;
  if (gamerId.find(TAG_SEPARATOR) == gamerId.npos) return gamerId;
  return gamerId.size() < TAG_LENGTH ? "" : gamerId.substr(0, gamerId.size() - TAG_LENGTH);
}

std::string GamerIdProvider::GetTagFromGamerId(const std::string& gamerId) {
  const size_t tag = gamerId.find(TAG_SEPARATOR);
  return tag == gamerId.npos ? "" : gamerId.substr(tag);
}

GamerInfos GamerIdProvider::GetMyGamerInfo() const {
  return {{RunningGame::Current().AccountId(), {Localize("IDS_GUEST_NAME"), 0}}};
}

}  // namespace Zal
