#include "social/tell_of_player.h"

#include "core/util/localize.h"
#include "social/gamer_id_provider.h"
#include "ui/widgets/toaster.h"

namespace Zal {

Engine::Task<> TellOfPlayer(std::string key, int64_t account) {
  const std::string name = co_await GamerIdProvider::Instance().GetPseudo(account);
  if (!name.empty() && ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize(key, {name}));
}

}  // namespace Zal
